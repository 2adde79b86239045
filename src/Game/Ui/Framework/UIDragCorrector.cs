using System;
using Engine.Running;
using Engine.Ui;

namespace DravGame.UI;

/// <summary>Sets how far a pointer must move before a press becomes a drag: more pixels on dense screens, because fingers tremble.</summary>
public sealed class UIDragCorrector : SceneComponent
{
    /// <summary>Pixels that a pointer must move before a press becomes a drag, on screens up to the reference density.</summary>
    public int baseTH = 6;
    /// <summary>Reference density of a screen, in pixels per inch. On denser screens a pointer must move more pixels before a press becomes a drag.</summary>
    public int basePPI = 210;

    public override void OnFirstFrame() =>
        Pointers.DragThreshold = Math.Max(baseTH, (int)(baseTH * Loop.BackEnd.Facts.DotsPerInch / basePPI));
}
