using System.Collections.Generic;
using DravGame.Framework;
using Engine.Ui;

namespace DravGame;

/// <summary>Shows the latest log lines over the game, until it is touched.</summary>
public sealed class LogViewer : SingletonBehaviour<LogViewer>
{
    const int Kept = 30;

    static LogViewer() => StaticState.OnReset(static () => IsAskedFor = false);

    readonly Queue<string> lines = new();
    Text? text;

    /// <summary>Whether the log viewer is to open on its next frame. Any thread may set this.</summary>
    public static bool IsAskedFor { get; set; }

    public override void OnCreated()
    {
        base.OnCreated();
        Log.Written += Keep;
    }

    public override void OnDestroyed()
    {
        base.OnDestroyed();
        Log.Written -= Keep;
    }

    public override void OnFrame()
    {
        if (!IsAskedFor) return;
        IsAskedFor = false;
        text ??= Build();
        lock (lines) text.Content = string.Join('\n', lines);
        text.Placement.Parent!.Object.Active = true;
    }

    void Keep(string line, string stack, LogKind kind)
    {
        lock (lines)
        {
            lines.Enqueue(line);
            if (lines.Count > Kept) lines.Dequeue();
        }
    }

    Text Build()
    {
        var panel = new SceneObject("Log", new RectPlacement());
        panel.Placement.SetParent(Placement);
        panel.Add<Canvas>().Order = 30000;
        panel.Add<Image>().Colour = Colour.Black.WithAlpha(0.8f);
        panel.Add<Button>().OnClick.Add(() => panel.Active = false);

        var page = new RectPlacement();
        var content = new SceneObject("Lines", page).Add<Text>();
        page.SetParent(panel.Placement, false);
        page.Fill(20, 20, 20, 20);
        content.FontSize = 18;
        content.Align = Vec2.Zero;
        content.TakesHits = false;
        return content;
    }
}
