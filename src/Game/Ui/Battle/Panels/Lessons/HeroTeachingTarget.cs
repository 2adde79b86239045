using Engine.Motion;
using Engine.Ui;

namespace DravGame;

/// <summary>Shows the tasks of a hero's lesson at the side of the screen. The list of tasks slides in and out.</summary>
public sealed class HeroTeachingTarget : SceneComponent
{
    public SceneObject TargetRoot = null!;

    /// <summary>Button that lets the list of tasks slide out.</summary>
    public Button? BgHideBtn;
    /// <summary>Button that brings the hidden list of tasks back into view, in spite of its name.</summary>
    public Button? HideBtn;

    public Ease _ease = Ease.Out;

    /// <summary>Distance that the list of tasks slides, in canvas units.</summary>
    public float Distance = 100;

    /// <summary>Seconds that the list of tasks takes to slide.</summary>
    public float Duration = 1;

    /// <summary>Arrow that is turned round each time the list of tasks slides.</summary>
    public Image? Arrow;

    /// <summary>Whether the list of tasks is in view. Changes only when a slide has ended, so that no slide is reversed halfway.</summary>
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
        if (BgHideBtn.Live() is { } key) key.Object.Active = isIn;
        // A slide that starts again halfway has turned the arrow already.
        if (slide is not { IsRunning: true } && Arrow.Live() is { } arrow) arrow.Placement.LocalScale = -arrow.Placement.LocalScale;
        Placement moved = TargetRoot.Placement;
        float goal = Placement.LocalPosition.X + (isIn ? -Distance : Distance);
        slide?.Stop();
        slide = Tween.Start(this, moved.LocalPosition.X, goal, Duration, _ease, x => moved.LocalPosition = moved.LocalPosition with { X = x },
            () => isShow = isIn);
    }
}
