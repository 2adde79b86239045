using System;
using System.Collections.Generic;

namespace DravGame;

/// <summary>
/// Leads the visible character after the simulated one, once a rendered frame. Only reads the simulation.
/// </summary>
public partial class MovingComponent
{
    /// <summary>With that many logic frames at once the client is catching up, and the actor jumps.</summary>
    const int _logicHandleThreshold = 5;

    /// <summary>Seconds after which the next logic frame is late.</summary>
    const float LogicDelayThreshold = 0.132f;

    /// <summary>Squared: beyond it nobody is led on in the dark, and nearer than this nobody who stands still.</summary>
    const float _delayMoveMaxSqrt = 100, _distMinThresholdSqt = 0.0625f;

    /// <summary>In logic frames of walking: how far behind the actor may be without hurrying.</summary>
    const float PreMoveMaxModulus = 4;

    const float FloatSpeed = 4, YUpMaxSpeed = 5;

    /// <summary>Places that the actor must pass one by one: it fell, was pushed or was stopped.</summary>
    readonly Queue<MovingSmoothInfo> _smoothInfoQueue = new();

    Vec3 _actorPosition;

    /// <summary>Logic frames since the actor was last placed.</summary>
    int _logicHandleCount;

    /// <summary>Seconds of rendered frames without a logic frame.</summary>
    float _logicDelayTime;

    /// <summary>Where the actor is, without the offset; the camera follows it.</summary>
    public Vec3 ActorPosition
    {
        get => _actorPosition;
        set => _actorPosition = value;
    }

    /// <summary>Shakes the actor.</summary>
    public Vec3 PosOffset { get; set; }

    static CommonPool<MovingSmoothInfo> SmoothInfoPool => CommonPoolManager.Instance.MovingSmoothInfoPool;

    public override void Clear()
    {
        while (_smoothInfoQueue.TryDequeue(out var info)) SmoothInfoPool.Recycle(info);
    }

    /// <summary>The character was put somewhere else; its actor goes there at once.</summary>
    public void SetPosition(Vec3 position)
    {
        if (Owner.Actor.Live() is { } actor) actor.Placement.Position = position;
        _actorPosition = position;
        Clear();
    }

    public override void AffectActor(CharacterActor actor, float dt)
    {
        if (Owner.Engine.State is BattleEngine.EState.Stop or BattleEngine.EState.End) return;
        if (!IsActive || Owner.IsStatsActive(CharacterStateType.DepositMove)) return;
        if (_logicHandleCount < _logicHandleThreshold)
        {
            bool isByOther = _smoothInfoQueue.Count > 0 || _isAffectByOther;
            float rest = FollowQueue(dt);
            if (!isByOther) FollowWalk(dt, rest);
            actor.Placement.Position = _actorPosition + PosOffset;
        }
        else
        {
            Clear();
            _actorPosition = Owner.Position.vec3;
            actor.Placement.Position = _actorPosition;
        }
        _logicHandleCount = 0;
        Animate();
    }

    void EnqueueSmoothInfo(VInt3 position)
    {
        MovingSmoothInfo info = SmoothInfoPool.Spawn();
        VFixedPoint speed = _realVelocity.magnitude;
        info.Position = position.vec3;
        info.Speed = (speed > VFixedPoint.Zero ? speed : Owner.MoveSpeed).ToFloat;
        _smoothInfoQueue.Enqueue(info);
    }

    /// <returns>The time that is left when the last place is reached.</returns>
    float FollowQueue(float rest)
    {
        while (_smoothInfoQueue.TryPeek(out var info))
        {
            float distance = Vec3.Distance(info.Position, _actorPosition);
            // Without speed there would be no end of it.
            float time = info.Speed > 0 ? distance / info.Speed : 0;
            if (rest < time)
            {
                _actorPosition = Vec3.Lerp(_actorPosition, info.Position, rest / time);
                return 0;
            }
            _actorPosition = info.Position;
            rest -= time;
            SmoothInfoPool.Recycle(_smoothInfoQueue.Dequeue());
        }
        return rest;
    }

    void FollowWalk(float dt, float rest)
    {
        _logicDelayTime = _logicHandleCount != 0 ? 0 : _logicDelayTime + dt;
        Vec3 direction = Owner.FaceDirComp.CurMoveDir, target = Owner.Position.vec3;
        if (_logicDelayTime > LogicDelayThreshold)
        {
            if ((_actorPosition - target).SquareLength >= _delayMoveMaxSqrt) return;
            target = _actorPosition + direction * rest * _realVelocity.vec3.Length;
        }
        _actorPosition = SmoothLerp(_actorPosition, direction, target, rest);
    }

    void Animate()
    {
        if (Owner.AnimComp.AnimCtrl.Live() is not { } animation) return;
        bool isMoving = _isWalking && !Owner.IsFalling && !Owner.IsStatsActive(CharacterStateType.Crippled);
        animation.SetBool((int)ANIM_PARAM.IsMove, isMoving, false);
        animation.SetBool((int)ANIM_PARAM.IsJump, Owner.IsFalling, false);
        animation.SetFloat((int)ANIM_PARAM.MoveSpeedRatio, Owner.MoveSpeed.ToFloat / (Owner.IsAiming ? 3 : 5), false);
    }

    /// <summary>
    /// Goes on in the walking direction, a little slower where that leads ahead of the target and a little faster
    /// where it lags behind.
    /// </summary>
    public Vec3 SmoothLerp(Vec3 source, Vec3 dir, Vec3 target, float dt)
    {
        if (Owner.Info[CharacterPropertyType.FloatHeight] != VFixedPoint.Zero && source.Y < target.Y)
            source = source with { Y = source.Y + (target.Y - source.Y) * Math.Clamp(FloatSpeed * dt, 0, 1) };

        float speed = _realVelocity.vec3.Length;
        if (speed < 0.001f)
            return (source - target).SquareLength < _distMinThresholdSqt ? source : NormalLerp(source, target, 2, dt);

        float step = speed * dt, maxRise = (_realVelocity.y.ToFloat + YUpMaxSpeed) * dt;
        Vec3 predicted = source + dir * step, gap = (predicted - target) with { Y = 0 };
        float behind = gap.Length;
        if (step > behind) return predicted with { Y = GetYPos(source, target, dir, step, maxRise) };

        float lead = speed * Owner.Engine.Dt.ToFloat * PreMoveMaxModulus;
        if (behind >= lead) return NormalLerp(source, target, 2 * speed, dt);

        float correction = Math.Clamp(behind / lead, 0.05f, 0.1f);
        Vec3 way = (target + dir * lead - source).Normalized;
        step *= Vec3.Dot(gap, dir) > behind * 0.707f ? 1 - correction : 1 + correction;
        return (source + way * step) with { Y = GetYPos(source, target, way, step, maxRise) };
    }

    /// <summary>Straight toward the target and never past it.</summary>
    public static Vec3 NormalLerp(Vec3 source, Vec3 target, float speed, float dt)
    {
        Vec3 way = target - source;
        float distance = way.Length, step = speed * dt;
        return distance < step || distance == 0 ? target : source + way * step / distance;
    }

    /// <summary>Rises and sinks as much as belongs to the way made; rising has a limit.</summary>
    public static float GetYPos(Vec3 source, Vec3 target, Vec3 moveDir, float moveDistance, float yUpMax)
    {
        Vec3 way = (target - source) with { Y = 0 };
        float distance = way.Length;
        if (distance <= 0.01f) return target.Y;
        float onWay = Vec3.Dot(way / distance, moveDir);
        if (onWay < 0) return source.Y;
        float rise = (target.Y - source.Y) * Math.Clamp(onWay * moveDistance / distance, 0, 1);
        return source.Y + Math.Min(rise, yUpMax);
    }
}
