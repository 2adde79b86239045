using System;
using System.Collections.Generic;
using System.Linq;
using ClientDataBase;
using DravGame;
using DravGame.Framework;
using Engine.Content;
using Engine.Running;
using Engine.Sounds;

namespace Benchmarks.Matches;

/// <summary>Plays matches with the content that ships, without a window, one at a time and as fast as possible.</summary>
sealed class MatchRun : IDisposable
{
    static readonly string content = TablesSubject.ContentFolder(AppContext.BaseDirectory);

    readonly Headless run;

    public MatchRun()
    {
        StaticState.Reset();
        run = Headless.Start(content);
        // No error stops the run; all are kept in its log.
        run.Expect("");
        TableContent.Current = new TableContent(content);
        new LockstepManager().InitTables();
        // Reads the translated texts and the recipes of all sounds, as the lobby has done before a real match; otherwise the first match would do it.
        StringMgr.Reload();
        SoundPlayer.Make("event:/BGM/Battle_BGM").Release();
    }

    public IEnumerable<string> Errors => run.Log.Where(static line => line.StartsWith("Error") || line.StartsWith("Exception"));

    /// <summary>Tells which map or hero does not exist; null if all exist.</summary>
    public static string? FindLack(int map, int[] heroes)
    {
        TableContent.Current = new TableContent(content);
        if (TableMapScriptable.Get()?.GetData(map) is null) return $"There is no map {map}";
        int lost = Array.FindIndex(heroes, static hero => TableCharacterScriptable.Get()?.GetData(hero) is null);
        return lost >= 0 ? $"There is no hero {heroes[lost]}" : null;
    }

    public PlayedMatch Start(int map, int seed, int[] heroes, bool withTalents, Trails trails, bool isReplay = false) =>
        new(this, map, seed, heroes, withTalents, trails, isReplay);

    /// <summary>Loads the map and places the players. The match before is cleared away.</summary>
    public BattleEngine Begin(BattleSetupInfo info)
    {
        End();
        SceneChange.Request(TableMapScriptable.Get()!.GetData(info.MapID)!.LogicScene);
        run.Frames();
        BattleEngine match = BattleEngine.Create(new QuietEngine());
        BlockSmarter.InitBlockSparseArray();
        match.SetupBattle(info, false);
        return match;
    }

    public void Dispose()
    {
        End();
        run.Dispose();
    }

    static void End()
    {
        if (BattleEngine.Current is not { } match) return;
        match.Exit(true);
        BattleEngine.Destroy();
    }
}
