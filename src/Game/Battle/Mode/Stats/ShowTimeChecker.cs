namespace DravGame;

/// <summary>Checks whether the player has fought well enough in a short period to earn a praise. Each row of the table Showtime describes one praise.</summary>
public static class ShowTimeChecker
{
    const int Type_CriticalRate = 1, Type_Accuracy = 2, Type_AverageDamage = 3, Type_AverageCure = 4;

    static readonly VFixedPoint percent = VFixedPoint.Create(100);

    public static bool Check(ShowTimeStats stats, TableShowtime entry)
    {
        ShowTimeSession session = stats.m_session;
        bool isLongEnough = entry.Type switch
        {
            Type_CriticalRate => session.mainWeaponDamageInstanceCount >= entry.LimitValue.ToInt,
            Type_Accuracy => session.mainWeaponShotCount >= entry.LimitValue.ToInt,
            Type_AverageDamage or Type_AverageCure => session.duration >= entry.LimitValue,
            _ => Unknown(entry),
        };
        return isLongEnough && GetShowTimeCurrentValue(stats, entry) >= GetShowTimeTargetValue(stats, entry);
    }

    /// <summary>Returns the value on which a praise depends: percent for rates, damage or healing per second for averages.</summary>
    public static VFixedPoint GetShowTimeCurrentValue(ShowTimeStats stats, TableShowtime entry)
    {
        ShowTimeSession session = stats.m_session;
        switch (entry.Type)
        {
            case Type_CriticalRate: return session.mainWeaponCritRate * percent;
            case Type_Accuracy: return session.mainWeaponAccuracy * percent;
            case Type_AverageDamage: return session.averageDamage;
            case Type_AverageCure: return session.averageCure;
            default:
                Unknown(entry);
                return VFixedPoint.Zero;
        }
    }

    public static VFixedPoint GetShowTimeTargetValue(ShowTimeStats stats, TableShowtime entry) =>
        entry.Coef_a * VFixedPoint.Create(stats.GetMyCharacterLevel()) + entry.Coef_b;

    static bool Unknown(TableShowtime entry)
    {
        MDebug.LogError("Unrecognized showtime type: " + entry.Type);
        return false;
    }
}
