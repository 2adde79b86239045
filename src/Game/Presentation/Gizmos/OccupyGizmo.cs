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
    float _curProgPct;

    float _smoothSpeed;

    /// <param name="fraction">From 0 to 1.</param>
    public void SetProgressPctSmoothly(bool ours, float fraction) => _smoothSpeed = ((ours ? fraction : -fraction) - _curProgPct) / EngineDt;

    public void Show()
    {
        Object.Active = true;
        Fill(0);
    }

    public void Hide() => Object.Active = false;

    public override void OnFrame() => Fill(_curProgPct + _smoothSpeed * Clock.FrameTime);

    void Fill(float share)
    {
        _curProgPct = share;
        ImgOur.FillAmount = Math.Clamp(share, 0, 1);
        ImgTheir.FillAmount = Math.Clamp(-share, 0, 1);
        ImgNeutral.FillAmount = 1 - Math.Min(1, MathF.Abs(share));
    }
}
