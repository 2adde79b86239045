using DravGame.Framework;

namespace DravGame;

/// <summary>What the days of a week bring to those who come back, and what can be earned in it.</summary>
public sealed class WeekLoginModule : Singleton<WeekLoginModule>
{
    /// <summary>Today's reward has not been taken.</summary>
    public bool signAvailable => MiscValues.Get(MiscValueType.SignAvailable, 0) == 1;

    public int signCount => MiscValues.Get(MiscValueType.SignCount, 0);
    public int expPlayerLimit => GameConst.RecruitExpLimit.Whole;
    public int goldPlayerLimit => GameConst.RecruitGoldLimit.Whole;
}
