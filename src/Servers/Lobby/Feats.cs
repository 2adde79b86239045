using System.Collections.Generic;
using System.Linq;

namespace DravGame;

/// <summary>
/// What tasks and achievements count, such as matches and victories. The values are those of the column Event in the tables of tasks and achievements.
/// </summary>
enum Feat { Match = 1, Victory, Defeated, Helped, Best, Damage, Healing, Level, Friend, Verified = 6001, Bound = 6002, HeroLearned = 6004 }

static class Feats
{
    /// <summary>
    /// Returns the player's number for a task or achievement, such as victories, friends or the level. Matches count in the given mode only; 0 means
    /// all modes.
    /// </summary>
    public static int Count(PlayerRecord record, Feat feat, int mode) => feat switch
    {
        Feat.Level => record.Level,
        Feat.Friend => record.Friends.Count,
        Feat.Verified or Feat.Bound or Feat.HeroLearned => record.Reports.GetValueOrDefault((int)feat)?.Count ?? 0,
        // As an int, the sum of the damage in all modes would fail after some years of daily play.
        _ => int.CreateSaturating(record.Statistics.Where(kind => mode == 0 || kind.type == mode).Sum(kind => (long)(feat switch
        {
            Feat.Match => kind.count,
            Feat.Victory => kind.win,
            Feat.Defeated => kind.k,
            Feat.Helped => kind.a,
            Feat.Best => kind.mvp,
            Feat.Damage => kind.damage,
            Feat.Healing => kind.cure,
            _ => 0,
        }))),
    };
}
