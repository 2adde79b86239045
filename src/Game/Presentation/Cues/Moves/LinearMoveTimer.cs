using System;

namespace DravGame;

/// <summary>In a straight line.</summary>
public class LinearMoveTimer : PieceMoveTimer
{
    protected readonly float m_fAccl;
    protected readonly bool m_bPointAt, m_bFollow;

    /// <param name="_fAccl">Above 1 it starts slowly, below 1 fast; 0 is even.</param>
    /// <param name="_bPointAt">It looks where it goes.</param>
    /// <param name="_bFollow">The target may move on.</param>
    public LinearMoveTimer(float _fTriggerTime, float _fHoldTime, float _fMoveTime, SceneObject _kObject, SceneObject? _kTarget,
        Vec3 _kOffect, float _fAccl, bool _bPointAt, bool _bFollow, bool _bLoacl)
        : base(_fTriggerTime, _fHoldTime, _fMoveTime, _kObject, _kTarget, _kOffect, _bLoacl)
    {
        m_fAccl = _fAccl;
        m_bPointAt = _bPointAt;
        m_bFollow = _bFollow;
    }

    protected override void OnUpdate(float _fDeltaTime)
    {
        if (m_kObject.IsDestroyed) return;
        if (m_bFollow) m_kEndPos = GetEndPos();
        if (m_bPointAt) m_kObject.Placement.LookAt(m_kEndPos);
        if (m_fCurDoTime >= m_fDoTime) Arrive();
        else
        {
            float share = m_fCurDoTime / m_fDoTime;
            Go(m_fAccl == 0 ? share : MathF.Pow(share, m_fAccl));
        }
        m_fCurDoTime += _fDeltaTime;
    }

    protected virtual void Go(float share) => m_kObject.Placement.Position = Vec3.Lerp(m_kStartPos, m_kEndPos, share);
    protected virtual void Arrive() => m_kObject.Placement.Position = m_kEndPos;
}
