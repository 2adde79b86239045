using DravGame.Framework;

namespace DravGame;

/// <summary>The daily rewards for players who come back, and the limits for experience and gold.</summary>
public sealed class WeekLoginModule : Singleton<WeekLoginModule>
{
    /// <summary>True when today's reward has not been taken.</summary>
    public bool signAvailable => MiscValues.Get(MiscValueType.SignAvailable, 0) == 1;

    public int signCount => MiscValues.Get(MiscValueType.SignCount, 0);
    public int expPlayerLimit => GameConst.RecruitExpLimit.Whole;
    public int goldPlayerLimit => GameConst.RecruitGoldLimit.Whole;
}
