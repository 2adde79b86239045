using System;
using System.Globalization;
using System.Linq;
using DravGame;

namespace ClientDataBase;

public static class Utility
{
    /// <summary>Converts the texts of table cells to numbers, truth values and vectors.</summary>
    public static class TypeRelate
    {
        /// <summary>
        /// Converts T, TRUE and YES to true, and F, FALSE and NO to false, in any letter case. Anything else, digits too, logs an error and gives false.
        /// </summary>
        public static bool StringToBool(string value)
        {
            if (!IsBool(value)) Log.Error($"Unable to convert value:[{value}]");
            return value.ToUpperInvariant() is "T" or "TRUE" or "YES";
        }

        internal static bool IsBool(string value) => value.ToUpperInvariant() is "T" or "TRUE" or "YES" or "F" or "FALSE" or "NO";

        public static VFixedPoint StringToFixedPoint(string? value) => FixedPoint(value, "StringToFixedPoint");

        /// <summary>Converts a text with numbers that are separated by semicolons.</summary>
        public static VFixedPoint[] StringToFixedPointArray(string str) =>
            [.. str.Split(';').Select(piece => FixedPoint(piece, "StringToFixedPointArray"))];

        public static Vec2 StringToVector2(string value)
        {
            string[] parts = value.Split(',');
            return new Vec2(Float(parts[0]), Float(parts[1]));
        }

        public static Vec3 StringToVector3(string value)
        {
            string[] parts = value.Split(',');
            return new Vec3(Float(parts[0]), Float(parts[1]), Float(parts[2]));
        }

        public static T? StringToCommonType<T>(string? value) =>
            string.IsNullOrEmpty(value) ? default : (T)Convert.ChangeType(value, typeof(T), CultureInfo.InvariantCulture);

        public static string CorrectFieldName(string fieldNameInTable, string separate) =>
            string.Join(separate, fieldNameInTable.Split(' ').Select(piece => piece.Trim()));

        static VFixedPoint FixedPoint(string? value, string operation)
        {
            if (string.IsNullOrEmpty(value)) return VFixedPoint.Zero;
            if (VFixedPoint.TryParse(value, out var result)) return result;
            Log.Error($"{operation} error:{value}");
            throw new Exception($"parse VFixedPoint error,string is {value}");
        }

        static float Float(string piece) => float.Parse(piece, CultureInfo.InvariantCulture);
    }
}
