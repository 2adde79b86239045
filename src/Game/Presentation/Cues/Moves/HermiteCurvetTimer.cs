using System;

namespace DravGame;

/// <summary>Moves a piece of a cue along a curve that leaves and arrives at given angles.</summary>
public sealed class HermiteCurvetTimer : PieceMoveTimer
{
    readonly float len1, angle1, len2, angle2;
    readonly bool isHeading;
    Vec3 tangent1, tangent2;

    /// <param name="len1">Length of the curve's tangent at the start, in units.</param>
    /// <param name="angle1">Upward angle of the curve at the start, in radians.</param>
    /// <param name="isHeading">Whether the piece looks where it goes.</param>
    public HermiteCurvetTimer(float triggerTime, float holdTime, float moveTime, SceneObject piece, SceneObject? target,
        Vec3 offset, float len1, float angle1, float len2, float angle2, bool isHeading, bool isLocal)
        : base(triggerTime, holdTime, moveTime, piece, target, offset, isLocal)
    {
        (this.len1, this.angle1, this.len2, this.angle2) = (len1, angle1, len2, angle2);
        this.isHeading = isHeading;
    }

    protected override void OnInit()
    {
        piece.Active = true;
        base.OnInit();
        Vec3 along = (endPos - startPos).Normalized;
        tangent1 = Tangent(along, len1, angle1);
        tangent2 = Tangent(along, len2, angle2);
    }

    protected override void OnUpdate(float deltaTime)
    {
        if (this.piece.IsDestroyed) return;
        Placement piece = this.piece.Placement;
        if (elapsed >= duration) piece.Position = endPos;
        else
        {
            float s = elapsed / duration, s2 = s * s, s3 = s2 * s, begin = 2 * s3 - 3 * s2 + 1;
            Vec3 next = startPos * begin + endPos * (1 - begin) + tangent1 * (s3 - 2 * s2 + s) + tangent2 * (s3 - s2);
            if (isHeading) piece.Forward = next - piece.Position;
            piece.Position = next;
        }
        elapsed += deltaTime;
    }

    static Vec3 Tangent(Vec3 along, float length, float angle) =>
        (along * (MathF.Cos(angle) * length)) with { Y = MathF.Sin(angle) * length };
}
