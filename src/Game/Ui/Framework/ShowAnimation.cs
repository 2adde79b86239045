using System.Linq;
using Engine.Motion;
using Engine.Visuals;

namespace DravGame;

/// <summary>Animates the model of a hero in menus. Hides the model until it is animated, and plays cues (effects and sounds) with its animations.</summary>
public sealed class ShowAnimation : SceneComponent
{
    const float Wait = 0.1f;

    /// <summary>Templates of the cues (effects and sounds) that go with the hero's animations, by the number in an animation's event.</summary>
    public SceneObject?[] CmtPrefabs = [];

    /// <summary>Animations of the hero's model: for the lobby (0) and for dialogs (1).</summary>
    public Controller?[] animatorControllers = [];

    readonly CmtMgr cmtMgr = new();
    StateAnimator? animator;
    Drawable[] actorVisuals = [];

    /// <summary>Whether the hero greets as soon as the model is visible.</summary>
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

    /// <param name="show">True for a hero in the lobby, false for one on a dialog.</param>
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

    /// <summary>Lets the hero greet, or stand still. Replaces a greeting or an idle animation that is playing.</summary>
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
