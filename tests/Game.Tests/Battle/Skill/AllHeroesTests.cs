using System.Collections.Generic;
using System.Linq;
using DravGame;
using Engine.Basics;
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

    /// <summary>Each hero holds the trigger at an enemy behind a wall that ends at the floor, as the walls of the maps do.</summary>
    [Fact]
    public void NoWeaponFiresThroughAWall()
    {
        using var match = new Match().Add(4, camp: 2);
        var heroes = TableCharacterScriptable.Heroes.ToList();
        foreach (var hero in heroes) match.Add(hero.ID, camp: 1);
        match.Start();
        SolidBox.Put(new Vec3(0, 3, 3), new Vec3(40, 6, 1));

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
