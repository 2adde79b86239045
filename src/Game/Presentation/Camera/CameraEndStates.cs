using System;

namespace DravGame;

/// <summary>Lets the camera rise when the match is over.</summary>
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

/// <summary>Moves the camera, once it has risen after a match, to the map's focus point, where the winners celebrate.</summary>
public sealed class CameraStateEndMove : CameraState
{
    /// <summary>
    /// Whose view it was when the camera set out. Not the controller's character: the end of a recording gives the view back to the player's own hero, and the
    /// camera would jump there instead of moving to the winners.
    /// </summary>
    Character? focused;

    Vec3 startPos, targetPos;
    float moveDuration, curTime;

    public override void EnterState(object? param)
    {
        focused = Engine?.GetFocusedCharacter();
        if (focused is null)
        {
            Goto(CameraStateRoot.ChildStateId.Init);
            return;
        }
        startPos = Controller.Placement.Position;
        Vec3 focus = MapDataHolder.Instance.Live()?.EndCameraFocusPoint.Live()?.Position ?? Vec3.Zero;
        targetPos = (focus + Controller.CameraOffset) with { Y = startPos.Y };
        moveDuration = GameConst.EndCameraMoveTime.Number;
        curTime = 0;
    }

    protected override void OnUpdate()
    {
        if (focused is null || Engine?.GetFocusedCharacter() != focused)
        {
            Goto(CameraStateRoot.ChildStateId.Init);
            return;
        }
        curTime += Clock.FrameTime;
        float share = curTime < moveDuration ? curTime / moveDuration : 1;
        Controller.Placement.Position = WithinMap(Vec3.Lerp(startPos, targetPos, share));
        if (share == 1) Goto(CameraStateRoot.ChildStateId.Complete);
    }
}
