using System;
using System.Collections.Generic;

namespace DravGame;

/// <summary>By logic cells: the map divided 25 times each way.</summary>
public sealed partial class GameLogicCharacterSpawner
{
    public static int _mapGranulariy = 25;

    /// <summary>An enemy makes the cells of a square around it unsafe; this is half its width.</summary>
    static readonly VFixedPoint reviveSafeDistance = VFixedPoint.Create(15);

    readonly List<int> characterSpawnEmptyPosList = [];
    readonly List<OccupyInfo> mapReviveOccupyList = [];

    /// <summary>How many enemies are near a cell.</summary>
    struct OccupyInfo
    {
        public int Index, Value;
    }

    /// <summary>Among the cells with the fewest enemies the one nearest to where the character fell.</summary>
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
        // Equal ones by their number, so that all clients sort alike.
        mapReviveOccupyList.Sort((a, b) => (a.Value, Distance(a.Index), a.Index).CompareTo((b.Value, Distance(b.Index), b.Index)));
        foreach (OccupyInfo cell in mapReviveOccupyList)
        {
            VInt3 position = GetMapPosition(cell.Index);
            if (position != BlockSmarter.InvalidPt) return position;
        }
        return character.Position;
    }

    /// <summary>Spreads over the map: a cell and its neighbours are used once, until all have been.</summary>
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

    /// <summary>The cell itself and the up to eight around it.</summary>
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

    /// <summary>The part of the span that holds the value, or the nearest one; -1 when there is no span.</summary>
    public int GetGranularityIndex(VFixedPoint value, VFixedPoint min, VFixedPoint max, int granularity)
    {
        if (min >= max) return -1;
        if (value < min) return 0;
        if (value > max) return granularity - 1;
        return Math.Min((int)((value - min) / ((max - min) / granularity)).ToFloat, granularity - 1);
    }

    /// <summary>On free ground in the cell, or the floor's invalid point.</summary>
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
