using System.Collections.Generic;
using DravGame;

namespace Benchmarks.Matches;

/// <summary>What a hero did in a match.</summary>
sealed record Deeds(int Hero, bool HasWon, int Takedowns, int Falls, int Damage, int Healing, List<SkillUse> Skills)
{
    public static Deeds Of(int hero, bool hasWon, PlayerStatsInfo stats) =>
        new(hero, hasWon, stats.Kill, stats.Death, stats.Damage, stats.Cure, [.. SkillUse.Of(stats)]);
}

/// <param name="Damage">Damage that the skill did to heroes.</param>
sealed record SkillUse(int Id, int Times, int Damage)
{
    public static IEnumerable<SkillUse> Of(PlayerStatsInfo stats)
    {
        foreach (SkillCountInfo skill in stats.SkillInfosWithID.Values) yield return new SkillUse(skill.SkillID, skill.ShotCount, skill.DamageToEnemy);
    }
}
