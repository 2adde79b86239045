using System;
using System.Collections.Generic;
using System.Linq;
using DravGame;
using Engine.Basics;
using Engine.Physics;
using Engine.Scenes;
using Xunit;

namespace Game.Tests.Battle.Skill;

public sealed class AllHeroesTests
{
    const int Enemy = 0, Friend = 1, FirstHero = 2, Frames = 45;

    /// <summary>
    /// Each hero uses each skill on an enemy two units ahead, with a wounded friend at the side. The skill must have an effect: a character
    /// is hurt, healed, changed or moved, or a new one appears. Errors in the log fail the test too.
    /// </summary>
    [Fact]
    public void EverySkillOfEveryHeroDoesSomething()
    {
        using var match = new Match().Add(4, camp: 2).Add(4, camp: 1);
        var heroes = TableCharacterScriptable.Heroes.ToList();
        foreach (var hero in heroes) match.Add(hero.ID, camp: 1);
        match.Start();
        var idle = new List<string>();
        for (int i = 0; i < heroes.Count; i++)
            for (int slot = 1; slot <= 4; slot++)
                if (!DoesSomething(match, FirstHero + i, slot)) idle.Add($"{heroes[i].Name} {slot}");
        Assert.Empty(idle);
    }

    /// <summary>A talent (buff 2099320) raises the Sawyer's speed in units a second. The formula in the hero's table row turns them into percent.</summary>
    [Fact]
    public void TheSawyerRunsFasterNearWeakEnemies()
    {
        using Match match = new Match().Add(20, camp: 1).Add(4, camp: 2).Start();
        Character sawyer = Heroes.Of(match, 0);
        match.Engine.BuffMgr.AddBuff(null, sawyer, 2099320, 0, false);
        Heroes.Of(match, 1).CurrHP = VFixedPoint.One;
        match.Step(15);
        Assert.Equal(1.3, (sawyer.Info[CharacterPropertyType.SPD] / sawyer.Info.Base[CharacterPropertyType.SPD]).ToFloat, 0.01);
    }

    /// <summary>A talent (2210) lets the Lancer throw with both hands in turn. Only the oar in the right one, 2221, can pass walls.</summary>
    [Fact]
    public void TheLancerTakesTheOarThatPassesWalls()
    {
        using Match match = new Match().Add(22, camp: 1, talents: [2210]).Start();
        int WeaponAfter(int slot)
        {
            match.Use(0, slot, InputType.Down, VInt3.forward);
            match.Step();
            match.Use(0, slot, InputType.Up, VInt3.forward);
            match.Step(13);
            return Heroes.Of(match, 0).GetSkillBySlot(1)!.SkillID;
        }
        Assert.Equal((2241, 2221), (WeaponAfter(1), WeaponAfter(3)));
    }

    /// <summary>A parcel that struck the body of its victim did not count as thrown from above, since it had not yet reached the ground.</summary>
    [Theory]
    [InlineData(0, 184)]
    [InlineData(2, 258)]
    public void TheBastionsParcelsHurtMoreFromAbove(int height, int damage)
    {
        using Match match = new Match().Add(14, camp: 1).Add(4, camp: 2).Start();
        var roof = new SceneObject("Roof") { Layer = LayerManager.ID.OpaqueCollider }.Add<BoxCollider>();
        (roof.Centre, roof.Size) = (new Vec3(0, height - 2, -4), new Vec3(10, 4, 10));
        Character enemy = Heroes.Of(match, 1);
        Heroes.Of(match, 0).SetPosition(new VInt3(0, height, 0));
        enemy.SetPosition(new VInt3(0, 0, 6));
        match.Step(3);
        match.Use(0, 2, InputType.Down, new VInt3(0, 0, 5));
        match.Step();
        match.Use(0, 2, InputType.Up, new VInt3(0, 0, 5));
        match.Step(20);
        Assert.Equal(damage, (enemy.MaxHP - enemy.CurrHP).ToFloat, 1f);
    }

    /// <summary>A talent makes the Furnace's oil and the Tinker's plates slow more. Their plain slow, which comes as well at times, must not add to that.</summary>
    [Theory]
    [InlineData(5, 509, 2, 0.55)]
    [InlineData(7, 708, 3, 0.5)]
    public void SlowsOfOneSkillDoNotAddUp(int hero, int talent, int slot, double slowest)
    {
        using Match match = new Match().Add(hero, camp: 1, talents: [talent]).Add(3, camp: 2).Start();
        CharacterInfo enemy = Heroes.Of(match, 1).Info;
        VInt3 place = new(0, 0, 4);
        Heroes.Of(match, 1).SetPosition(place);
        match.Step();
        match.Use(0, slot, InputType.Down, place);
        match.Step();
        match.Use(0, slot, InputType.Up, place);
        double least = 1;
        for (int i = 0; i < 100; i++)
        {
            match.Step();
            least = Math.Min(least, (enemy[CharacterPropertyType.SPD] / enemy.Base[CharacterPropertyType.SPD]).ToFloat);
        }
        Assert.Equal(slowest, least, 0.01);
    }

    /// <summary>Skills show their hero to enemies as shots do, unless the skill's row says otherwise. The disguise would end at once.</summary>
    [Fact]
    public void TheDisguiseHidesThePainter()
    {
        using Match match = new Match().Add(15, camp: 1).Start();
        match.Use(0, 3, InputType.Down, VInt3.forward);
        match.Step();
        match.Use(0, 3, InputType.Up, VInt3.forward);
        match.Step(15);
        Assert.True(Heroes.Of(match, 0).IsStatsActive(CharacterStateType.Transparent));
    }

    /// <summary>A samovar that is thrown far lands after the skill has finished, at the end of which talents go to what the hero has built.</summary>
    [Fact]
    public void ASamovarThrownFarHoldsMoreWithTheTalentForIt()
    {
        const int Samovar = 10037;
        using Match match = new Match().Add(17, camp: 1, talents: [1706]).Start();
        Character hero = Heroes.Of(match, 0);
        hero.SetPosition(VInt3.zero);
        match.Step();
        VInt3 far = VInt3.forward * 9;
        match.Use(0, 2, InputType.Down, far);
        match.Step();
        match.Use(0, 2, InputType.Up, far);
        match.Step(20);
        Character samovar = hero.GetSummons().Single(static summon => summon.CharacterID == Samovar);
        Assert.Equal(1.2, (samovar.MaxHP / samovar.Info.Define.HPMax).ToFloat, 0.01);
    }

    /// <summary>Each hero holds the trigger at an enemy behind a wall that ends at the floor, as the walls of the maps do.</summary>
    [Fact]
    public void NoWeaponFiresThroughAWall()
    {
        using var match = new Match().Add(4, camp: 2);
        var heroes = TableCharacterScriptable.Heroes.ToList();
        foreach (var hero in heroes) match.Add(hero.ID, camp: 1);
        match.Start();
        var wall = new SceneObject("Wall") { Layer = LayerManager.ID.OpaqueCollider }.Add<BoxCollider>();
        (wall.Centre, wall.Size) = (new Vec3(0, 3, 3), new Vec3(40, 6, 1));

        var piercing = new List<string>();
        Character enemy = match.Engine.GetPlayerCharacter(Enemy)!;
        for (int player = 1; player <= heroes.Count; player++)
        {
            Prepare(match.Engine.GetPlayerCharacter(player)!, VInt3.zero);
            Prepare(enemy, new VInt3(0, 0, 6));
            for (int i = 0; i < Frames; i++)
            {
                match.Use(player, 1, i == 0 ? InputType.Down : i < Frames / 2 ? InputType.Drag : InputType.Up, new VInt3(0, 0, 6));
                match.Step();
            }
            if (enemy.CurrHP < enemy.MaxHP) piercing.Add(heroes[player - 1].Name);
        }
        Assert.Empty(piercing);
    }

    static bool DoesSomething(Match match, int player, int slot)
    {
        Character hero = match.Engine.GetPlayerCharacter(player)!, enemy = match.Engine.GetPlayerCharacter(Enemy)!,
            friend = match.Engine.GetPlayerCharacter(Friend)!;
        VInt3 place = new(20 * player, 0, 20 * slot);
        Prepare(hero, place);
        Prepare(friend, place + new VInt3(1, 0, 2));
        Prepare(enemy, place + new VInt3(0, 0, 2));
        friend.CurrHP /= 2;
        // The enemy looks away: it cannot fight back, and skills can sneak up to it.
        match.Step();
        string before = Told(match, hero, friend, enemy);
        VInt3 aim = enemy.Position - hero.Position;
        float held = hero.GetSkillBySlot(slot)!.Define.MaxChargeTime.ToFloat;
        match.Use(player, slot, InputType.Down, aim);
        for (int i = 0; i < 3 + held * 15; i++)
        {
            match.Step();
            match.Use(player, slot, InputType.Drag, aim);
        }
        match.Step();
        match.Use(player, slot, InputType.Up, aim);
        for (int i = 0; i < Frames; i++)
        {
            match.Step();
            if (Told(match, hero, friend, enemy) != before) return true;
        }
        return false;
    }

    static void Prepare(Character who, VInt3 place)
    {
        if (!who.Alive) who.Engine.CharacterMgr.ReviveCharacter(who);
        who.CurrHP = who.MaxHP;
        who.Info.Energy = VFixedPoint.Create(100);
        for (int slot = 1; slot <= 4; slot++) who.GetSkillBySlot(slot)?.Ammo?.Reset(true);
        who.SetPosition(place);
        who.SetFaceDirection(VInt3.forward);
    }

    /// <summary>Returns everything that a skill could change, as text.</summary>
    static string Told(Match match, params Character[] all)
    {
        int others = 0;
        foreach (Character _ in match.Engine.GetCharacters(CharacterType.All)) others++;
        return string.Join(';', all.Select(static who => $"{who.Position} {who.CurrHP} {who.VRange} {who.GetSkillBySlot(1)!.SkillID} "
            + string.Join(',', who.Engine.BuffMgr.GetAttachedBuffs(who).Select(static buff => buff?.Info.ID)))) + others;
    }
}
