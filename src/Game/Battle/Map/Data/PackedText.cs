using System;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace DravGame.MapData;

/// <summary>
/// JSON format of the floor's packed cells: two hexadecimal digits for each 16-bit number, since only its low byte is used. A digit holds two cells: 0 means
/// two free ones, 5 two unusable ones.
/// </summary>
sealed class PackedText : JsonConverter<ushort[]>
{
    public override ushort[] Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        try
        {
            return Array.ConvertAll(Convert.FromHexString(reader.GetString() ?? ""), unit => (ushort)unit);
        }
        catch (FormatException failure)
        {
            throw new JsonException(failure.Message, failure);
        }
    }

    public override void Write(Utf8JsonWriter writer, ushort[] units, JsonSerializerOptions options) =>
        writer.WriteStringValue(Convert.ToHexString(Array.ConvertAll(units, unit => (byte)unit)));
}
