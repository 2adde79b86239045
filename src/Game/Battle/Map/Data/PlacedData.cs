namespace DravGame.MapData;

/// <summary>Base class of the records of placed objects.</summary>
public abstract class PlacedData
{
    /// <summary>ID of the scene's object to which the record belongs.</summary>
    public uint id;

    /// <summary>Position of the placed object relative to its parent.</summary>
    public MapInt3 lp;

    /// <summary>Angles of the placed object relative to its parent, in degrees.</summary>
    public MapInt3 lr;

    /// <summary>Scale of the placed object relative to its parent.</summary>
    public MapInt3 ls;

    internal void Take(Placement from) => (lp, lr, ls) = (new(from.LocalPosition), new(from.LocalAngles), new(from.LocalScale));

    internal void Place(Placement at) => Place(at, lp, lr, ls);

    internal static void Place(Placement at, MapInt3 position, MapInt3 angles, MapInt3 scale)
    {
        at.LocalPosition = position.vec3;
        at.LocalAngles = angles.vec3;
        at.LocalScale = scale.vec3;
    }
}
