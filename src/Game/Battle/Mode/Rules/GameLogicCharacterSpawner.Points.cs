using System.Collections.Generic;
using System.Linq;

namespace DravGame;

// Chooses spawn positions from the map's list of hero spawn points.
public sealed partial class GameLogicCharacterSpawner
{
    /// <summary>Number of other spawn points that must be used before the same one is used again.</summary>
    const int Resting = 10;

    /// <summary>Indices of the spawn points, the most recently used one last.</summary>
    readonly List<int> spawnPointList = [];

    /// <summary>Returns the next spawn point of the camp's group of spawn points. A camp that has no group yet gets a free one.</summary>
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

    /// <summary>Returns a random spawn point that was not used lately and has no player near it, if there is one.</summary>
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

    /// <summary>Returns the best spawn point for a revival: 30 to 40 units from where the character died, with few players near it.</summary>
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

    /// <summary>
    /// Shuffles the spawn points. Each swap exchanges a random point with the same fixed one, which mixes them badly. Keep it: all clients must get the same
    /// order.
    /// </summary>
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

    /// <summary>Gives the camp a random free group of spawn points. Returns the index of the group's first point; null when no group is free.</summary>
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

    /// <summary>Returns the index of the first spawn point in the camp's group; 0 for a camp without a group.</summary>
    static int GroupOf(MapDataHolder map, int camp)
    {
        for (int group = 0; group < map.HeroSpwanGroup.Count; group++)
        {
            if (map.CampSpwanData[group].groupToCamp == camp) return map.HeroSpwanGroup[group];
        }
        return 0;
    }
}
