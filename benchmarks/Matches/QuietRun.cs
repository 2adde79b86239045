using System;
using ClientDataBase;
using DravGame;
using DravGame.Framework;
using Engine.Content;
using Engine.Running;

namespace Benchmarks.Matches;

/// <summary>Runs matches without a window, one at a time and as fast as possible.</summary>
sealed class QuietRun : IDisposable
{
    public QuietRun(string content)
    {
        StaticState.Reset();
        Run = Headless.Start(content);
        // No error stops the run; all are kept in its log.
        Run.Expect("");
        TableContent.Current = new TableContent(content);
        new LockstepManager().InitTables();
        // The tables of translated texts are read now, so that the first match does not have to do it.
        StringMgr.Reload();
    }

    public Headless Run { get; }

    /// <summary>Loads the map and places the players. The match before is cleared away.</summary>
    public BattleEngine Begin(BattleSetupInfo info)
    {
        End();
        SceneChange.Request(TableMapScriptable.Get()!.GetData(info.MapID)!.LogicScene);
        Run.Frames();
        BattleEngine match = BattleEngine.Create(new QuietEngine());
        BlockSmarter.InitBlockSparseArray();
        match.SetupBattle(info, false);
        return match;
    }

    public static void End()
    {
        if (BattleEngine.Current is not { } match) return;
        match.Exit(true);
        BattleEngine.Destroy();
    }

    public void Dispose()
    {
        End();
        Run.Dispose();
    }
}
