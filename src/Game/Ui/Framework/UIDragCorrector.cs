using System;
using Engine.Running;
using Engine.Ui;

namespace DravGame.UI;

/// <summary>A finger trembles over more pixels where they are smaller: only beyond that a press becomes a drag.</summary>
public sealed class UIDragCorrector : SceneComponent
{
    /// <summary>Pixels at the density below, in pixels an inch.</summary>
    public int baseTH = 6, basePPI = 210;

    public override void OnFirstFrame() =>
        Pointers.DragThreshold = Math.Max(baseTH, (int)(baseTH * Loop.BackEnd.Facts.DotsPerInch / basePPI));
}
