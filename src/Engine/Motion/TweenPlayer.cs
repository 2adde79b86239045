using Engine.Content;

namespace Engine.Motion;

/// <summary>
/// A tween of a template: moves one member of its object.
/// <code>&lt;TweenPlayer member="scale" from="0" to="1" seconds="0.3" ease="OutBack"/&gt;</code>
/// </summary>
public sealed class TweenPlayer : SceneComponent
{
    [Saved] string member = "";

    /// <summary>Absent: from where it is when it starts.</summary>
    [Saved] Amount? from;

    [Saved] Amount to;
    [Saved] Ease ease = Ease.Linear;
    [Saved] bool playsOnStart = true;

    Tween? tween;

    public float Seconds = 1, Delay;

    /// <summary>Called when it has arrived, not when it was stopped.</summary>
    public Listeners OnEnd = new();

    public override void OnEnabled()
    {
        if (playsOnStart) Restart();
    }

    public override void OnDisabled() => Stop();

    public void Stop() => tween?.Stop();

    /// <summary>From the beginning.</summary>
    public void Restart()
    {
        Stop();
        if (Member.Find(Object, member, out object target) is not { } found)
        {
            Log.Error($"There is no {member} to move", this);
            return;
        }
        Amount start = from ?? found.Get(target), goal = to;
        if (from is not null) found.Set(target, start);
        tween = Tween.Start(this, 0, 1, Seconds, ease, share => found.Set(target, Amount.Between(start, goal, share)), OnEnd.Call, Delay);
    }
}
