using System.Collections.Generic;

namespace DravGame;

/// <summary>
/// Adds phantoms to a survival match: simulated players, of whom only the names exist. They count as living players and drop out one after another, as if they
/// had died. All clients draw the same names.
/// </summary>
public sealed class GameLogicSurvivalCheat : GameLogicBase
{
    const int MAX_TRY_COUNT = 100;

    /// <summary>Names of the phantoms (simulated players) who are still in the match.</summary>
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
            MDebug.LogWarning("Constants 101 to 105 or 115 are missing from the table: the survival match has no phantoms.");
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

    /// <summary>True when neither a player nor another simulated player has the name. Looks at the players' data, since no hero has been spawned yet.</summary>
    bool IsFree(string name)
    {
        if (cheatCharNames.Contains(name)) return false;
        for (int i = 0; i < Engine.MaxPlayerCount; i++)
        {
            if (Engine.GetPlayerInfo(i)?.PlayerName == name) return false;
        }
        return true;
    }

    /// <summary>
    /// Called once a second: may remove a simulated player. That is the more likely, the more of them remain and the sooner all must be gone.
    /// </summary>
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
