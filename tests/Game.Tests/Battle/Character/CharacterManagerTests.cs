using System.Collections.Generic;
using System.Linq;
using DravGame;
using Xunit;

namespace Game.Tests.Battle;

public sealed class CharacterManagerTests
{
    [Fact]
    public void TheEngineRunsPlayersThenSummonsThenMonstersNewestFirst()
    {
        using var match = Heroes.Start(1, 2);
        CharacterManager manager = match.Engine.CharacterMgr;
        Character a = Heroes.Of(match, 0), b = Heroes.Of(match, 1);
        Character monster1 = Spawn(manager, CharacterType.Monster), summon = a.CreateSummon<Summon>(Heroes.Summon, CharacterType.Summon, false)!;
        Character monster2 = Spawn(manager, CharacterType.Monster), shield = Spawn(manager, CharacterType.Shield);
        Assert.Equal([b, a, summon, monster2, monster1], Chain(manager));
        Assert.Equal([1, 2, 3, 4, 5, 6], new[] { a, b, monster1, summon, monster2, shield }.Select(character => character.CharacterIndex));
        Assert.Same(shield, manager.GetBegin(CharacterType.Shield));

        match.Run.Expect("RemoveCharacter character index vital Error!");
        manager.InternalRemoveCharacter(monster2);
        manager.InternalRemoveCharacter(monster2);
        manager.InternalRemovePlayer(0);
        Assert.Equal([b, monster1], Chain(manager));
        Assert.Null(manager.GetPlayer(0));
    }

    [Fact]
    public void ARevivalWaitsFromTheFrameAfterTheDeath()
    {
        var match = Heroes.Match(LevelMode.Team, 1);
        match.Setup.FrameInterval = 1000;
        using var running = match.Start();
        Character hero = Heroes.Of(match, 0);
        hero.Die(null, null, Character.DieType.normal);
        hero.Die(null, null, Character.DieType.normal);
        match.Step(10);
        Assert.False(hero.Alive);
        match.Step();
        Assert.Equal((true, hero.MaxHP), (hero.Alive, hero.CurrHP));

        hero.Die(null, null, Character.DieType.normal);
        match.Step();
        match.Engine.CharacterMgr.RevivePlayer(0);
        Assert.Equal(VFixedPoint.Zero, match.Engine.GetReviveCount(0));
        match.Step();
        Assert.True(hero.Alive);
        Assert.Equal(-1, match.Engine.GetReviveCount(0).ToInt);
    }

    [Fact]
    public void TheDeadWhoDoNotReviveGoAfterAWhile()
    {
        using var match = Heroes.Start(1);
        Character monster = Spawn(match.Engine.CharacterMgr, CharacterType.Monster);
        monster.Die(null, null, Character.DieType.normal);
        match.Step(16);
        Assert.NotNull(match.Engine.GetCharacter(monster.CharacterIndex));
        match.Step();
        Assert.Null(match.Engine.GetCharacter(monster.CharacterIndex));
    }

    [Fact]
    public void APlayerWhoTakesAnotherHeroGoesOnWhereTheOldOneStood()
    {
        using var match = Heroes.Start(1, 2);
        Character old = Heroes.Of(match, 0);
        old.SetPosition(new VInt3(3, 0, 4));
        old.SetFaceDirection(VInt3.right);
        PlayerInfo info = match.Engine.GetPlayerInfo(0)!;
        Character hero = match.Engine.CharacterMgr.UpdatePlayerInfo(info)!;
        Assert.Equal((new VInt3(3, 0, 4), VInt3.right, 3), (hero.Position, hero.FaceDirection, hero.CharacterIndex));

        info.Type = PlayerType.Ghost;
        Assert.Null(match.Engine.CharacterMgr.UpdatePlayerInfo(info));
        Assert.Null(match.Engine.GetPlayerCharacter(0));
    }

    [Fact]
    public void AHeroWhoIsExchangedInTheMiddleOfACastStrikesNoMore()
    {
        using var match = new Match().Add(hero: 1, camp: 1).Add(hero: 4, camp: 2).Start();
        Character old = Heroes.Of(match, 0), enemy = Heroes.Of(match, 1);
        old.SetPosition(VInt3.zero);
        enemy.SetPosition(new VInt3(0, 0, 5));
        match.Step();
        old.Info.Energy = VFixedPoint.Create(100);
        match.Press(0, 4, new VInt3(0, 0, 5));
        match.Step(7);
        Assert.True(enemy.CurrHP < enemy.MaxHP);
        match.Engine.CharacterMgr.UpdatePlayerInfo(match.Engine.GetPlayerInfo(0)!);
        VFixedPoint left = enemy.CurrHP;
        match.Step(20);
        Assert.Equal(left, enemy.CurrHP);
    }

    static Character Spawn(CharacterManager manager, CharacterType type) =>
        manager.Spawn(Heroes.Hero, 0, type, VInt3.zero, VInt3.forward, false)!;

    static List<Character> Chain(CharacterManager manager)
    {
        var chain = new List<Character>();
        for (var at = manager.GetBegin(CharacterType.All); at is not null; at = manager.GetNext(at, CharacterType.All)) chain.Add(at);
        return chain;
    }
}
