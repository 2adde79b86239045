using System;
using System.Collections.Generic;
using System.Linq;
using ClientDataBase;
using DravGame;
using Engine.Sounds;

namespace Benchmarks.Matches;

/// <summary>Plays matches with the content that ships.</summary>
sealed class MatchRun : IDisposable
{
    static readonly string content = TablesSubject.ContentFolder(AppContext.BaseDirectory);

    readonly QuietRun run = new(content);

    // Reads the recipes of all sounds, as the lobby has done before a real match; otherwise the first match would do it.
    public MatchRun() => SoundPlayer.Make("event:/BGM/Battle_BGM").Release();

    public IEnumerable<string> Errors => run.Run.Log.Where(static line => line.StartsWith("Error") || line.StartsWith("Exception"));

    /// <summary>Tells which map or hero does not exist; null if all exist.</summary>
    public static string? FindLack(int map, int[] heroes)
    {
        TableContent.Current = new TableContent(content);
        if (TableMapScriptable.Get()?.GetData(map) is null) return $"There is no map {map}";
        return Array.Find(heroes, static hero => TableCharacterScriptable.Get()?.GetData(hero) is null) is > 0 and var lost ? $"There is no hero {lost}" : null;
    }

    public PlayedMatch Start(int map, int seed, int[] heroes, bool withTalents, Trails trails, bool isReplay = false) =>
        new(run, map, seed, heroes, withTalents, trails, isReplay);

    public void Dispose() => run.Dispose();
}
