using System;
using Engine.Ui;

namespace DravGame;

/// <summary>Shows how far an area is occupied, and by which side. Moves smoothly between the values of two logic ticks.</summary>
public sealed class OccupyGizmo : SceneComponent
{
    public Image ImgNeutral = null!, ImgOur = null!, ImgTheir = null!;

    /// <summary>Seconds between two logic ticks.</summary>
    public float EngineDt = 1 / 15f;

    /// <summary>Shown progress of the area's occupation, from -1 (all theirs) to 1 (all ours).</summary>
    float curProgPct;

    /// <summary>Progress of the area's occupation to which the shown one moves, from -1 (all theirs) to 1 (all ours).</summary>
    float tarProgPct;

    float smoothSpeed;

    /// <param name="fraction">Occupied share of the area, from 0 to 1.</param>
    public void SetProgressPctSmoothly(bool ours, float fraction)
    {
        tarProgPct = ours ? fraction : -fraction;
        smoothSpeed = (tarProgPct - curProgPct) / EngineDt;
    }

    public void Show()
    {
        Object.Active = true;
        Fill(0);
    }

    public void Hide() => Object.Active = false;

    /// <summary>Moves the shown progress toward its target, but never past it, however long the frame.</summary>
    public override void OnFrame()
    {
        float next = curProgPct + smoothSpeed * Clock.FrameTime;
        Fill(smoothSpeed > 0 ? Math.Min(next, tarProgPct) : smoothSpeed < 0 ? Math.Max(next, tarProgPct) : next);
    }

    void Fill(float share)
    {
        curProgPct = share;
        ImgOur.FillAmount = Math.Clamp(share, 0, 1);
        ImgTheir.FillAmount = Math.Clamp(-share, 0, 1);
        ImgNeutral.FillAmount = 1 - Math.Min(1, MathF.Abs(share));
    }
}
