using System;

namespace DravGame;

/// <summary>
/// Belongs on the visible part of an object that the match moves once a logic frame, and moves this part evenly in every rendered frame. Colliders, and
/// positions that the match reads, must not be on this part or below it.
/// </summary>
public sealed class SmoothParts : SceneComponent
{
    const float LogicFrame = LockstepManager.FrameTime / 1000f;

    /// <summary>Distance, in units, from which on the object has not moved in a logic frame but was put somewhere else.</summary>
    const float Leap = 2;

    Vec3 rest, from, to, shown;
    Quat restTurn, fromTurn, toTurn, shownTurn;

    /// <summary>Share of the way from the object's last position to its next one that the visible part has covered.</summary>
    float done = 1;

    public override void OnCreated()
    {
        (rest, restTurn) = (Placement.LocalPosition, Placement.LocalRotation);
        (shown, shownTurn) = (to, toTurn) = Present;
    }

    public override void OnLateFrame()
    {
        var (place, turn) = Present;
        if (place != to || turn != toTurn)
        {
            bool leapt = (place - to).SquareLength > Leap * Leap;
            (from, fromTurn, to, toTurn) = leapt ? (place, turn, place, turn) : (shown, shownTurn, place, turn);
            done = 0;
        }
        if (done >= 1) return;
        done = MathF.Min(done + Clock.FrameTime / LogicFrame, 1);
        (shown, shownTurn) = (Vec3.Lerp(from, to, done), Quat.Slerp(fromTurn, toTurn, done));
        Placement.Position = shown;
        Placement.Rotation = shownTurn;
    }

    (Vec3, Quat) Present => Placement.Parent is { } parent ? (parent.ToWorld(rest), parent.Rotation * restTurn) : (to, toTurn);
}
