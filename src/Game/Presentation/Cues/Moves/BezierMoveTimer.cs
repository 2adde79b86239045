namespace DravGame;

/// <summary>
/// Moves a piece of a cue along a curve that begins and ends gently. Unless the piece looks where it goes, it turns on its way until it has the target's
/// rotation.
/// </summary>
public sealed class BezierMoveTimer : LinearMoveTimer
{
    readonly Quat startQ;
    Quat endQ;
    Bezier bezier = null!;

    public BezierMoveTimer(float triggerTime, float holdTime, float moveTime, SceneObject piece, SceneObject? target,
        Vec3 offset, float acceleration, bool isPointing, bool isFollowing, bool isLocal)
        : base(triggerTime, holdTime, moveTime, piece, target, offset, acceleration, isPointing, isFollowing, isLocal)
    {
        startQ = endQ = piece.Placement.Rotation;
        if (target.Live() is { } goal) endQ = goal.Placement.Rotation;
        else MDebug.LogError("m_kTarget == null");
    }

    public override Vec3 GetEndPos()
    {
        if (this.target.Live() is { } target) endQ = target.Placement.Rotation;
        return base.GetEndPos();
    }

    protected override void OnInit()
    {
        if (piece.IsDestroyed) MDebug.LogError("BezierMoveTimer OnInit m_kObject == null");
        base.OnInit();
        bezier = new Bezier(startPos, Vec3.Zero, Vec3.Zero, endPos);
    }

    protected override void OnUpdate(float deltaTime)
    {
        if (piece.IsDestroyed) MDebug.LogError("BezierMoveTimer OnUpdate m_kObject == null");
        base.OnUpdate(deltaTime);
    }

    protected override void Go(float share)
    {
        bezier.p3 = endPos;
        piece.Placement.Position = bezier.GetPointAtTime(share);
        if (!isPointing) piece.Placement.Rotation = Quat.Slerp(startQ, endQ, share);
    }

    protected override void Arrive()
    {
        base.Arrive();
        if (!isPointing) piece.Placement.Rotation = endQ;
    }
}
