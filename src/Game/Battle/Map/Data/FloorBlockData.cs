using System.Text.Json.Serialization;

namespace DravGame.MapData;

/// <summary>The states of all cells of the floor grid, row by row, two bits each.</summary>
public sealed class FloorBlockData
{
    public int packedDataCount;
    [JsonConverter(typeof(PackedText))] public ushort[] packedData = [];

    /// <summary>Tells whether the scene has changed since the cells were measured: see <see cref="FloorSurvey.Fingerprint"/>.</summary>
    public string fingerprint = "";
}
