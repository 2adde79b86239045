using System;

namespace DravGame;

/// <summary>The match is over: the camera rises.</summary>
public sealed class CameraStateEnd : CameraState
{
    Vec3 initOffset, currentOffset, basePos;
    float offsetAnimationElapsed, maxY;

    protected override void OnEnterState(object? param)
    {
        CameraController controller = Controller;
        maxY = controller.CamerMaxY;
        offsetAnimationElapsed = 0;
        initOffset = currentOffset = controller.Offset;
        basePos = controller.Placement.Position - controller.CameraOffset;
    }

    protected override void OnUpdate()
    {
        CameraController controller = Controller;
        float done = controller.OffsetAnimationDuration > 0 ? Math.Clamp(offsetAnimationElapsed / controller.OffsetAnimationDuration, 0, 1) : 1;
        float up = controller.OffsetCurveY?.At(done) ?? 0, back = controller.OffsetCurveZ?.At(done) ?? 0;
        currentOffset = new Vec3(currentOffset.X,
            (1 - up) * initOffset.Y + up * controller.OffsetYMax, (1 - back) * initOffset.Z + back * controller.OffsetZMax);
        controller.Placement.Position = basePos + Quat.FromAngles(0, controller.CameraRotate, 0) * currentOffset;
        offsetAnimationElapsed += Clock.FrameTime;
        bool isUp = done >= 0.99f || controller.Placement.Position.Y >= maxY;
        if (isUp && Engine?.Mode is LevelMode.Team or LevelMode.Rank) Goto(CameraStateRoot.ChildStateId.End_Move);
    }
}

/// <summary>Then it goes where the match was decided.</summary>
public sealed class CameraStateEndMove : CameraState
{
    const float Near = 1;

    Vec3 targetPos, curFollowOffset, moveSpeed;
    float moveDuration, curTime;

    public override void EnterState(object? param)
    {
        if (Engine?.GetFocusedCharacter() is null)
        {
            Goto(CameraStateRoot.ChildStateId.Init);
            return;
        }
        Vec3 from = Controller.Placement.Position;
        curFollowOffset = Controller.CameraOffset;
        if (MapDataHolder.Instance.Live()?.EndCameraFocusPoint.Live() is { } focus) targetPos = focus.Position;
        targetPos = targetPos with { Y = from.Y } + curFollowOffset;
        moveDuration = GameConst.EndCameraMoveTime.Number;
        moveSpeed = moveDuration > 0 ? ((targetPos - from) / moveDuration) with { Y = 0 } : Vec3.Zero;
        curTime = 0;
    }

    protected override void OnUpdate()
    {
        if (Target is null)
        {
            Goto(CameraStateRoot.ChildStateId.Init);
            return;
        }
        Placement camera = Controller.Placement;
        camera.Position = WithinMap(camera.Position + moveSpeed * Clock.FrameTime);
        curTime += Clock.FrameTime;
        if (Vec3.Distance(camera.Position, targetPos) < Near || curTime >= moveDuration) Goto(CameraStateRoot.ChildStateId.Complete);
    }
}
