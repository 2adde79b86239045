using System;
using ClientDataBase;
using DravGame;
using DravGame.Framework;
using Engine.Running;
using Engine.Sounds;

namespace Benchmarks.Matches;

/// <summary>The program without a window, with the content that ships, for one match.</summary>
sealed class MatchRun : IDisposable
{
    static readonly string content = TablesSubject.ContentFolder(AppContext.BaseDirectory);

    public MatchRun()
    {
        StaticState.Reset();
        Run = Headless.Start(content);
        // Told at the end instead.
        Run.Expect("");
        TableContent.Current = new TableContent(content);
        new LockstepManager().InitTables();
        // Read before anybody plays, and not at the first hint.
        StringMgr.Reload();
        // The lobby has played some already, and the first one reads the recipes of all.
        SoundPlayer.Make("event:/BGM/Battle_BGM").Release();
    }

    public Headless Run { get; }

    /// <summary>Which map or hero there is not; null when all are known.</summary>
    public static string? FindLack(int map, int[] heroes)
    {
        TableContent.Current = new TableContent(content);
        if (TableMapScriptable.Get()?.GetData(map) is null) return $"There is no map {map}";
        return Array.Find(heroes, static hero => TableCharacterScriptable.Get()?.GetData(hero) is null) is > 0 and var lost ? $"There is no hero {lost}" : null;
    }

    public PlayedMatch Start(int map, int seed, int[] heroes, bool withTalents, Trails trails, bool isReplay = false) =>
        new(Run, map, seed, heroes, withTalents, trails, isReplay);

    public void Dispose()
    {
        if (BattleEngine.Current is not null) BattleEngine.Destroy();
        Run.Dispose();
    }
}
