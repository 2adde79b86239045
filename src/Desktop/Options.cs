using System;
using System.Globalization;
using System.IO;
using System.Linq;

namespace Desktop;

/// <summary>The options that were given on the command line of the program.</summary>
sealed record Options
{
    /// <summary>All command-line options: the option with its argument, and its explanation for the help text.</summary>
    static readonly (string Form, string Meaning)[] known =
    [
        ("--hero ID", "starts a match with this hero at once (default: 1)"),
        ("--map ID", "starts a match on this map at once (default: 15, the training range)"),
        ("--scene NAME", "shows a file from content/scenes instead of a match"),
        ("--panel NAME", "shows a single panel of a match, and everything that can happen to it"),
        ("--at X,Z,ANGLE", "point to look at in a scene without a camera, and the direction of view in degrees"),
        ("--size WIDTHxHEIGHT", "size of the window in pixels (default: most of the screen; 1280x720 with --frames or --picture)"),
        ("--picture FILE", "saves the last frame as a PNG file and quits, after 60 frames unless you give --frames"),
        ("--each N", "with --picture: also saves every Nth frame, with its number in the file name"),
        ("--frames N", "quits after N frames, drawn as fast as possible"),
        ("--tools", "adds panels for developers: F8 highlights, F9 menu, F10 players, F12 values of the hero"),
        ("--listen", "answers commands on the standard input: text, place PATH, picture FILE, run CODE"),
        ("--help", "shows this help, with all heroes and maps"),
    ];

    /// <summary>Help text with a line for each option.</summary>
    public static string Explained => string.Join('\n', known.Select(static option => $"  {option.Form,-20} {option.Meaning}"));

    /// <summary>Id of the hero that is played.</summary>
    public int Hero { get; private set; } = 1;

    /// <summary>Id of the match's map.</summary>
    public int Map { get; private set; } = 15;

    /// <summary>True to open a match at once; otherwise the client starts with its first screen, as it does for players.</summary>
    public bool IsMatch { get; private set; }

    /// <summary>Name of a scene that is shown by itself instead of a match; null for none.</summary>
    public string? Scene { get; private set; }

    /// <summary>Name of the only panel that the HUD shows; null for all panels.</summary>
    public string? Panel { get; private set; }

    /// <summary>Point on the ground that is looked at in a scene without a camera: x, z and the direction of view in degrees.</summary>
    public Vec3 At { get; private set; }

    /// <summary>Number of frames after which the program ends; 0 goes on until the window is closed.</summary>
    public int Frames { get; private set; }

    /// <summary>File to which the last frame is written; null for none.</summary>
    public string? Picture { get; private set; }

    /// <summary>Number of frames from one saved picture to the next; 0 saves none. The name of each file contains the number of its frame.</summary>
    public int Each { get; private set; }

    /// <summary>What is wrong with the command line: its first unknown option, or how to use the one whose argument is missing or wrong.</summary>
    public string Fault { get; private set; } = "";

    public bool AsksForHelp { get; private set; }

    /// <summary>Whether to show the developers' panels.</summary>
    public bool HasTools { get; private set; }

    /// <summary>Whether to answer the questions that other programs ask on the standard input.</summary>
    public bool Listens { get; private set; }

    /// <summary>Whether the command line names the size of the window, which may then be larger than the screen.</summary>
    public bool HasSize { get; private set; }

    public int Width { get; private set; } = 1280;
    public int Height { get; private set; } = 720;

    public static bool TryRead(string[] arguments, out Options options)
    {
        options = new Options();
        for (int i = 0; i < arguments.Length; i++)
        {
            if (arguments[i] == "--listen") options.Listens = true;
            else if (arguments[i] == "--tools") options.HasTools = true;
            else if (arguments[i] == "--help") options.AsksForHelp = true;
            else if (Array.Find(known, option => option.Form.Split(' ')[0] == arguments[i]) is { Form: { } form, Meaning: var meaning })
            {
                if (i + 1 < arguments.Length && arguments[i + 1] != "" && options.Take(arguments[i], arguments[++i])) continue;
                options.Fault = $"usage: ./play {form}   {meaning}";
                return false;
            }
            else
            {
                options.Fault = $"Unknown option: {arguments[i]}. ./play --help lists all options.";
                return false;
            }
        }
        if (options is { Picture: not null, Frames: 0 }) options.Frames = 60;
        return true;
    }

    bool Take(string name, string value)
    {
        IsMatch |= name is "--hero" or "--map" or "--panel";
        switch (name)
        {
            case "--hero":
                Hero = Number(value);
                return Hero > 0;
            case "--map":
                Map = Number(value);
                return Map > 0;
            case "--scene":
                Scene = value;
                return true;
            case "--panel":
                Panel = value;
                return true;
            case "--at":
                float[] place = Array.ConvertAll(value.Split(','), Decimal);
                if (place.Length == 3) At = new Vec3(place[0], place[1], place[2]);
                return place.Length == 3 && Array.TrueForAll(place, float.IsFinite);
            case "--frames":
                Frames = Number(value);
                return Frames > 0;
            case "--picture":
                Picture = Path.GetFullPath(value);
                return true;
            case "--each":
                Each = Number(value);
                return Each > 0;
            case "--size":
                string[] sides = value.Split('x');
                (HasSize, Width, Height) = (true, Number(sides[0]), Number(sides[^1]));
                return sides.Length == 2 && Width > 0 && Height > 0;
            default:
                return false;
        }
    }

    static float Decimal(string text) => float.TryParse(text, CultureInfo.InvariantCulture, out float number) ? number : float.NaN;

    static int Number(string text) =>
        int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out int number) && number < 100_000_000 ? number : 0;
}
