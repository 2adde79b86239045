using DravGame.Framework;

namespace DravGame;

/// <summary>Gives scripts the state of the daily reward, and the most experience and gold that recruited players bring in a day.</summary>
public sealed class WeekLoginModule : Singleton<WeekLoginModule>
{
    /// <summary>True when today's reward has not been taken.</summary>
    public bool signAvailable => MiscValues.Get(MiscValueType.SignAvailable, 0) == 1;

    public int signCount => MiscValues.Get(MiscValueType.SignCount, 0);
    public int expPlayerLimit => GameConst.RecruitExpLimit.Whole;
    public int goldPlayerLimit => GameConst.RecruitGoldLimit.Whole;
}
