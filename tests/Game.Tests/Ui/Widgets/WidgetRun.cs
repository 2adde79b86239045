using System;
using System.Collections.Generic;
using System.Linq;
using DravGame.Framework;
using Engine.Basics;
using Engine.Running;
using Engine.Scenes;
using Engine.Scripting;
using Engine.Ui;
using Kessbar;

namespace Game.Tests.Ui.Widgets;

/// <summary>An empty canvas of 1334 × 750 pixels. Calls of script functions are kept instead of being made.</summary>
public abstract class WidgetRun : IDisposable, IScriptHost
{
    protected readonly Headless run;
    protected readonly RectPlacement canvas = new();

    /// <summary>Each as "Module.Function(argument, argument)".</summary>
    protected readonly List<string> calls = [];

    protected WidgetRun()
    {
        StaticState.Reset();
        run = Headless.Start();
        Util.Host = this;
        new SceneObject("Canvas", canvas).Add<Canvas>();
    }

    public void Dispose()
    {
        StaticState.Reset();
        run.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>An image at that place, from the middle of the canvas.</summary>
    protected static RectPlacement Box(Placement parent, string name, float x, float y, float width = 100, float height = 100)
    {
        var rect = new RectPlacement();
        new SceneObject(name, rect).Add<Image>();
        rect.SetParent(parent, keepWorld: false);
        (rect.AnchoredPosition, rect.SizeDelta) = (new Vec2(x, y), new Vec2(width, height));
        return rect;
    }

    /// <summary>Presses the middle of the canvas for so long.</summary>
    protected void Hold(float seconds)
    {
        run.Press(667, 375);
        run.Frames((int)MathF.Round(seconds / 0.05f));
        run.Release();
    }

    object?[]? IScriptHost.Call(string function, object?[] arguments, bool reportMiss)
    {
        calls.Add($"{function}({string.Join(", ", arguments.Select(static a => a is SceneObject thing ? thing.Name : a is Placement at ? at.Name : a))})");
        return null;
    }

    void IScriptHost.Start() { }
    object?[]? IScriptHost.Run(string file) => null;
    void IScriptHost.Collect() { }
    void IScriptHost.Close() { }
}
