using System;
using System.Collections.Concurrent;
using System.Globalization;
using System.Threading;
using Engine.Running;
using Engine.Ui;
using Engine.Visuals;
using Kessbar;

namespace Desktop;

/// <summary>
/// Answers programs that control the game from outside. Each line on the standard input is a question; after its answer comes a line
/// with a dot. The end of the input closes the window.
/// <code>
/// text              what the last frame showed
/// place Screen/Bag  where that object is seen, in pixels from the upper left, as a mouse counts them
/// picture bag.png   writes a picture of the window
/// run return 1 + 1  runs a line of script and answers with its result
/// </code>
/// </summary>
sealed class Questions
{
    readonly ConcurrentQueue<string?> asked = new();
    readonly Window window;

    public Questions(Window window)
    {
        this.window = window;
        new Thread(Listen) { IsBackground = true }.Start();
    }

    /// <summary>
    /// Answers the questions that other programs have written to the standard input since the last call. Returns false once the standard input has ended.
    /// </summary>
    public bool Answer()
    {
        while (asked.TryDequeue(out string? question))
        {
            if (question is null) return false;
            int blank = question.IndexOf(' ');
            string about = blank < 0 ? "" : question[(blank + 1)..];
            Console.Out.WriteLine(Answer(blank < 0 ? question : question[..blank], about));
            Console.Out.WriteLine(".");
        }
        return true;
    }

    string Answer(string question, string about) => question switch
    {
        "text" => Loop.Picture.ToText(),
        "place" => World.Find(about) is { } thing ? Place(Canvas.PixelsOf(thing)) : $"there is no active object at {about}",
        "picture" => window.Save(about) ? "written" : "not written",
        "run" => string.Join(", ", Util.CallMethod("Try", [about]) ?? ["failed"]),
        _ => "Unknown command. There are: text, place PATH, picture FILE, run CODE",
    };

    static string Place(Vec2 pixels) =>
        string.Create(CultureInfo.InvariantCulture, $"{MathF.Round(pixels.X)} {MathF.Round(Screen.Height - pixels.Y)}");

    void Listen()
    {
        while (Console.In.ReadLine() is { } line) asked.Enqueue(line);
        asked.Enqueue(null);
    }
}
