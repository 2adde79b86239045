using System;
using Engine.Ui;

namespace DravGame;

/// <summary>How far an area is taken, and by whom. It glides to what each logic tick says.</summary>
public sealed class OccupyGizmo : SceneComponent
{
    public Image ImgNeutral = null!, ImgOur = null!, ImgTheir = null!;

    /// <summary>Seconds of a logic tick.</summary>
    public float EngineDt = 1 / 15f;

    /// <summary>Above zero ours, below theirs.</summary>
    float curProgPct, tarProgPct;

    float smoothSpeed;

    /// <param name="fraction">From 0 to 1.</param>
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

    /// <summary>A long frame takes it no farther than it should come.</summary>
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
