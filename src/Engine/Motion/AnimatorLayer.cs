using System;
using System.Collections.Generic;

namespace Engine.Motion;

/// <summary>One layer of a <see cref="StateAnimator"/> and the state that it is in.</summary>
internal sealed class AnimatorLayer(StateAnimator animator, Controller.Layer layer, int number)
{
    static readonly Dictionary<object, object> noCopies = new();

    /// <summary>A state with its clip bound to the animator's object, and with behaviours of its own.</summary>
    sealed record Bound(Controller.State State, int NameHash, ClipPose? Pose, StateBehaviour[] Behaviours);

    readonly Bound[] states = [.. layer.States.ConvertAll(state => Bind(state, animator.Object))];
    Bound? current;

    /// <summary>Time in the current state, as a multiple of its length.</summary>
    float time;

    /// <summary>Time up to which the clip's events have been called, in the unit of <see cref="time"/>; negative before the first frame.</summary>
    float called;

    public StateInfo Info => new(current?.NameHash ?? 0, time);

    public void EnterFirst() => Enter(states[0]);

    public bool Enter(int nameHash)
    {
        var found = Array.Find(states, s => s.NameHash == nameHash);
        if (found is not null) Enter(found);
        return found is not null;
    }

    public void Step(float seconds)
    {
        var now = current!;
        if (called >= 0)
        {
            time += seconds * now.State.Speed / now.State.Length;
            CallHook(now, static (behaviour, animator, info, layer) => behaviour.OnUpdate(animator, info, layer));
            // Exits are only tried if the state's own code has not switched the layer to another state already.
            if (current == now && !TryLeave(layer.Exits)) TryLeave(now.State.Exits);
        }
        Pose();
    }

    bool TryLeave(List<Controller.Exit> exits)
    {
        foreach (var exit in exits)
        {
            float after = exit.After ?? (exit.When.IsEmpty ? 1 : 0);
            if (time < after || exit.To == current!.State.Name || !exit.When.Hold(animator)) continue;
            Finish();
            if (!Enter(StateAnimator.Hash(exit.To))) continue;
            exit.When.UseUp(animator);
            return true;
        }
        return false;
    }

    /// <summary>Shows the last pose of a clip that has ended, which a long frame may have skipped.</summary>
    void Finish()
    {
        if (time >= 1 && current!.Pose is { Clip.IsLooped: false }) Pose();
    }

    void Enter(Bound next)
    {
        if (current is { } last) CallHook(last, static (behaviour, animator, info, layer) => behaviour.OnExit(animator, info, layer));
        current = next;
        time = 0;
        called = -1;
        CallHook(next, static (behaviour, animator, info, layer) => behaviour.OnEnter(animator, info, layer));
    }

    void Pose()
    {
        if (current!.Pose is not { } pose)
        {
            called = time;
            return;
        }
        float length = pose.Clip.Seconds, from = called, to = time;
        called = time;
        if (animator.Culling == Culling.Always) pose.Show(InClip(pose.Clip, to) * length);
        if (pose.Clip.IsLooped && MathF.Floor(to) > MathF.Floor(MathF.Max(from, 0)))
        {
            pose.CallEvents((from - MathF.Floor(from)) * length, length);
            from = -1;
        }
        else if (from >= 0) from = InClip(pose.Clip, from);
        pose.CallEvents(from * length, InClip(pose.Clip, to) * length);
    }

    static float InClip(Clip clip, float time) => clip.IsLooped ? time - MathF.Floor(time) : MathF.Min(time, 1);

    void CallHook(Bound state, Action<StateBehaviour, StateAnimator, StateInfo, int> hook)
    {
        foreach (var behaviour in state.Behaviours)
        {
            try { hook(behaviour, animator, Info, number); }
            catch (Exception failure) { Log.Exception(failure, animator); }
        }
    }

    static Bound Bind(Controller.State state, SceneObject root)
    {
        var behaviours = state.Behaviours.ConvertAll(from =>
        {
            var own = (StateBehaviour)Activator.CreateInstance(from.GetType())!;
            SavedFields.Of(from.GetType()).Copy(from, own, noCopies);
            return own;
        });
        return new Bound(state, StateAnimator.Hash(state.Name), state.Clip is { } clip ? new ClipPose(clip, root) : null, [.. behaviours]);
    }
}
