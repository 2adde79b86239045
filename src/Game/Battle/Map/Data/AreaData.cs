namespace DravGame.MapData;

/// <summary>An area as a map's record keeps it. Only the settings for the area's type are used.</summary>
public sealed class AreaData : PlacedData
{
    /// <summary>
    /// Type of the area, which tells which settings are used. All types without settings are stored as <see cref="AreaType.GentlemanSquare"/>.
    /// </summary>
    public AreaType areaType = AreaType.GentlemanSquare;

    public MapData_TimeTrigDoorArea trig = new();
    public MapData_GrassArea grass = new();
    public MapData_JumpBoardArea jump = new();
    public MapData_HealArea heal = new();
    public MapData_AffectBuffArea buff = new();
}

public sealed class MapData_TimeTrigDoorArea
{
    /// <summary>Seconds from closing the door until it can open again.</summary>
    public float cd;

    /// <summary>Seconds from the trigger to the opening of the door.</summary>
    public float at;

    /// <summary>Seconds for which the door stays open.</summary>
    public float ot;

    /// <summary>Match times at which the door opens, in seconds.</summary>
    public int[] keys = [];
}

public sealed class MapData_GrassArea
{
    /// <summary>ID of the group to which the high grass belongs.</summary>
    public int gid;
}

public sealed class MapData_JumpBoardArea
{
    /// <summary>Velocity with which the jump board throws characters, in units of the world per second.</summary>
    public Vector3 v;

    /// <summary>Seconds from one throw until the jump board is ready for the next.</summary>
    public float ct;

    /// <summary>Seconds from the first character's arrival on the jump board to the throw.</summary>
    public float dat;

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

    /// <summary>ID of the buff that the healing area gives its own camp.</summary>
    public int buffID;

    /// <summary>ID of the buff that the healing area gives all other camps.</summary>
    public int atkID;
}

public sealed class MapData_AffectBuffArea
{
    public int bid;
}
