using System;

namespace DravGame;

/// <summary>Moves a piece of a cue in a straight line.</summary>
public class LinearMoveTimer : PieceMoveTimer
{
    protected readonly float acceleration;
    protected readonly bool isPointing, isFollowing;

    /// <param name="acceleration">Exponent of the piece's progress: above 1 it starts slowly, below 1 fast. 0 stands for an even speed.</param>
    /// <param name="isPointing">Whether the piece looks where it goes.</param>
    /// <param name="isFollowing">Whether the piece follows a target that moves on.</param>
    public LinearMoveTimer(float triggerTime, float holdTime, float moveTime, SceneObject piece, SceneObject? target,
        Vec3 offset, float acceleration, bool isPointing, bool isFollowing, bool isLocal)
        : base(triggerTime, holdTime, moveTime, piece, target, offset, isLocal)
    {
        this.acceleration = acceleration;
        this.isPointing = isPointing;
        this.isFollowing = isFollowing;
    }

    protected override void OnUpdate(float deltaTime)
    {
        if (piece.IsDestroyed) return;
        if (isFollowing) endPos = GetEndPos();
        if (isPointing) piece.Placement.LookAt(endPos);
        if (elapsed >= duration) Arrive();
        else
        {
            float share = elapsed / duration;
            Go(acceleration == 0 ? share : MathF.Pow(share, acceleration));
        }
        elapsed += deltaTime;
    }

    protected virtual void Go(float share) => piece.Placement.Position = Vec3.Lerp(startPos, endPos, share);
    protected virtual void Arrive() => piece.Placement.Position = endPos;
}
