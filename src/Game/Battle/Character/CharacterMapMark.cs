namespace DravGame;

/// <summary>A place on the map that a player has marked for the team.</summary>
public sealed class CharacterMapMark
{
    public enum MarkState { Disable, Enable }

    const int StateSize = 4, PlaceSize = 12;

    public Colour color = new(1, 1, 1);
    public Vec3 Pos;
    public MarkState curState = MarkState.Disable;

    /// <summary>Number of the mark's arrow on the small map; -1 for none.</summary>
    public int ArrowID = -1;

    public bool isActive() => curState == MarkState.Enable;

    /// <summary>Reads a mark that another player has sent. Truncated data, or a position that is not finite, changes nothing.</summary>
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

    /// <summary>Gives the mark the next colour that no other mark has. The mark stays white when all colours are taken.</summary>
    public void RoundColor()
    {
        if (MapDataHolder.Instance.Live()?.MapMarkColors is not { Count: > 0 } colours) return;
        color = colours[0];
        colours.RemoveAt(0);
    }
}
