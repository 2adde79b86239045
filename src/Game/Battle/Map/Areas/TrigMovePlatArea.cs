using System.Collections.Generic;

namespace DravGame;

/// <summary>
/// Base class of platforms that wait for a trigger, make one round along their path with a stop at each point, then rest. The simulation moves the platform;
/// the scene object and the characters on it follow.
/// </summary>
public abstract class TrigMovePlatArea : BaseArea
{
    enum MovePlatState { Sleep, WaitActive, Moving, CoolDown }

    enum MoveSubState { MoveToTarget, StayInPlace }

    public SceneObject? PlatObject;

    /// <summary>Points of the path. The platform starts at the first one and comes back to it.</summary>
    public Placement?[] MovePathNode = [];

    /// <summary>Match time in seconds before which the platform does not move.</summary>
    public float StartTime;

    /// <summary>Seconds for which the platform stops at each point.</summary>
    public float StayTime;

    /// <summary>Seconds for which the platform rests after a round along its path.</summary>
    public float CoolDownTime;

    /// <summary>Speed of the platform in units of the world per second.</summary>
    public float MoveSpeed;

    readonly List<VInt3> movePathPosList = [];
    MovePlatState state;
    VFixedPoint startTime, moveSpeed;
    PhaseClock stay, coolDown;
    VInt3 logicPos, movingVelocity;
    MoveSubState moveSubState;
    int moveTargetIndex;

    /// <summary>Component that moves the platform; null when the map has set up the platform wrongly, so that it never moves.</summary>
    MovingObject? movingObject;

    /// <summary>True when the waiting platform should start on a round along its path.</summary>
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
            if (point.Live() is not null) movePathPosList.Add(new VInt3(point!.Position));
        }
        if (movePathPosList.Count < 2)
        {
            MDebug.LogError(Name + " need at least two path node");
            return;
        }
        (startTime, moveSpeed) = (VFixedPoint.Create(StartTime), VFixedPoint.Create(MoveSpeed));
        (stay, coolDown) = (new PhaseClock(StayTime, isStrict: true), new PhaseClock(CoolDownTime, isStrict: true));
        logicPos = movePathPosList[0];
        movingObject = plat.Get<MovingObject>();
        if (movingObject is not null) return;
        movingObject = plat.Add<MovingObject>();
        MapDataHolder.Instance.Live()?.MovingObjects.Add(movingObject);
    }

    public override void Tick(VFixedPoint dt)
    {
        base.Tick(dt);
        movingVelocity = VInt3.zero;
        if (Engine is null || movingObject.Live() is not { } moving) return;
        switch (state)
        {
            case MovePlatState.Sleep when dt * Engine.Ticks > startTime:
                state = MovePlatState.WaitActive;
                break;
            case MovePlatState.WaitActive when IsActive():
                state = MovePlatState.Moving;
                Head(1);
                break;
            case MovePlatState.Moving when PlatMove(dt):
                state = MovePlatState.CoolDown;
                coolDown.Restart();
                break;
            case MovePlatState.CoolDown when coolDown.Tick(dt):
                state = MovePlatState.WaitActive;
                break;
        }
        moving.Placement.Position = logicPos.vec3;
        moving.MoveVelocity = movingVelocity;
    }

    /// <summary>Moves the platform by one frame. True when its round along the path is over.</summary>
    public bool PlatMove(VFixedPoint dt)
    {
        if (movePathPosList.Count < 2) return true;
        if (moveSubState == MoveSubState.MoveToTarget)
        {
            MoveToTarget(dt);
            return false;
        }
        if (moveTargetIndex == 0) return true;
        if (stay.Tick(dt)) Head((moveTargetIndex + 1) % movePathPosList.Count);
        return false;
    }

    void Head(int target) => (moveSubState, moveTargetIndex) = (MoveSubState.MoveToTarget, target);

    /// <summary>Moves the platform towards its next point. In the frame of its arrival it still carries characters at full speed.</summary>
    void MoveToTarget(VFixedPoint dt)
    {
        VInt3 target = movePathPosList[moveTargetIndex], way = target - logicPos;
        VFixedPoint distance = way.magnitude, step = dt * moveSpeed;
        VInt3 direction = distance > VFixedPoint.Zero ? way / distance : VInt3.zero;
        movingVelocity = direction * moveSpeed;
        if (distance > step)
        {
            logicPos += direction * step;
            return;
        }
        logicPos = target;
        moveSubState = MoveSubState.StayInPlace;
        stay.Restart();
    }
}
