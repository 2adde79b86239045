using System;
using ClientDataBase;
using DravGame;
using DravGame.Framework;
using Engine.Content;
using Engine.Running;

namespace Benchmarks.Matches;

/// <summary>The program without a window, for matches that nobody sees. It plays one at a time, as fast as it can.</summary>
sealed class QuietRun : IDisposable
{
    public QuietRun(string content)
    {
        StaticState.Reset();
        Run = Headless.Start(content);
        // Errors are kept in its log, and stop nobody.
        Run.Expect("");
        TableContent.Current = new TableContent(content);
        new LockstepManager().InitTables();
        // Read before anybody plays, and not at the first hint.
        StringMgr.Reload();
    }

    public Headless Run { get; }

    /// <summary>Loads the map and seats the players. The match before is cleared away.</summary>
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
