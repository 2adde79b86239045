using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using DravGame;
using DravGame.Skill;
using Xunit;

namespace Game.Tests.Battle.Skill;

/// <summary>
/// Random teams with random talents fight and are then taken out of the match. No part of the fight may stay in the match, and no error in the log.
/// "tools/fights 1000" runs this test with 1000 fights.
/// </summary>
public sealed class LeftoverTests
{
    const int Crossing = 1, Second = 15, Level = 2, FewFights = 4;

    [Fact]
    public void AFightLeavesNothingBehind()
    {
        int count = int.Parse(Environment.GetEnvironmentVariable("FIGHTS") ?? FewFights.ToString()),
            first = int.Parse(Environment.GetEnvironmentVariable("FIRST") ?? "1");
        var found = new List<string>();
        for (int seed = first; seed < first + count; seed++) found.AddRange(Fight(seed));
        Assert.True(found.Count == 0, string.Join('\n', found));
    }

    /// <summary>
    /// Two teams use all their skills on each other, fall, come back and rest. Then everything on the screen must be as before. The rows hold the first of the
    /// heroes, as a place in the table.
    /// </summary>
    [Theory]
    [InlineData(0), InlineData(5), InlineData(10), InlineData(15), InlineData(20)]
    public void NothingOfAFightStaysInSight(int first)
    {
        using var match = new Match();
        int[] heroes = [.. TableCharacterScriptable.Heroes.Select(static row => row.ID).Skip(first).Take(6)];
        for (int i = 0; i < heroes.Length; i++) match.Add(heroes[i], 1 + i % 2, talents: TalentsOf(heroes[i], new System.Random(first)));
        // The Puppeteer hands an enemy over to the computer, which looks for the points of a map.
        match.Run.Expect("找策划配置占点地图的寻路点");
        match.Start(withScene: true);
        Character[] players = [.. heroes.Select((_, i) => Heroes.Of(match, i))];
        string[] before = Rest(match, players);
        for (int i = 0; i < 12; i++) UseAll(match, players, slot: 4 - i % 4);
        foreach (Character hero in players) hero.Die(null, null, Character.DieType.fall);
        Watch(match, 15);
        Assert.Equal(before, Rest(match, players));
    }

    static void UseAll(Match match, Character[] players, int slot)
    {
        foreach (Character hero in players) hero.Info.Energy = VFixedPoint.Create(100);
        foreach (InputType phase in new[] { InputType.Down, InputType.Drag, InputType.Up })
        {
            for (int i = 0; i < players.Length; i++) match.Use(i, slot, phase, new VInt3(i % 2 == 0 ? 6 : -6, 0, 0));
            Watch(match, 1);
        }
    }

    /// <summary>Returns what can be seen when all heroes have stood in their places for a while.</summary>
    static string[] Rest(Match match, Character[] players)
    {
        for (int i = 0; i < players.Length; i++)
        {
            players[i].SetPosition(new VInt3(i % 2 * 6, 0, i / 2 * 3));
            players[i].SetFaceDirection(VInt3.forward);
            players[i].CurrHP = players[i].MaxHP;
            players[i].Info.Energy = VFixedPoint.Zero;
        }
        Watch(match, 30);
        return [.. match.Run.Picture.ToText().Split('\n').Where(static line => !line.Contains("#FFFFFF00")).Select(static line => line.Split(" at ")[0]).Order()];
    }

    static void Watch(Match match, int seconds)
    {
        for (int i = 0; i < seconds * 5; i++)
        {
            match.Step(Second / 5);
            match.Run.Frames(1, 0.2f);
        }
    }

    static List<string> Fight(int seed)
    {
        var chance = new System.Random(seed);
        var match = new Match().OnMap(Crossing);
        match.Setup.RandomSeed = seed;
        int[] heroes = [.. TableCharacterScriptable.Heroes.Select(static row => row.ID)];
        chance.Shuffle(heroes);
        for (int i = 0; i < 6; i++) match.Add(heroes[i], 1 + i % 2, talents: TalentsOf(heroes[i], chance));
        string who = $"{seed}: " + string.Join(' ', heroes.Take(6));
        var found = new List<string>();
        try
        {
            match.Start(withScene: seed % 2 == 0).Step();
            Character[] players = [.. Enumerable.Range(0, 6).Select(i => Heroes.Of(match, i))];
            int timers = Lent(match.Engine.Timer) - players.Sum(static hero => hero.SkillComp.GetAttachedBuffs().Count(static buff => buff?.IsDOT == true));
            foreach (Character hero in players) BtAIManager.Instance.DealAICharacter(hero, true, AIType.HangUpAI, Level);
            for (int i = 0; i < 3; i++)
            {
                foreach (Character hero in players) hero.Info.Energy = VFixedPoint.Create(100);
                match.Step(15 * Second);
            }
            // Heroes who are already waiting for their revival come back once more, so all of them die twice.
            for (int i = 0; i < 2; i++)
            {
                foreach (Character hero in players)
                {
                    hero.CanRevive = false;
                    hero.Die(null, null, Character.DieType.fall);
                }
                match.Step(15 * Second);
            }
            found.AddRange(players.SelectMany(Leftovers));
            found.AddRange(Others(match.Engine).Select(static other => "still there: " + other.CharacterID));
            found.AddRange(match.Engine.SkillMgr.Projectiles.Select(static shot => "in the air: " + shot.Config.ID));
            foreach (object system in new object[] { match.Engine.BuffMgr, match.Engine.SkillMgr })
                if (Lent(system) is not 0 and var lent) found.Add($"{system.GetType().Name} misses {lent} of its pools");
            if (Lent(match.Engine.Timer) > timers) found.Add($"{Lent(match.Engine.Timer) - timers} timers run");
        }
        catch (Exception failure)
        {
            found.Add(failure.ToString().Split('\n').Take(12).Aggregate(static (a, b) => a + '\n' + b));
        }
        try
        {
            match.Dispose();
        }
        catch (Exception failure)
        {
            found.Add(failure.Message);
        }
        return [.. found.Select(what => $"{who}: {what}")];
    }

    static int[] TalentsOf(int hero, System.Random chance) => [.. TableTalentNewScriptable.Get()!.GetAllData().Values
        .Where(talent => talent.BelongCharacter == hero).GroupBy(static talent => talent.TalentGroupID)
        .Select(line => line.ElementAt(chance.Next(line.Count())).ID)];

    static IEnumerable<string> Leftovers(Character hero)
    {
        string talents = string.Join(' ', hero.Info.PassiveBuffs);
        foreach (BuffInstance buff in hero.SkillComp.GetAttachedBuffs().OfType<BuffInstance>())
            yield return $"hero {hero.CharacterID} carries buff {buff.Info.ID} ({talents})";
        foreach (CharacterStateType state in Enum.GetValues<CharacterStateType>().Where(hero.IsStatsActive))
            yield return $"hero {hero.CharacterID} is {state} ({talents})";
        foreach (CharacterPropertyType type in Enum.GetValues<CharacterPropertyType>())
        {
            bool grows = type is CharacterPropertyType.VIT or CharacterPropertyType.AD or CharacterPropertyType.AP or CharacterPropertyType.SPD_Mod;
            if (hero.Info.Buff[type] != VFixedPoint.Zero || !grows && hero.Info.Mod[type] != VFixedPoint.Zero)
                yield return $"hero {hero.CharacterID} keeps {hero.Info.Buff[type]} {hero.Info.Mod[type]} {type} ({talents})";
        }
        foreach (SkillCondition skill in hero.SkillComp.GetAllSkills())
        {
            // Where several weapons share a button, the last one used may keep it.
            if (skill.Slot <= 4 && skill.Slot != skill.Define.Slot) yield return $"skill {skill.SkillID} stays in slot {skill.Slot} ({talents})";
            foreach (SkillPropertyType type in Enum.GetValues<SkillPropertyType>())
                if (skill.Info.Buff[type] != VFixedPoint.Zero) yield return $"skill {skill.SkillID} keeps {skill.Info.Buff[type]} {type} ({talents})";
        }
        if (hero.Info.Shield != VFixedPoint.Zero || hero.IsLockDirection || hero.DieFunc is not null)
            yield return $"hero {hero.CharacterID}: shield, direction or followers ({talents})";
    }

    static IEnumerable<Character> Others(BattleEngine engine)
    {
        foreach (CharacterType type in new[] { CharacterType.Summon, CharacterType.Monster, CharacterType.Shield })
        {
            foreach (Character other in engine.GetCharacters(type)) yield return other;
        }
    }

    /// <summary>Returns how many objects a system has taken from its own pools and not given back.</summary>
    static int Lent(object system) => system.GetType().GetFields(BindingFlags.Instance | BindingFlags.NonPublic)
        .Select(field => field.GetValue(system)).SelectMany(static value => value is Array many ? many.Cast<object?>() : [value])
        .Where(static value => value is not null).Sum(static pool => (int?)pool!.GetType().GetProperty("LentCount")?.GetValue(pool) ?? 0);
}
