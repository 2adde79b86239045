using System;
using System.Collections.Generic;
using DravGame;
using Engine.Physics;
using Engine.Scenes;
using Xunit;

namespace Game.Tests.Battle;

public sealed class CharacterFrameTests
{
    // The rows hold: whether the player steers the hero to the right, whether the hero is charmed, and the sign of its way along x.
    // The hero's own order leads to the left.
    [Theory]
    [InlineData(true, false, 1)]
    [InlineData(false, false, -1)]
    [InlineData(true, true, -1)]
    public void OwnOrdersCountWhenThePlayerGivesNone(bool isPlayed, bool isCharmed, int way)
    {
        using var match = Heroes.Start(1);
        Character hero = Flyer(match, 0);
        if (isCharmed) hero.TurnOnState(CharacterStateType.Charm, VFixedPoint.One);
        if (isPlayed) match.Walk(0, VInt3.right);
        hero.LocalMovementOper(new MovementOper { MoveDir = -VInt3.right, IsValidDrag = true });
        match.Step(2);
        Assert.Equal(way, hero.Position.x.Sign());
    }

    [Fact]
    public void ASleeperSkipsItsFrames()
    {
        using var match = Heroes.Start(1);
        Character hero = Flyer(match, 0);
        hero.IsSleep = true;
        hero.LifeTime = VFixedPoint.Half;
        hero.LocalMovementOper(new MovementOper { MoveDir = VInt3.right, IsValidDrag = true });
        match.Step(10);
        Assert.Equal((VInt3.zero, VFixedPoint.Half), (hero.Position, hero.LifeTime));
        hero.IsSleep = false;
        match.Step(7);
        Assert.True(hero.Alive && hero.Position.x > VFixedPoint.Zero);
        match.Step();
        Assert.False(hero.Alive);
    }

    [Fact]
    public void AreasAreEnteredInTheirOrderAndLeftNewestFirst()
    {
        using var match = Heroes.Start(1);
        var met = new List<string>();
        BattleEvents.EnterTriggerArea.Register((area, _) => met.Add("+" + area.Name));
        BattleEvents.ExitTriggerArea.Register((area, _) => met.Add("-" + area.Name));
        foreach (string name in new[] { "a", "b" })
        {
            var area = new SceneObject(name) { Layer = LayerManager.ID.Area };
            area.Add<BoxCollider>();
            area.Add<Spot>();
        }
        match.Step(2);
        Heroes.Of(match, 0).SetPosition(VInt3.right * 5);
        match.Step(2);
        Assert.Equal(["+a", "+b", "-b", "-a"], met);
    }

    [Fact]
    public void HealthAndEnergyComeBack()
    {
        var match = Heroes.Match(LevelMode.Team, 1);
        match.Setup.FrameInterval = 1000;
        using var running = match.Start();
        Character hero = Heroes.Of(match, 0);
        hero.CurrHP = VFixedPoint.Create(50);
        hero.Info.Base[CharacterPropertyType.HPR] = VFixedPoint.Create(3);
        hero.Info.Base[CharacterPropertyType.HPRWhenOutOfBattle] = VFixedPoint.Create(2);
        hero.Info.Base[CharacterPropertyType.EnergyRecover] = VFixedPoint.Create(4);
        match.Step(2);
        Assert.Equal((60, 8), (hero.CurrHP.ToInt, hero.Info.Energy.ToInt));
    }

    [Fact]
    public void AWarmFrameAllocatesNothing()
    {
        using var match = Heroes.Start(1, 1, 1, 1, 1, 2, 2, 2, 2, 2);
        var frame = new FrameOpers();
        for (int i = 0; i < 10; i++)
        {
            Flyer(match, i).Info.Base[CharacterPropertyType.HPR] = VFixedPoint.Create(100);
            frame.PlayerOps.Add(new PlayerOper { Index = i, MovementOper = new MovementOper { MoveDir = VInt3.right, IsValidDrag = true } });
        }
        Run(100);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Run(100);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        void Run(int frames)
        {
            for (int i = 0; i < frames; i++) match.Engine.Tick(frame, false, 1);
        }
    }

    /// <summary>Returns the hero of a player, which flies where it is steered instead of following a summoner.</summary>
    static Character Flyer(Match match, int player)
    {
        Character hero = Heroes.Of(match, player);
        ((FloatMovingComponent)hero.MoveComp).IsFollowState = false;
        return hero;
    }

    sealed class Spot : BaseArea
    {
        public override void Affect(Character character, VFixedPoint dt) { }
        public override AreaType GetAreaType() => AreaType.Trigger;
    }
}
