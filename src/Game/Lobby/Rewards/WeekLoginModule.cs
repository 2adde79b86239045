using DravGame.Framework;

namespace DravGame;

/// <summary>What the days of a week bring to those who come back, and what can be earned in it.</summary>
public sealed class WeekLoginModule : Singleton<WeekLoginModule>
{
    const int ExpLimit = 112, GoldLimit = 113;

    /// <summary>Today's reward has not been taken.</summary>
    public bool signAvailable => MiscValues.Get(MiscValueType.SignAvailable, 0) == 1;

    public int signCount => MiscValues.Get(MiscValueType.SignCount, 0);
    public int expPlayerLimit => (int)GameConst.GetConst(ExpLimit, VFixedPoint.Zero).ToInt;
    public int goldPlayerLimit => (int)GameConst.GetConst(GoldLimit, VFixedPoint.Zero).ToInt;
}
