using System.Collections.Generic;
using Engine.Physics;

namespace DravGame;

/// <summary>The floor grid: one cell for each unit of the map's range. Its heights are those of the scene.</summary>
public sealed partial class MapDataHolder
{
    /// <summary>Higher than anything that stands on a map.</summary>
    const float Above = 50;

    /// <summary>Rows along z, in each the cells along x.</summary>
    public List<BlockList> FloorBlockArray { get; set; } = [];

    /// <summary>By now every collider of the scene is in its place.</summary>
    public override void OnFirstFrame()
    {
        foreach (BlockList row in FloorBlockArray)
        {
            for (int i = 0; i < row.Count; i++)
            {
                FloorBlock cell = row[i];
                var middle = new Vec3(MapRange.X + cell.ArrayPt.Column + 0.5f, Above, MapRange.Y + cell.ArrayPt.Row + 0.5f);
                if (Rays.Nearest(middle, -Vec3.Up, 2 * Above, LayerManager.Mask.AllBlockPhysics, out RayHit ground))
                    cell.YCoordinate = ground.Point.Y;
            }
        }
    }

    void LayFloor()
    {
        for (int row = 0; row < (int)MapRange.Height; row++)
        {
            var cells = new BlockList((int)MapRange.Width);
            for (int column = 0; column < (int)MapRange.Width; column++) cells.Add(new FloorBlock(null, new ArrayPt(row, column), 0));
            FloorBlockArray.Add(cells);
        }
    }

    void CheckFloor()
    {
        int rows = FloorBlockArray.Count;
        if (rows == 0 || rows != (int)MapRange.Height || FloorBlockArray[0].Count != (int)MapRange.Width) MDebug.LogError("地图格子数据不匹配！");
    }
}
