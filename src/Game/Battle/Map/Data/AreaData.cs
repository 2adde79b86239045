namespace DravGame.MapData;

/// <summary>An area that a map keeps. Of the settings only those of its kind mean something.</summary>
public sealed class AreaData : PlacedData
{
    /// <summary>Whose settings count; <see cref="AreaType.GentlemanSquare"/> for all kinds without any.</summary>
    public AreaType areaType = AreaType.GentlemanSquare;

    public MapData_TimeTrigDoorArea trig = new();
    public MapData_GrassArea grass = new();
    public MapData_JumpBoardArea jump = new();
    public MapData_HealArea heal = new();
    public MapData_AffectBuffArea buff = new();
}

public sealed class MapData_TimeTrigDoorArea
{
    /// <summary>Seconds: cool-down, delay, open.</summary>
    public float cd, at, ot;

    /// <summary>Match times at which it opens.</summary>
    public int[] keys = [];
}

public sealed class MapData_GrassArea
{
    /// <summary>The group.</summary>
    public int gid;
}

public sealed class MapData_JumpBoardArea
{
    /// <summary>The jump's velocity.</summary>
    public Vector3 v;

    /// <summary>Seconds: charging, and waiting for others before the jump.</summary>
    public float ct, dat;

    public MapColor color;
}

public struct Vector3(Vec3 value)
{
    public float x = value.X, y = value.Y, z = value.Z;

    public readonly Vec3 vec3 => new(x, y, z);
}

public sealed class MapData_HealArea
{
    public int Camp;
    public float HPR;

    /// <summary>For the area's own camp, and for the others.</summary>
    public int buffID, atkID;
}

public sealed class MapData_AffectBuffArea
{
    public int bid;
}
