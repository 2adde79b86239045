using System.Collections.Generic;
using Engine.Physics;

namespace DravGame;

// The floor grid: one cell for each unit of the map's range. Its heights are those of the scene.
public sealed partial class MapDataHolder
{
    /// <summary>Greatest height above the world's origin, and depth below it, at which a map has ground, in units of the world.</summary>
    const float Beyond = 50;

    /// <summary>Thickness of the walls around the map, in units of the world.</summary>
    const float Thickness = 4;

    readonly RayHit[] below = new RayHit[16];

    /// <summary>Cells of the floor: rows along z, each with its cells along x.</summary>
    public List<BlockList> FloorBlockArray { get; set; } = [];

    /// <summary>The <see cref="MapData.FloorSurvey.Fingerprint"/> of the scene when the floor in the map's record was measured; null without a floor.</summary>
    internal string? FloorFingerprint { get; set; }

    /// <summary>Measures the height of the ground for all cells. This waits for the first frame, when every collider of the scene is in its place.</summary>
    public override void OnFirstFrame()
    {
        foreach (BlockList row in FloorBlockArray)
        {
            for (int i = 0; i < row.Count; i++)
            {
                ArrayPt cell = row[i].ArrayPt;
                row[i].YCoordinate = GroundHeight(MapRange.X + cell.Column + 0.5f, MapRange.Y + cell.Row + 0.5f);
            }
        }
    }

    /// <summary>True for colliders on which characters stand. Child objects of an area, such as doors and platforms, come and go and do not count.</summary>
    internal static bool IsGround(Collider shape) =>
        (1 << shape.Object.Layer & LayerManager.Mask.AllBlockBlink) != 0 && shape.Object.Above<BaseArea>() is null;

    /// <summary>Returns the height of the ground at a place; 0 for none.</summary>
    internal float GroundHeight(float x, float z)
    {
        int hits = Rays.All(new Vec3(x, Beyond, z), -Vec3.Up, 2 * Beyond, LayerManager.Mask.AllBlockBlink, below);
        float? highest = null;
        for (int i = 0; i < hits; i++)
        {
            if (!(below[i].Point.Y <= highest) && IsGround(below[i].Collider)) highest = below[i].Point.Y;
        }
        return highest ?? 0;
    }

    /// <summary>Puts walls around the map, so that no character can be thrown out of it, however high.</summary>
    void CloseBorders()
    {
        if (MapRange.Width <= 0) return;
        var border = new SceneObject("Border") { Layer = LayerManager.ID.OnlyBlockMove };
        border.Placement.SetParent(Placement);
        float x = MapRange.X + MapRange.Width / 2, z = MapRange.Y + MapRange.Height / 2;
        float width = MapRange.Width + 2 * Thickness, height = MapRange.Height + 2 * Thickness;
        Add(MapRange.X - Thickness / 2, z, Thickness, height);
        Add(MapRange.MaxX + Thickness / 2, z, Thickness, height);
        Add(x, MapRange.Y - Thickness / 2, width, Thickness);
        Add(x, MapRange.MaxY + Thickness / 2, width, Thickness);

        void Add(float alongX, float alongZ, float sizeX, float sizeZ)
        {
            var wall = border.Add<BoxCollider>();
            (wall.Centre, wall.Size) = (new Vec3(alongX, 0, alongZ), new Vec3(sizeX, Beyond, sizeZ));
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
