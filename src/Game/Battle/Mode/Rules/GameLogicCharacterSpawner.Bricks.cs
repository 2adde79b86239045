using System;
using System.Collections.Generic;

namespace DravGame;

// Chooses spawn positions by cells of the map, which is divided into 25 columns and 25 rows.
public sealed partial class GameLogicCharacterSpawner
{
    public static int _mapGranulariy = 25;

    /// <summary>Half the width in units of the square around an enemy in which cells count as unsafe.</summary>
    static readonly VFixedPoint reviveSafeDistance = VFixedPoint.Create(15);

    readonly List<int> characterSpawnEmptyPosList = [];
    readonly List<OccupyInfo> mapReviveOccupyList = [];

    /// <summary>A cell of the map and the number of enemies near it.</summary>
    struct OccupyInfo
    {
        public int Index, Value;
    }

    /// <summary>Returns a position in the map cell with the fewest enemies. Of equal cells, takes the one nearest to where the character died.</summary>
    public VInt3 GetPosByBricksAndStrategy(Character character)
    {
        mapReviveOccupyList.Clear();
        for (int cell = 0; cell < _mapGranulariy * _mapGranulariy; cell++) mapReviveOccupyList.Add(new OccupyInfo { Index = cell });
        foreach (Character other in engine.GetCharacters(CharacterType.All))
        {
            if (other.Camp >= 1 && other.Camp != character.Camp) Frighten(other.Position);
        }
        var (line, raw) = CellOf(character.Position);
        int Distance(int cell) => Square(cell % _mapGranulariy - line) + Square(cell / _mapGranulariy - raw);
        // Map cells that are equally good are sorted by their number, so that all clients sort alike.
        mapReviveOccupyList.Sort((a, b) => (a.Value, Distance(a.Index), a.Index).CompareTo((b.Value, Distance(b.Index), b.Index)));
        foreach (OccupyInfo cell in mapReviveOccupyList)
        {
            VInt3 position = GetMapPosition(cell.Index);
            if (position != BlockSmarter.InvalidPt) return position;
        }
        return character.Position;
    }

    /// <summary>Returns a random position in an unused cell of the map. The cell and its neighbours then count as used until no unused cell is left.</summary>
    public VInt3 GetPosByBricks()
    {
        for (int tries = 0; tries <= _mapGranulariy * _mapGranulariy; tries++)
        {
            if (characterSpawnEmptyPosList.Count == 0)
            {
                for (int i = 0; i < _mapGranulariy * _mapGranulariy; i++) characterSpawnEmptyPosList.Add(i);
            }
            int cell = characterSpawnEmptyPosList[engine.RandomGenerator.Range(0, characterSpawnEmptyPosList.Count)];
            VInt3 position = GetMapPosition(cell);
            if (position == BlockSmarter.InvalidPt)
            {
                characterSpawnEmptyPosList.Remove(cell);
                continue;
            }
            foreach (int used in GetNeighborIndex(cell)) characterSpawnEmptyPosList.Remove(used);
            return position;
        }
        return BlockSmarter.InvalidPt;
    }

    /// <summary>Returns a cell of the map and the up to eight cells around it.</summary>
    public List<int> GetNeighborIndex(int cell)
    {
        var found = new List<int>();
        if (cell < 0 || cell >= _mapGranulariy * _mapGranulariy) return found;
        foreach (var (right, up) in neighbours)
        {
            int column = cell % _mapGranulariy + right, row = cell / _mapGranulariy + up;
            if (column >= 0 && column < _mapGranulariy && row >= 0 && row < _mapGranulariy) found.Add(row * _mapGranulariy + column);
        }
        return found;
    }

    /// <summary>
    /// Divides the range from <paramref name="min"/> to <paramref name="max"/> into equal parts, and returns the index of the part that contains the value.
    /// Values outside the range belong to the first or last part. Returns -1 for an empty range.
    /// </summary>
    public int GetGranularityIndex(VFixedPoint value, VFixedPoint min, VFixedPoint max, int granularity)
    {
        if (min >= max) return -1;
        if (value < min) return 0;
        if (value > max) return granularity - 1;
        return Math.Min((int)((value - min) / ((max - min) / granularity)).ToFloat, granularity - 1);
    }

    /// <summary>Returns a free position in a cell of the map, or BlockSmarter.InvalidPt when there is none.</summary>
    public VInt3 GetMapPosition(int cell) => BlockSmarter.GetHeroGeneratePos(engine, cell, _mapGranulariy);

    static readonly (int Right, int Up)[] neighbours = [(0, 0), (0, -1), (0, 1), (-1, 0), (1, 0), (-1, -1), (1, -1), (-1, 1), (1, 1)];

    void Frighten(VInt3 enemy)
    {
        var reach = new VInt3(reviveSafeDistance, VFixedPoint.Zero, reviveSafeDistance);
        var (fromColumn, fromRow) = CellOf(enemy - reach);
        var (toColumn, toRow) = CellOf(enemy + reach);
        for (int row = Math.Max(fromRow, 0); row <= toRow; row++)
        {
            for (int column = Math.Max(fromColumn, 0); column <= toColumn; column++)
            {
                int cell = column + row * _mapGranulariy;
                mapReviveOccupyList[cell] = mapReviveOccupyList[cell] with { Value = mapReviveOccupyList[cell].Value + 1 };
            }
        }
    }

    (int Column, int Row) CellOf(VInt3 position)
    {
        Rect range = engine.Scene.GetSceneRange();
        return (GetGranularityIndex(position.x, VFixedPoint.Create(range.X), VFixedPoint.Create(range.MaxX), _mapGranulariy),
            GetGranularityIndex(position.z, VFixedPoint.Create(range.Y), VFixedPoint.Create(range.MaxY), _mapGranulariy));
    }

    static int Square(int value) => value * value;
}
