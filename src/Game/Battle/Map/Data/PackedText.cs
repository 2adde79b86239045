using System;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace DravGame.MapData;

/// <summary>
/// Two hexadecimal digits a unit, as only the low byte is in use. A digit shows two cells: 0 is free ground, 5 is
/// none.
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
