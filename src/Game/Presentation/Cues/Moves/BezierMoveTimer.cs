namespace DravGame;

/// <summary>Along a curve that begins and ends gently; what does not look where it goes turns as the target is turned.</summary>
public sealed class BezierMoveTimer : LinearMoveTimer
{
    readonly Quat startQ;
    Quat endQ;
    Bezier bezier = null!;

    public BezierMoveTimer(float _fTriggerTime, float _fHoldTime, float _fMoveTime, SceneObject _kObject, SceneObject? _kTarget,
        Vec3 _kOffect, float _fAccl, bool _bPointAt, bool _bFollow, bool _bLoacl)
        : base(_fTriggerTime, _fHoldTime, _fMoveTime, _kObject, _kTarget, _kOffect, _fAccl, _bPointAt, _bFollow, _bLoacl)
    {
        startQ = endQ = _kObject.Placement.Rotation;
        if (_kTarget.Live() is { } target) endQ = target.Placement.Rotation;
        else MDebug.LogError("m_kTarget == null");
    }

    public override Vec3 GetEndPos()
    {
        if (m_kTarget.Live() is { } target) endQ = target.Placement.Rotation;
        return base.GetEndPos();
    }

    protected override void OnInit()
    {
        base.OnInit();
        bezier = new Bezier(m_kStartPos, Vec3.Zero, Vec3.Zero, m_kEndPos);
    }

    protected override void Go(float share)
    {
        bezier.p3 = m_kEndPos;
        m_kObject.Placement.Position = bezier.GetPointAtTime(share);
        if (!m_bPointAt) m_kObject.Placement.Rotation = Quat.Slerp(startQ, endQ, share);
    }

    protected override void Arrive()
    {
        base.Arrive();
        if (!m_bPointAt) m_kObject.Placement.Rotation = endQ;
    }
}
