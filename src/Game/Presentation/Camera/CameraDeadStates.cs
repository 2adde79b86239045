namespace DravGame;

/// <summary>Rises over the player's dead character.</summary>
public sealed class CameraStateDead : CameraState
{
    public const float Height = 12;

    /// <summary>Then the player may look around.</summary>
    const float RestSeconds = 1.5f;

    float timeElapsed;

    protected override void OnEnterState(object? param) => timeElapsed = 0;

    protected override void OnUpdate()
    {
        if (Target is not { } target)
        {
            Goto(CameraStateRoot.ChildStateId.Init);
            return;
        }
        if (target.Alive)
        {
            Goto(CameraStateRoot.ChildStateId.Follow);
            return;
        }
        timeElapsed += Clock.FrameTime;
        Placement camera = Controller.Placement;
        if (HasCamps && timeElapsed >= RestSeconds) Goto(CameraStateRoot.ChildStateId.FreeMove);
        else if (camera.Position.Y < Height)
            camera.Position = Vec3.Lerp(camera.Position, target.MoveComp.ActorPosition with { Y = Height }, Clock.FrameTime * Controller.MaxFollowSpeed);
    }
}

/// <summary>The dead look where they like.</summary>
public sealed class CameraStateFreeMove : CameraState
{
    protected override void OnUpdate()
    {
        if (Target is not { } target)
        {
            Goto(CameraStateRoot.ChildStateId.Init);
            return;
        }
        if (target.Alive)
        {
            Goto(CameraStateRoot.ChildStateId.Follow);
            return;
        }
        Controller.UpdateFreeMove();
        Placement camera = Controller.Placement;
        if (camera.Position.Y < CameraStateDead.Height)
            camera.Position = Vec3.Lerp(camera.Position, camera.Position with { Y = CameraStateDead.Height }, Clock.FrameTime * Controller.MaxFollowSpeed);
    }
}
