using System;
using Engine.Running;
using Engine.Ui;

namespace DravGame.UI;

/// <summary>Sets how far a pointer must move before a press becomes a drag: more pixels on dense screens, because fingers tremble.</summary>
public sealed class UIDragCorrector : SceneComponent
{
    /// <summary>Pixels that a pointer must move before a press becomes a drag, at the density <see cref="basePPI"/>; also the least on any screen.</summary>
    public int baseTH = 6;
    /// <summary>Density for which <see cref="baseTH"/> is given, in pixels per inch.</summary>
    public int basePPI = 210;

    public override void OnFirstFrame() =>
        Pointers.DragThreshold = Math.Max(baseTH, (int)(baseTH * Loop.BackEnd.Facts.DotsPerInch / basePPI));
}
