using Engine.Content;

namespace Engine.Motion;

/// <summary>
/// A tween in a template: animates one member of its object.
/// <code>&lt;TweenPlayer member="scale" from="0" to="1" seconds="0.3" ease="OutBack"/&gt;</code>
/// </summary>
public sealed class TweenPlayer : SceneComponent
{
    [Saved] string member = "";

    /// <summary>Value at which the animation begins; null to begin with the value that the member has at that moment.</summary>
    [Saved] Amount? from;

    [Saved] Amount to;
    [Saved] Ease ease = Ease.Linear;
    [Saved] bool playsOnStart = true;

    Tween? tween;

    public float Seconds = 1, Delay;

    /// <summary>Called when the member has reached its final value, not when the tween was stopped.</summary>
    public Listeners OnEnd = new();

    public override void OnEnabled()
    {
        if (playsOnStart) Restart();
    }

    public override void OnDisabled() => Stop();

    public void Stop() => tween?.Stop();

    /// <summary>Starts the tween from its beginning.</summary>
    public void Restart()
    {
        Stop();
        if (Member.Find(Object, member, out object target) is not { } found)
        {
            Log.Error($"A tween cannot find the member {member}", this);
            return;
        }
        Amount start = from ?? found.Get(target), goal = to;
        if (from is not null) found.Set(target, start);
        tween = Tween.Start(this, 0, 1, Seconds, ease, share => found.Set(target, Amount.Between(start, goal, share)), OnEnd.Call, Delay);
    }
}
