using System.Collections.Generic;

namespace DravGame;

/// <summary>
/// More contestants than there are: names in the count of those left, which fall one after another like players do. All
/// clients draw the same ones.
/// </summary>
public sealed class GameLogicSurvivalCheat : GameLogicBase
{
    const int MAX_TRY_COUNT = 100;

    /// <summary>Names that still count.</summary>
    readonly List<string> cheatCharNames = [];

    int maxRandomNameLen, minRealCount, timer;
    VFixedPoint endTime, killedRate, killSelfStartTime;

    public int CurCheatCount => cheatCharNames.Count;
    public int TotalCheatCount { get; private set; }
    VFixedPoint TimeNow => Engine.Dt * Engine.Ticks;

    public override void OnInit(BattleEngine engine)
    {
        base.OnInit(engine);
        if (GameConst.PhantomCount.InTable is not { } count || GameConst.PhantomsFallFrom.InTable is not { } startTime
            || GameConst.PhantomsFallTo.InTable is not { } end || GameConst.PhantomLeastPlayers.InTable is not { } minReal
            || GameConst.PhantomSparedChance.InTable is not { } rate || GameConst.PhantomsFallAloneFrom.InTable is not { } killSelf)
        {
            MDebug.LogWarning("Constants 101 to 105 and 115 tell the phantoms of survival; without them there are none.");
            return;
        }
        (endTime, minRealCount, killedRate, killSelfStartTime) = (end, (int)minReal.ToInt, rate, killSelf);
        maxRandomNameLen = StringMgr.GetTableMaxCount(eStringTypeEnum.AIName);
        InitCheatCharNames((int)count.ToInt);
        TotalCheatCount = CurCheatCount;
        timer = engine.Timer.SetTimer(TryReduceCheatCount, startTime, end - startTime, VFixedPoint.One);
    }

    void InitCheatCharNames(int count)
    {
        cheatCharNames.Clear();
        for (int i = 0; i < count; i++)
        {
            if (TryRandomCheatName() is { Length: > 0 } name) cheatCharNames.Add(name);
        }
    }

    string? TryRandomCheatName()
    {
        for (int i = 0; i < MAX_TRY_COUNT; i++)
        {
            string name = StringMgr.GetStrByID(eStringTypeEnum.AIName, Engine.RandomGenerator.Range(1, maxRandomNameLen));
            if (IsFree(name)) return name;
        }
        return null;
    }

    /// <summary>Neither a player nor another phantom bears it. No hero has come yet.</summary>
    bool IsFree(string name)
    {
        if (cheatCharNames.Contains(name)) return false;
        for (int i = 0; i < Engine.MaxPlayerCount; i++)
        {
            if (Engine.GetPlayerInfo(i)?.PlayerName == name) return false;
        }
        return true;
    }

    /// <summary>Each second: the less time is left for those who remain, the sooner one goes.</summary>
    void TryReduceCheatCount()
    {
        if (CurCheatCount < 1) Engine.Timer.Clear(ref timer);
        else if (TimeNow >= endTime || Engine.MapScript is SurvivalMode mode && mode.GetSurvivalCount() <= minRealCount) DieAllCheat();
        else
        {
            VFixedPoint chance = VFixedPoint.Create(CurCheatCount) / (endTime - TimeNow);
            if (Draw() <= chance) DieOneCheat();
        }
    }

    void DieAllCheat()
    {
        for (int i = CurCheatCount; i > 0; i--) DieOneCheat();
    }

    void DieOneCheat()
    {
        int count = CurCheatCount;
        VFixedPoint drawn = Draw();
        bool isAlone = count == 1 || TimeNow > killSelfStartTime && drawn > killedRate;
        int victim = Engine.RandomGenerator.Range(0, count);
        string name = cheatCharNames[victim];
        string? killer = isAlone ? null : DrawKiller(victim);
        cheatCharNames.RemoveAt(victim);
        BattleEvents.InBattleSurvivalCheatChange.Trigger(CurCheatCount, name, killer);
    }

    string? DrawKiller(int victim)
    {
        for (int i = 0; i < MAX_TRY_COUNT; i++)
        {
            int killer = Engine.RandomGenerator.Range(0, CurCheatCount);
            if (killer != victim) return cheatCharNames[killer];
        }
        return null;
    }

    VFixedPoint Draw() => Engine.RandomGenerator.Range(VFixedPoint.Zero, VFixedPoint.One);
}
