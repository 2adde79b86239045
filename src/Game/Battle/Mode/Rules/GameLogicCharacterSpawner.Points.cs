using System.Collections.Generic;
using System.Linq;

namespace DravGame;

/// <summary>By the map's list of hero spawn points.</summary>
public sealed partial class GameLogicCharacterSpawner
{
    /// <summary>The points used last are left out.</summary>
    const int Resting = 10;

    /// <summary>Indices of the points; those at the end were used last.</summary>
    readonly List<int> spawnPointList = [];

    /// <summary>Each camp takes a group of points and uses them one after another.</summary>
    public VInt3 GetPosBySpawnPoint(int camp)
    {
        int maxCamp = engine.Info.PlayerList.Max(player => player?.Camp) ?? 0;
        if (Map is not { UseGroupSpwanPoint: true } map || maxCamp >= map.HeroSpwanGroup.Count || camp >= map.HeroSpwanGroup.Count)
            return GetPosBySpawnPoint();
        ref int current = ref map.CampSpwanData[camp].campToIndex;
        if (current >= 0) current++;
        else if (TakeGroup(map, camp) is { } first) current = first;
        if ((uint)current < (uint)map.HeroSpwanVIntPoints.Count) return map.HeroSpwanVIntPoints[current];
        MDebug.LogError($"camp {camp} has no spawn point left");
        return map.HeroSpwanVIntPoints.ElementAtOrDefault(GroupOf(map, camp));
    }

    /// <summary>A point that was not used lately and where nobody stands, if there is one.</summary>
    public VInt3 GetPosBySpawnPoint()
    {
        if (Map is not { HeroSpwanVIntPoints: { Count: > 0 } points })
        {
            MDebug.LogError("No Spawn Point in map!!");
            return VInt3.zero;
        }
        if (spawnPointList.Count == 0) MixPoints(points.Count);
        for (int window = points.Count - Resting; window >= 1; window--)
        {
            int at = engine.RandomGenerator.Range(0, window), point = spawnPointList[at];
            if (window > 1 && CountPlayersNear(points[point]) > 0)
            {
                (spawnPointList[at], spawnPointList[window - 1]) = (spawnPointList[window - 1], point);
                continue;
            }
            spawnPointList.RemoveAt(at);
            spawnPointList.Add(point);
            return points[point];
        }
        return VInt3.zero;
    }

    /// <summary>Best 30 to 40 units from where the character died, and where few players are.</summary>
    public VInt3 GetPosBySpawnPointNew(Character character)
    {
        if (Map is not { HeroSpwanVIntPoints: { Count: > 0 } points })
        {
            MDebug.LogError("No Spawn Point in map!!");
            return character.Position;
        }
        VInt3 best = points[0];
        int lowest = int.MaxValue;
        foreach (VInt3 point in points)
        {
            int weight = CalcWeightOfDisFromSpawnToDie(point, character.Position) * CalcWeightOfPlayerCountAroundSpwanPos(character, point);
            if (weight < lowest) (lowest, best) = (weight, point);
        }
        return best;
    }

    public int CalcWeightOfDisFromSpawnToDie(VInt3 spawnPos, VInt3 diePos) => (spawnPos - diePos).sqrMagnitude.ToInt switch
    {
        < 30 * 30 => 7,
        < 40 * 40 => 2,
        < 60 * 60 => 3,
        _ => 5,
    };

    public int CalcWeightOfPlayerCountAroundSpwanPos(Character character, VInt3 spawnPos) =>
        CountPlayersNear(spawnPos, character.PlayerIndex) switch
        {
            0 => 2,
            1 or 2 => 3,
            3 or 4 => 5,
            _ => 7,
        };

    /// <summary>Always swaps with the same place: the draws and their outcome are the same on all clients.</summary>
    void MixPoints(int count)
    {
        for (int i = 0; i < count; i++) spawnPointList.Add(i);
        int swaps = System.Math.Min(Resting, count - 1), last = count - swaps - 1;
        for (int i = 0; i < swaps; i++)
        {
            int at = engine.RandomGenerator.Range(0, count - swaps);
            (spawnPointList[at], spawnPointList[last]) = (spawnPointList[last], spawnPointList[at]);
        }
    }

    /// <summary>One of the free groups, by chance; the index of its first point.</summary>
    int? TakeGroup(MapDataHolder map, int camp)
    {
        int free = map.CampSpwanData.Count(group => group.groupToCamp < 0);
        int drawn = engine.RandomGenerator.Range(0, free);
        for (int group = 0; group < map.HeroSpwanGroup.Count; group++)
        {
            if (map.CampSpwanData[group].groupToCamp >= 0 || drawn-- > 0) continue;
            map.CampSpwanData[group].groupToCamp = camp;
            return map.HeroSpwanGroup[group];
        }
        return null;
    }

    /// <summary>The first point of the camp's group, else of the map.</summary>
    static int GroupOf(MapDataHolder map, int camp)
    {
        for (int group = 0; group < map.HeroSpwanGroup.Count; group++)
        {
            if (map.CampSpwanData[group].groupToCamp == camp) return map.HeroSpwanGroup[group];
        }
        return 0;
    }
}
