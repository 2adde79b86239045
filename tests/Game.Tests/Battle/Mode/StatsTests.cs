using System.Collections.Generic;
using System.Linq;
using DravGame;
using Xunit;

namespace Game.Tests.Battle.Mode;

public sealed class StatsTests
{
    /// <summary>
    /// The rows hold: the killer, the victim, the KilledImportance of heroes, and "kills/deaths/assists" of the players 0 to 3. Players 0 to 2 are a team
    /// against player 3. Players 0 and 1 have hurt the victim. In the first row, player 0 gets a kill, player 1 an assist and player 3 a death.
    /// </summary>
    [Theory]
    [InlineData(0, 3, 0, "1/0/0 0/0/1 0/0/0 0/1/0"), InlineData(3, 3, 0, "0/0/0 0/0/0 0/0/0 0/1/0")]
    [InlineData(0, 1, 0, "0/0/0 0/1/0 0/0/0 0/0/0"), InlineData(0, 3, 1, "0/0/0 0/0/0 0/0/0 0/1/0")]
    public void CreditIsForThoseWhoBroughtAnEnemyDown(int killer, int victim, int importance, string figures)
    {
        using var match = Heroes.Start(1, 1, 1, 2);
        TableCharacterScriptable.Get()!.GetData(Heroes.Hero)!.KilledImportance = importance;
        match.Step();
        Character dead = Heroes.Of(match, victim);
        foreach (int helper in new[] { 0, 1 }) (dead.TakeDamageLog[helper], dead.DamageLogTimes[helper]) = (VFixedPoint.One, VFixedPoint.One);
        dead.Die(Heroes.Of(match, killer), null, Character.DieType.normal);
        Assert.Equal(figures, string.Join(' ', match.Engine.Stats.playerStats.Select(player => $"{player.Kill}/{player.Death}/{player.Assistant}")));
    }

    /// <summary>A charmed hero fights for the charmer's team, but dies as a hero of its own team.</summary>
    [Theory]
    [InlineData(0, 1), InlineData(1, 0)]
    public void TheDeathOfACharmedHeroCountsForTheirEnemies(int killer, int kills)
    {
        const int charm = 1999411;
        using var match = new Match();
        match.Add(hero: 1, camp: 1).Add(hero: 1, camp: 2).Add(hero: 1, camp: 2).Start().Step();
        match.Engine.BuffMgr.AddBuff(Heroes.Of(match, 0), Heroes.Of(match, 2), charm, 0, false);
        Assert.Equal(1, Heroes.Of(match, 2).Camp);
        Heroes.Of(match, 2).TakeDamage(new Damage { Caster = Heroes.Of(match, killer), Amount = Heroes.Fixed(10000) });
        Assert.Equal((kills, 1), (match.Engine.Stats.playerStats[killer].Kill, match.Engine.Stats.playerStats[2].Death));
    }

    [Fact]
    public void ASeriesOfKillsCountsOnceAndAStreakOfSevenIsLegendary()
    {
        using var match = Heroes.Start(1, 2);
        PlayerStatsInfo player = match.Engine.Stats.GetPlayerStats(0)!;
        var series = new List<string>();
        for (int kill = 1; kill <= 8; kill++)
        {
            Character victim = Heroes.Of(match, 1);
            victim.Die(Heroes.Of(match, 0), null, Character.DieType.normal);
            victim.Alive = true;
            series.Add($"{player.TripleKill}{player.Quadrakill}{player.PentaKill}{player.LegendaryKill}");
        }
        Assert.Equal(["0000", "0000", "1000", "0100", "0010", "0010", "0011", "0011"], series);
    }

    [Fact]
    public void SummonsCountForTheirOwnerAndHealingIsNegativeDamage()
    {
        using var match = Heroes.Start(1, 2);
        Character hero = Heroes.Of(match, 0), enemy = Heroes.Of(match, 1);
        Character summon = hero.CreateSummon<Summon>(Heroes.Summon, CharacterType.Summon, false)!;
        Hit(hero, 12.9, skill: 101, isVital: true);
        Hit(summon, 3, skill: 102);
        // A burn goes on after the death of the summon that has caused it.
        summon.Die(null, null, Character.DieType.normal);
        Hit(summon, 2, skill: 102);
        Hit(hero, -7, skill: 102);
        PlayerStatsInfo dealt = match.Engine.Stats.playerStats[0], taken = match.Engine.Stats.playerStats[1];
        Assert.Equal((17, 7, 17, 0), (dealt.Damage, dealt.Cure, taken.Injury, taken.Damage));
        SkillCountInfo weapon = dealt.SkillInfosWithID[101], other = dealt.SkillInfosWithID[102];
        Assert.Equal((12, 1, 5, 7), (weapon.GetSkillPBType().enemy_damage, weapon.HeadShotCountHero, other.Damage, other.GetMainSkillPBType().cure));
        // The statistics of a player begin anew with a new character.
        BattleEvents.InBattlePlayerAdd.Trigger(hero);
        Assert.Equal(0, match.Engine.Stats.playerStats[0].Damage);

        void Hit(Character from, double amount, int skill, bool isVital = false) =>
            BattleEvents.CharacterTakeDamage.Trigger(enemy,
                new Damage { Amount = Heroes.Fixed(amount), Caster = from, Victim = enemy, SkillID = skill, IsVital = isVital });
    }

    /// <summary>Three seconds after the last hit, the player is told of one feat: the one with the highest priority that the hits have earned.</summary>
    [Fact]
    public void ABurstOfGoodPlayIsPraisedWhenItIsOver()
    {
        using Match match = Heroes.Match(LevelMode.Team, 1, 2);
        TableShowtimeScriptable.Use(Row(1, target: 5, priority: 1), Row(2, target: 5, priority: 2), Row(3, target: 5, priority: 2),
            Row(4, target: 50, priority: 9));
        match.Start().Step();
        var told = new List<(int, int)>();
        BattleEvents.MainPlayerTriggerShowTime.Register((row, _) => told.Add((match.Engine.Ticks, row.ID)));
        // What a mine has set on fire burns on after the mine is gone.
        Character mine = Heroes.Of(match, 0).CreateSummon<Summon>(Heroes.Summon, CharacterType.Summon, false)!;
        mine.Die(null, null, Character.DieType.normal);
        for (int i = 0; i < 20; i++)
        {
            Heroes.Of(match, 1).TakeDamage(new Damage { Amount = Heroes.Fixed(4), Caster = mine });
            match.Step();
        }
        match.Step(60);
        Assert.Equal([(66, 2)], told);

        static TableShowtime Row(int id, int target, int priority) =>
            new() { ID = id, CharacterID = Heroes.Hero, Type = 3, Coef_b = VFixedPoint.Create(target), LimitValue = VFixedPoint.One, Priority = priority };
    }
}
