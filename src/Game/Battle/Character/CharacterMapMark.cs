namespace DravGame;

/// <summary>The place on the map that a player shows to the team.</summary>
public sealed class CharacterMapMark
{
    public enum MarkState { Disable, Enable }

    const int StateSize = 4, PlaceSize = 12;

    public Colour color = new(1, 1, 1);
    public Vec3 Pos;
    public MarkState curState = MarkState.Disable;

    /// <summary>The arrow that the small map drew for it; -1 for none.</summary>
    public int ArrowID = -1;

    public bool isActive() => curState == MarkState.Enable;

    /// <summary>Another player sent this. What is cut short, or names no place, changes nothing.</summary>
    public void Deserialize(byte[] data)
    {
        using RecyclableStreamReader reader = RecyclableStreamReader.Create(data);
        if (reader.LeftSize < StateSize) return;
        var state = (MarkState)reader.ReadInt32();
        if (state == MarkState.Enable)
        {
            if (reader.LeftSize < PlaceSize) return;
            var place = new Vec3(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle());
            if (!float.IsFinite(place.X) || !float.IsFinite(place.Y) || !float.IsFinite(place.Z)) return;
            Pos = place;
        }
        curState = state;
    }

    /// <summary>Takes the next colour of the map. Who marks when all are gone stays white.</summary>
    public void RoundColor()
    {
        if (MapDataHolder.Instance.Live()?.MapMarkColors is not { Count: > 0 } colours) return;
        color = colours[0];
        colours.RemoveAt(0);
    }
}
