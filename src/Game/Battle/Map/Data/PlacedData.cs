namespace DravGame.MapData;

/// <summary>What all records of placed objects begin with.</summary>
public abstract class PlacedData
{
    /// <summary>Binds the record to the object of the scene.</summary>
    public uint id;

    /// <summary>Below its parent: position, angles in degrees, scale.</summary>
    public MapInt3 lp, lr, ls;

    internal void Take(Placement from) => (lp, lr, ls) = (new(from.LocalPosition), new(from.LocalAngles), new(from.LocalScale));

    internal void Place(Placement at) => Place(at, lp, lr, ls);

    internal static void Place(Placement at, MapInt3 position, MapInt3 angles, MapInt3 scale)
    {
        at.LocalPosition = position.vec3;
        at.LocalAngles = angles.vec3;
        at.LocalScale = scale.vec3;
    }
}
