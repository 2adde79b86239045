using System;
using System.Collections.Generic;
using DravGame.Framework;
using Engine.Basics;
using Engine.Running;
using Engine.Scenes;
using Engine.Ui;
using Kessbar;

namespace Game.Tests.Ui.Widgets;

/// <summary>Base of tests with an empty canvas of 1334 × 750 pixels. Calls of script functions are recorded instead of being made.</summary>
public abstract class WidgetRun : IDisposable
{
    protected readonly Headless run;
    protected readonly RectPlacement canvas = new();

    readonly ScriptCalls scripts = new();

    protected WidgetRun()
    {
        StaticState.Reset();
        run = Headless.Start();
        Util.Host = scripts;
        new SceneObject("Canvas", canvas).Add<Canvas>();
    }

    protected List<string> calls => scripts.Lines;

    public void Dispose()
    {
        StaticState.Reset();
        run.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Creates an image. Its position is measured from the middle of its parent.</summary>
    protected static RectPlacement Box(Placement parent, string name, float x, float y, float width = 100, float height = 100)
    {
        var rect = new RectPlacement();
        new SceneObject(name, rect).Add<Image>();
        rect.SetParent(parent, keepWorld: false);
        (rect.AnchoredPosition, rect.SizeDelta) = (new Vec2(x, y), new Vec2(width, height));
        return rect;
    }

    /// <summary>Presses the middle of the canvas for so many seconds.</summary>
    protected void Hold(float seconds)
    {
        run.Press(667, 375);
        run.Frames((int)MathF.Round(seconds / 0.05f));
        run.Release();
    }
}
