namespace DravGame;

/// <summary>Moves a piece of a cue to its end point in a given time.</summary>
public abstract class PieceMoveTimer : Timer
{
    protected readonly float m_fDoTime;
    protected readonly SceneObject m_kObject;
    protected readonly SceneObject? m_kTarget;
    protected readonly bool m_bLocal;
    protected float m_fCurDoTime;
    protected Vec3 m_kStartPos, m_kEndPos;

    readonly Vec3 offset;

    /// <param name="_kTarget">Without it the offset is the end point.</param>
    /// <param name="_bLocal">The offset turns with the target.</param>
    protected PieceMoveTimer(float _fTriggerTime, float _fHoldTime, float _fMoveTime, SceneObject _kObject, SceneObject? _kTarget,
        Vec3 _kOffect, bool _bLocal) : base(_fTriggerTime, _fHoldTime)
    {
        m_fDoTime = _fMoveTime;
        m_kObject = _kObject;
        m_kTarget = _kTarget;
        m_bLocal = _bLocal;
        // It is measured in units of the world, whatever the size of the target.
        offset = _bLocal && _kTarget.Live() is { } target ? Divide(_kOffect, target.Placement.WorldScale) : _kOffect;
    }

    public virtual Vec3 GetEndPos() =>
        m_kTarget.Live() is not { } target ? offset
        : m_bLocal ? target.Placement.ToWorld(offset)
        : target.Placement.Position + offset;

    protected override void OnInit()
    {
        m_kStartPos = m_kObject.Placement.Position;
        m_kEndPos = GetEndPos();
    }

    static Vec3 Divide(Vec3 a, Vec3 b) => new(b.X == 0 ? 0 : a.X / b.X, b.Y == 0 ? 0 : a.Y / b.Y, b.Z == 0 ? 0 : a.Z / b.Z);
}
