using System;

namespace DravGame;

/// <summary>Along a curve that leaves and arrives at given angles.</summary>
public sealed class HermiteCurvetTimer : PieceMoveTimer
{
    readonly float len1, angle1, len2, angle2;
    readonly bool isHeading;
    Vec3 vDir1, vDir2;

    /// <param name="_fLen1">How strongly it leaves, in units.</param>
    /// <param name="_fAngle1">Upward, in radians.</param>
    /// <param name="_bHeading">It looks where it goes.</param>
    public HermiteCurvetTimer(float _fTriggerTime, float _fHoldTime, float _fMoveTime, SceneObject _kObject, SceneObject? _kTarget,
        Vec3 _kOffset, float _fLen1, float _fAngle1, float _fLen2, float _fAngle2, bool _bHeading, bool _bLocal)
        : base(_fTriggerTime, _fHoldTime, _fMoveTime, _kObject, _kTarget, _kOffset, _bLocal)
    {
        (len1, angle1, len2, angle2) = (_fLen1, _fAngle1, _fLen2, _fAngle2);
        isHeading = _bHeading;
    }

    protected override void OnInit()
    {
        m_kObject.Active = true;
        base.OnInit();
        Vec3 along = (m_kEndPos - m_kStartPos).Normalized;
        vDir1 = Tangent(along, len1, angle1);
        vDir2 = Tangent(along, len2, angle2);
    }

    protected override void OnUpdate(float _fDeltaTime)
    {
        if (m_kObject.IsDestroyed) return;
        Placement piece = m_kObject.Placement;
        if (m_fCurDoTime >= m_fDoTime) piece.Position = m_kEndPos;
        else
        {
            float s = m_fCurDoTime / m_fDoTime, s2 = s * s, s3 = s2 * s, begin = 2 * s3 - 3 * s2 + 1;
            Vec3 next = m_kStartPos * begin + m_kEndPos * (1 - begin) + vDir1 * (s3 - 2 * s2 + s) + vDir2 * (s3 - s2);
            if (isHeading) piece.Forward = next - piece.Position;
            piece.Position = next;
        }
        m_fCurDoTime += _fDeltaTime;
    }

    static Vec3 Tangent(Vec3 along, float length, float angle) =>
        (along * (MathF.Cos(angle) * length)) with { Y = MathF.Sin(angle) * length };
}
