using System;
using System.Collections.Generic;

namespace DravGame;

// Moves the model after the simulated character, once a rendered frame. Only reads the simulation.
public partial class MovingComponent
{
    /// <summary>
    /// Number of logic frames in one rendered frame from which on the model jumps to its character, since the client is catching up. After a broken line, fewer
    /// may run at a time, so the model also jumps as long as the client is far behind.
    /// </summary>
    const int logicHandleThreshold = 5;

    /// <summary>Seconds without a logic frame after which the model walks on by itself.</summary>
    const float LogicDelayThreshold = 0.132f;

    /// <summary>Squared distance to the simulated character, in units, from which on the model no longer walks on by itself.</summary>
    const float delayMoveMaxSqrt = 100;

    /// <summary>Squared distance to a standing character, in units, below which the model stays where it is.</summary>
    const float distMinThresholdSqt = 0.0625f;

    /// <summary>Lag behind the character, in logic frames of walking, from which on the model moves at double speed to catch up.</summary>
    const float PreMoveMaxModulus = 4;

    const float FloatSpeed = 4, YUpMaxSpeed = 5;

    /// <summary>Positions that the model must pass one by one, since the character fell, was pushed or was stopped.</summary>
    readonly Queue<MovingSmoothInfo> smoothInfoQueue = new();

    Vec3 actorPosition;

    /// <summary>Number of logic frames since the model was last moved.</summary>
    int logicHandleCount;

    /// <summary>Seconds since the last logic frame.</summary>
    float logicDelayTime;

    /// <summary>Position of the model without <see cref="PosOffset"/>. The camera follows it.</summary>
    public Vec3 ActorPosition
    {
        get => actorPosition;
        set => actorPosition = value;
    }

    /// <summary>Offset by which a shake moves the model, in units.</summary>
    public Vec3 PosOffset { get; set; }

    static CommonPool<MovingSmoothInfo> SmoothInfoPool => CommonPoolManager.Instance.MovingSmoothInfoPool;

    public override void Clear()
    {
        while (smoothInfoQueue.TryDequeue(out var info)) SmoothInfoPool.Recycle(info);
    }

    /// <summary>Moves the model at once, since the character was put somewhere else.</summary>
    public void SetPosition(Vec3 position)
    {
        if (Owner.Actor.Live() is { } actor) actor.Placement.Position = position;
        actorPosition = position;
        Clear();
    }

    public override void AffectActor(CharacterActor actor, float dt)
    {
        if (Owner.Engine.State is BattleEngine.EState.Stop or BattleEngine.EState.End) return;
        if (!IsActive || Owner.IsStatsActive(CharacterStateType.DepositMove)) return;
        if (logicHandleCount < logicHandleThreshold && Owner.Engine.NeedPlayPresentation)
        {
            bool isByOther = smoothInfoQueue.Count > 0 || isAffectByOther;
            float rest = FollowQueue(dt);
            if (!isByOther) FollowWalk(dt, rest);
            actor.Placement.Position = actorPosition + PosOffset;
        }
        else
        {
            Clear();
            actorPosition = Owner.Position.vec3;
            actor.Placement.Position = actorPosition;
        }
        logicHandleCount = 0;
        Animate();
    }

    /// <summary>Lets the actor of a flying character fly along with whatever carries the character.</summary>
    protected void FollowCarrier(CharacterActor actor, float dt)
    {
        if (smoothInfoQueue.Count == 0) return;
        // So many positions wait only while the client catches up.
        if (smoothInfoQueue.Count >= logicHandleThreshold) SetPosition(Owner.Position.vec3);
        else FollowQueue(dt);
        actor.Placement.Position = actorPosition;
    }

    protected void EnqueueSmoothInfo(VInt3 position)
    {
        MovingSmoothInfo info = SmoothInfoPool.Spawn();
        VFixedPoint speed = realVelocity.magnitude;
        info.Position = position.vec3;
        info.Speed = (speed > VFixedPoint.Zero ? speed : Owner.MoveSpeed).ToFloat;
        smoothInfoQueue.Enqueue(info);
    }

    /// <summary>Moves the model along the queued positions for the given seconds. Returns the seconds that are left after the last position, else 0.</summary>
    float FollowQueue(float rest)
    {
        while (smoothInfoQueue.TryPeek(out var info))
        {
            float distance = Vec3.Distance(info.Position, actorPosition);
            // The character took one logic frame to get there. The model must not take longer: behind a character that is held up it would fall back ever more.
            if (info.Speed > 0) info.Speed = Math.Max(info.Speed, distance / Owner.Engine.Dt.ToFloat);
            float time = info.Speed > 0 ? distance / info.Speed : 0;
            if (rest < time)
            {
                actorPosition = Vec3.Lerp(actorPosition, info.Position, rest / time);
                return 0;
            }
            actorPosition = info.Position;
            rest -= time;
            SmoothInfoPool.Recycle(smoothInfoQueue.Dequeue());
        }
        return rest;
    }

    void FollowWalk(float dt, float rest)
    {
        logicDelayTime = logicHandleCount != 0 ? 0 : logicDelayTime + dt;
        // The model takes a new walking direction at once, the character only in its next logic frame.
        float walk = (realVelocity - drift).vec3.Length;
        Vec3 direction = (drift.vec3 + Owner.FaceDirComp.CurMoveDir * walk).Normalized, target = Owner.Position.vec3;
        if (logicDelayTime > LogicDelayThreshold)
        {
            // Frames of a recording are never late: without any, it is paused.
            if (Owner.Engine.Type == LevelType.Replay || (actorPosition - target).SquareLength >= delayMoveMaxSqrt) return;
            target = actorPosition + direction * rest * realVelocity.vec3.Length;
        }
        actorPosition = SmoothLerp(actorPosition, direction, target, rest);
    }

    void Animate()
    {
        if (Owner.AnimComp.AnimCtrl.Live() is not { } animation) return;
        bool isMoving = isWalking && !Owner.IsFalling && !Owner.IsStatsActive(CharacterStateType.Crippled);
        animation.SetBool((int)ANIM_PARAM.IsMove, isMoving, false);
        animation.SetBool((int)ANIM_PARAM.IsJump, Owner.IsFalling, false);
        animation.SetFloat((int)ANIM_PARAM.MoveSpeedRatio, Owner.MoveSpeed.ToFloat / (Owner.IsAiming ? 3 : 5), false);
    }

    /// <summary>
    /// Returns the next position of the model while the character walks. The model is a little slower than the character when it is ahead of the target, and
    /// a little faster when it is behind.
    /// </summary>
    public Vec3 SmoothLerp(Vec3 source, Vec3 dir, Vec3 target, float dt)
    {
        if (Owner.Info[CharacterPropertyType.FloatHeight] != VFixedPoint.Zero && source.Y < target.Y)
            source = source with { Y = source.Y + (target.Y - source.Y) * Math.Clamp(FloatSpeed * dt, 0, 1) };

        float speed = realVelocity.vec3.Length;
        if (speed < 0.001f)
            return (source - target).SquareLength < distMinThresholdSqt ? source : NormalLerp(source, target, 2, dt);

        float step = speed * dt, maxRise = (realVelocity.y.ToFloat + YUpMaxSpeed) * dt;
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

    /// <summary>Returns the next position of the model on the straight line to the target, never past it.</summary>
    public static Vec3 NormalLerp(Vec3 source, Vec3 target, float speed, float dt)
    {
        Vec3 way = target - source;
        float distance = way.Length, step = speed * dt;
        return distance < step || distance == 0 ? target : source + way * step / distance;
    }

    /// <summary>Returns the model's height after the next step towards the target. On its way it rises by at most <paramref name="yUpMax"/>.</summary>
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
