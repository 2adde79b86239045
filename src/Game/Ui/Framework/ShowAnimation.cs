using System.Linq;
using Engine.Motion;
using Engine.Visuals;

namespace DravGame;

/// <summary>On a hero that is shown: it is hidden until it can move, and plays cues with its clips.</summary>
public sealed class ShowAnimation : SceneComponent
{
    const float Wait = 0.1f;

    /// <summary>Cues by the number of the clip's event.</summary>
    public SceneObject?[] CmtPrefabs = [];

    /// <summary>For the lobby, and for dialogs.</summary>
    public Controller?[] animatorControllers = [];

    readonly CmtMgr cmtMgr = new();
    StateAnimator? animator;
    Drawable[] actorVisuals = [];

    /// <summary>Greets as soon as it is seen.</summary>
    bool isToGreet;

    public override void OnCreated()
    {
        animator = Object.Below<StateAnimator>();
        actorVisuals = [.. Object.AllBelow<Drawable>()];
        Show(false);
    }

    public override void OnFirstFrame()
    {
        foreach (SceneObject? cue in CmtPrefabs)
            if (cue.Live() is not null) PoolManager.Instance.CreatePool(cue!.Name, cue, 1, 0, CmtMgr.GetRoot());
        Later(Wait, () =>
        {
            if (animator?.Controller is not null) Show(true);
        });
    }

    /// <param name="show">In the lobby, not on a dialog.</param>
    public void SetUp(bool show)
    {
        if (this.animator is not { } animator) return;
        if (animatorControllers.Length > 1) animator.Controller = animatorControllers[show ? 0 : 1];
        foreach (Clip clip in animator.Controller?.Clips ?? [])
            if (clip.Events.Count == 0) clip.AddEvent(0, nameof(PlayEvent), clip.Name switch { "ClickShow" => 1, "Show" => 2, _ => 0 });
    }

    public void PlayEvent(int animType)
    {
        if (CmtPrefabs.ElementAtOrDefault(animType).Live() is { } cue) cmtMgr.PlayCMT(cue.Name, new CinematicInfo { Target = Object }, cue);
    }

    public void Release() => cmtMgr.RemoveAll();

    /// <summary>Whoever is to greet does, and who greets without being asked stands still.</summary>
    public void Greet(bool greets)
    {
        isToGreet = greets;
        if (animator?.Current().IsNamed(greets ? "Idle" : "Show") == true) animator.Play(greets ? "Show" : "Idle");
    }

    void Show(bool isShown)
    {
        foreach (Drawable visual in actorVisuals) visual.IsEnabled = isShown;
        if (animator is not null) animator.IsEnabled = isShown;
        if (isShown) Greet(isToGreet);
    }
}
