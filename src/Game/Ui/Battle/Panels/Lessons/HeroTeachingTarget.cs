using Engine.Motion;
using Engine.Ui;

namespace DravGame;

/// <summary>What is to be done in a hero's lesson, at the side of the screen. It slides in and out.</summary>
public sealed class HeroTeachingTarget : SceneComponent
{
    public SceneObject TargetRoot = null!;

    /// <summary>Takes it away while it is in; brings it back.</summary>
    public Button? BgHideBtn, HideBtn;

    public Ease _ease = Ease.Out;

    /// <summary>How far it slides.</summary>
    public float Distance = 100;

    /// <summary>Seconds.</summary>
    public float Duration = 1;

    /// <summary>Turned over with each slide.</summary>
    public Image? Arrow;

    /// <summary>It is in, or on its way there.</summary>
    public bool isShow = true;

    Tween? slide;

    public override void OnCreated()
    {
        BgHideBtn?.OnClick.Add(OnHideTarget);
        HideBtn?.OnClick.Add(OnShowTarget);
    }

    public void OnHideTarget()
    {
        if (isShow) Slide(false);
    }

    public void OnShowTarget()
    {
        if (!isShow) Slide(true);
    }

    void Slide(bool isIn)
    {
        isShow = isIn;
        if (BgHideBtn.Live() is { } key) key.Object.Active = isIn;
        if (Arrow.Live() is { } arrow) arrow.Placement.LocalScale = -arrow.Placement.LocalScale;
        Placement moved = TargetRoot.Placement;
        float goal = Placement.LocalPosition.X + (isIn ? -Distance : Distance);
        slide?.Stop();
        slide = Tween.Start(this, moved.LocalPosition.X, goal, Duration, _ease, x => moved.LocalPosition = moved.LocalPosition with { X = x });
    }
}
