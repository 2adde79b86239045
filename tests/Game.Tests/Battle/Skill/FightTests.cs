using System.Collections.Generic;
using System.Linq;
using DravGame;
using Engine.Basics;
using Engine.Physics;
using Engine.Scenes;
using Xunit;

namespace Game.Tests.Battle;

/// <summary>
/// One line a fight: the hero and the slot of its skill, for how many frames the player holds it and where he aims, where
/// an enemy with 1100 health stands and where a wall, and what then happens in which frame. Places are "x z"; the hero
/// stands at the origin.
/// </summary>
public sealed class FightTests
{
    const int Ranger = 1, Breacher = 4, Confectioner = 19;

    [Theory]
    [InlineData(Breacher, 2, 3, "0 5", "0 3", "", "4 attack, 6 pay, 7 hit 120, 10 end")]
    public void Fight(int hero, int slot, int held, string aim, string enemy, string wall, string expected)
    {
        using var match = new Match().Add(hero, camp: 1).Add(Confectioner, camp: 2).Start();
        Character caster = match.Engine.GetPlayerCharacter(0)!, victim = match.Engine.GetPlayerCharacter(1)!;
        caster.SetPosition(VInt3.zero);
        victim.SetPosition(Place(enemy));
        if (wall != "") Wall(Place(wall).vec3);
        caster.Info.Energy = VFixedPoint.Create(100);
        match.Step();

        var story = Listen(match, caster, slot);
        match.Use(0, slot, InputType.Down, Place(aim));
        match.Step(held);
        match.Use(0, slot, InputType.Up, Place(aim));
        match.Step(45);
        Assert.Equal(expected, string.Join(", ", story));
    }

    static List<string> Listen(Match match, Character caster, int slot)
    {
        var story = new List<string>();
        int start = match.Engine.Ticks;
        void Note(string what) => story.Add($"{match.Engine.Ticks - start} {what}");
        BattleEngine.RegisterEvent(BattleEvent.MainPlayerSkillEnterAttack, _ => Note("attack"));
        caster.GetSkillBySlot(slot)!.OnResourceConsumed += () => Note("pay");
        BattleEngine.RegisterEvent(BattleEvent.CharacterTakeDamage, message => Note("hit " + message.GetParam<Damage>(1).Amount.ToInt));
        BattleEngine.RegisterEvent(BattleEvent.CharacterSkillMissTarget, _ => Note("miss"));
        BattleEngine.RegisterEvent(BattleEvent.MainPlayerSkillFinishAttack, _ => Note("end"));
        return story;
    }

    static VInt3 Place(string place)
    {
        VFixedPoint[] at = [.. place.Split(' ').Select(float.Parse).Select(VFixedPoint.Create)];
        return new VInt3(at[0], VFixedPoint.Zero, at[1]);
    }

    static void Wall(Vec3 place)
    {
        var wall = new SceneObject("Wall") { Layer = LayerManager.ID.OpaqueCollider }.Add<BoxCollider>();
        (wall.Centre, wall.Size) = (place + new Vec3(0, 1.5f, 0), new Vec3(4, 3, 0.5f));
    }
}
