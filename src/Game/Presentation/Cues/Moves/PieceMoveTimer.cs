namespace DravGame;

/// <summary>Moves a piece of a cue to its end point in a given time.</summary>
public abstract class PieceMoveTimer : Timer
{
    protected readonly float duration;
    protected readonly SceneObject piece;
    protected readonly SceneObject? target;
    protected readonly bool isLocal;
    protected float elapsed;
    protected Vec3 startPos, endPos;

    readonly Vec3 offset;

    /// <param name="target">Object that the piece moves to. If null, the offset is the end point.</param>
    /// <param name="isLocal">Whether the offset turns with the target.</param>
    protected PieceMoveTimer(float triggerTime, float holdTime, float moveTime, SceneObject piece, SceneObject? target,
        Vec3 offset, bool isLocal) : base(triggerTime, holdTime)
    {
        duration = moveTime;
        this.piece = piece;
        this.target = target;
        this.isLocal = isLocal;
        // The offset is measured in units of the world, whatever the size of the target.
        this.offset = isLocal && target.Live() is { } goal ? Divide(offset, goal.Placement.WorldScale) : offset;
    }

    public virtual Vec3 GetEndPos() =>
        this.target.Live() is not { } target ? offset
        : isLocal ? target.Placement.ToWorld(offset)
        : target.Placement.Position + offset;

    protected override void OnInit()
    {
        startPos = piece.Placement.Position;
        endPos = GetEndPos();
    }

    static Vec3 Divide(Vec3 a, Vec3 b) => new(b.X == 0 ? 0 : a.X / b.X, b.Y == 0 ? 0 : a.Y / b.Y, b.Z == 0 ? 0 : a.Z / b.Z);
}
