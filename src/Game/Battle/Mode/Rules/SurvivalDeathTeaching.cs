using System.Collections.Generic;

namespace DravGame;

/// <summary>Finds tips for a player who has died in a survival match.</summary>
public sealed class SurvivalDeathTeaching : GameLogicBase
{
    /// <summary>Conditions under which a tip is shown after a death, as the table of tips numbers them.</summary>
    enum Type
    {
        RecvSneakDamageBeforeDeath = 1, LowItemLevelWhenDie, KilledByCharacterID, KilledByCircle, KilledByGodFire, HasNotDealedSneakDamage,
        DiedAtGentlemenSquare, LowHpWhenEnterCombat, AlwaysOn,
    }

    readonly SurvivalDeathTeachingSearchResult tips = new();
    SurvivalStats? stats;
    bool hasTeachingBeenDisplayed;

    /// <summary>True when there are tips about the death that the player has not seen yet. False for the winner.</summary>
    public static bool shouldShowTeaching => GetInstance() is { tips.tip1: not null, hasTeachingBeenDisplayed: false }
        && SettlementSystem.Instance.BattleIOFocusPlayerRank != 1;

    public static SurvivalDeathTeachingSearchResult? tipsToShow => GetInstance()?.tips;

    /// <summary>Returns the rule that finds tips about deaths in the running match; null in lessons, in replays and while watching.</summary>
    public static SurvivalDeathTeaching? GetInstance() => BattleEngine.Current is { Mode: LevelMode.Survival, Type: LevelType.Normal } engine
        ? engine.MapScript?.GetLogicComponent<SurvivalDeathTeaching>() : null;

    public static void OnDisplaySurvivalDeathTeaching()
    {
        if (GetInstance() is { } teaching) teaching.hasTeachingBeenDisplayed = true;
    }

    public override void OnInit(BattleEngine engine)
    {
        base.OnInit(engine);
        stats = engine.Stats?.survivalStats;
        if (stats is null) MDebug.LogError("Cannot find survival stats component! Did you create death teaching not in survival modes?");
        BattleEvents.SurvialDeathStatReady.Register(OnDeathStatReady);
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        BattleEvents.SurvialDeathStatReady.Unregister(OnDeathStatReady);
    }

    void OnDeathStatReady(SurvivalStats ready)
    {
        tips.Clear();
        foreach (TableDeathTeach tip in (IEnumerable<TableDeathTeach>?)TableDeathTeachScriptable.Get()?.GetAllData().Values ?? [])
        {
            if (Applies(tip, ready)) tips.AddTipByPriority(tip);
        }
        BattleEvents.ShowSurvialDeathTeachTip.Trigger(tips);
    }

    static bool Applies(TableDeathTeach tip, SurvivalStats stats)
    {
        switch ((Type)tip.TypeId)
        {
            case Type.RecvSneakDamageBeforeDeath: return stats.HasBeenBackstabed && stats.TimeToLastGetBackstab <= VFixedPoint.Create(tip.Arg0);
            case Type.LowItemLevelWhenDie: return stats.FocusedPlayerItemLevel <= tip.Arg0;
            case Type.KilledByCharacterID: return stats.IsFocusedPlayerKilledBy(tip.Arg0);
            case Type.KilledByCircle: return stats.IsFocusedPlayerKilledByCircle();
            case Type.KilledByGodFire: return stats.IsFocusedPlayerKilledByGodFire();
            case Type.HasNotDealedSneakDamage: return !stats.focusPlayerHasDealedSneakDamage;
            case Type.DiedAtGentlemenSquare: return stats.IsFocusedPlayerDeadAtGentlemenSquare;
            case Type.LowHpWhenEnterCombat: return stats.HPPercentWhenPlayerEnterLastCombat <= VFixedPoint.Create(tip.Arg0) / 100;
            case Type.AlwaysOn: return true;
            default:
                MDebug.LogError($"Unrecognized death teach type: {tip.TypeId} of tip ID: {tip.ID}");
                return false;
        }
    }
}

/// <summary>The two most important tips about a death.</summary>
public sealed class SurvivalDeathTeachingSearchResult
{
    public TableDeathTeach? tip1 { get; private set; }
    public TableDeathTeach? tip2 { get; private set; }
    public int tipCount => tip1 is null ? 0 : tip2 is null ? 1 : 2;

    public void Clear() => tip1 = tip2 = null;

    /// <summary>Adds a tip about a death if it is important enough. Of tips with equal priority the earlier ones stay.</summary>
    public void AddTipByPriority(TableDeathTeach tip)
    {
        if (tip1 is null || tip1.Priority < tip.Priority) (tip1, tip2) = (tip, tip1);
        else if (tip2 is null || tip2.Priority < tip.Priority) tip2 = tip;
    }
}
