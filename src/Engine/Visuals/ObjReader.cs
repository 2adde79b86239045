using System;
using System.Collections.Generic;
using System.Globalization;

namespace Engine.Visuals;

/// <summary>
/// Reads meshes from ".obj" texts. Colours come with the points ("v x y z r g b") or as a material's name ("usemtl #6F8F72"). These
/// files look along -z, so z is reversed.
/// </summary>
public static class ObjReader
{
    /// <summary>Reads a mesh from an ".obj" text. Returns null, with an error in the log, if the text is invalid.</summary>
    public static Mesh? Read(string name, string text)
    {
        var points = new List<(Vec3 Point, Colour Colour)>();
        var mesh = new MeshBuilder();
        var face = new List<Vec3>();
        Colour colour = Colour.White;
        int number = 0;
        foreach (var range in text.AsSpan().Split('\n'))
        {
            number++;
            string[] words = text[range].Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0) continue;
            try
            {
                if (words[0] == "v")
                    points.Add((new Vec3(Number(words, 1), Number(words, 2), -Number(words, 3)),
                        words.Length > 6 ? new Colour(Number(words, 4), Number(words, 5), Number(words, 6)) : Colour.White));
                else if (words[0] == "usemtl" && words.Length > 1) Colour.TryParse(words[1], out colour);
                else if (words[0] == "f")
                {
                    face.Clear();
                    for (int i = words.Length - 1; i > 0; i--) face.Add(Point(points, words[i]).Point);
                    if (face.Count < 3) throw new FormatException("a face with less than three corners");
                    mesh.Colour = colour * Point(points, words[1]).Colour;
                    mesh.Face(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(face));
                }
            }
            catch (Exception mistake) when (mistake is FormatException or OverflowException or ArgumentOutOfRangeException or IndexOutOfRangeException)
            {
                Log.Error($"Mesh {name}, line {number}: {mistake.Message}");
                return null;
            }
        }
        return mesh.Finish(name);
    }

    /// <summary>Returns the point to which a corner of a face refers. Numbers count from 1, negative ones from the end.</summary>
    static (Vec3 Point, Colour Colour) Point(List<(Vec3, Colour)> points, string corner)
    {
        int slash = corner.IndexOf('/');
        int at = int.Parse(slash < 0 ? corner : corner[..slash], CultureInfo.InvariantCulture);
        return points[at < 0 ? points.Count + at : at - 1];
    }

    static float Number(string[] words, int at) => float.Parse(words[at], CultureInfo.InvariantCulture);
}
