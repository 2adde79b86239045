using System.Collections.Generic;

namespace DravGame;

/// <summary>
/// A platform that waits for something to set it off, then makes one round along its path with a stop at each point, and
/// rests. The simulation moves it; the object of the scene and whoever stands on it follow.
/// </summary>
public abstract class TrigMovePlatArea : BaseArea
{
    enum MovePlatState { Sleep, WaitActive, Moving, CoolDown }

    enum MoveSubState { MoveToTarget, StayInPlace }

    public SceneObject? PlatObject;

    /// <summary>It starts at the first and comes back to it.</summary>
    public Placement?[] MovePathNode = [];

    /// <summary>Seconds: of the match, at a point, after a round.</summary>
    public float StartTime, StayTime, CoolDownTime;

    /// <summary>Units a second.</summary>
    public float MoveSpeed;

    readonly List<VInt3> _movePathPosList = [];
    MovePlatState _state;
    VFixedPoint _startTime, _moveSpeed, _stayTime, _coolDownTime;
    VInt3 _logicPos, _movingVelocity;
    MoveSubState _moveSubState;
    int _moveTargetIndex, _moveStayCount, _coolDownWaitCount;

    /// <summary>Nothing when the map has placed it wrongly; then it never moves.</summary>
    MovingObject? _movingObject;

    /// <summary>Sets it off.</summary>
    public abstract bool IsActive();

    public override void OnFirstFrame()
    {
        base.OnFirstFrame();
        if (PlatObject.Live() is not { } plat)
        {
            MDebug.LogError(Name + " need add a plat object");
            return;
        }
        plat.Tag = SceneDataMgr.MoveObjectTag;
        foreach (Placement? point in MovePathNode)
        {
            if (point.Live() is not null) _movePathPosList.Add(new VInt3(point!.Position));
        }
        if (_movePathPosList.Count < 2)
        {
            MDebug.LogError(Name + " need at least two path node");
            return;
        }
        (_startTime, _moveSpeed) = (VFixedPoint.Create(StartTime), VFixedPoint.Create(MoveSpeed));
        (_stayTime, _coolDownTime) = (VFixedPoint.Create(StayTime), VFixedPoint.Create(CoolDownTime));
        _logicPos = _movePathPosList[0];
        _movingObject = plat.Get<MovingObject>();
        if (_movingObject is not null) return;
        _movingObject = plat.Add<MovingObject>();
        MapDataHolder.Instance.Live()?.MovingObjects.Add(_movingObject);
    }

    public override void Tick(VFixedPoint dt)
    {
        base.Tick(dt);
        _movingVelocity = VInt3.zero;
        if (Engine is null || _movingObject.Live() is not { } moving) return;
        switch (_state)
        {
            case MovePlatState.Sleep when dt * Engine.Ticks > _startTime:
                _state = MovePlatState.WaitActive;
                break;
            case MovePlatState.WaitActive when IsActive():
                _state = MovePlatState.Moving;
                Head(1);
                break;
            case MovePlatState.Moving when PlatMove(dt):
                _state = MovePlatState.CoolDown;
                _coolDownWaitCount = 0;
                break;
            case MovePlatState.CoolDown when dt * ++_coolDownWaitCount > _coolDownTime:
                _state = MovePlatState.WaitActive;
                break;
        }
        moving.Placement.Position = _logicPos.vec3;
        moving.MoveVelocity = _movingVelocity;
    }

    public override void Affect(Character character, VFixedPoint dt) { }

    /// <summary>True when the round is over.</summary>
    public bool PlatMove(VFixedPoint dt)
    {
        if (_movePathPosList.Count < 2) return true;
        if (_moveSubState == MoveSubState.MoveToTarget)
        {
            MoveToTarget(dt);
            return false;
        }
        if (_moveTargetIndex == 0) return true;
        if (dt * ++_moveStayCount > _stayTime) Head((_moveTargetIndex + 1) % _movePathPosList.Count);
        return false;
    }

    void Head(int target) => (_moveSubState, _moveTargetIndex, _moveStayCount) = (MoveSubState.MoveToTarget, target, 0);

    /// <summary>In the frame in which it arrives it still carries with its full speed.</summary>
    void MoveToTarget(VFixedPoint dt)
    {
        VInt3 target = _movePathPosList[_moveTargetIndex], way = target - _logicPos;
        VFixedPoint distance = way.magnitude, step = dt * _moveSpeed;
        VInt3 direction = distance > VFixedPoint.Zero ? way / distance : VInt3.zero;
        _movingVelocity = direction * _moveSpeed;
        if (distance > step)
        {
            _logicPos += direction * step;
            return;
        }
        _logicPos = target;
        _moveSubState = MoveSubState.StayInPlace;
        _moveStayCount = 0;
    }
}
