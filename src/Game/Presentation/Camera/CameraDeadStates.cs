namespace DravGame;

/// <summary>Base class of the states for a dead character: the camera stands high.</summary>
public abstract class CameraWithTheDead : CameraState
{
    const float Height = 12;

    protected override void OnUpdate()
    {
        if (Target is not { } target) Goto(CameraStateRoot.ChildStateId.Init);
        else if (target.Alive) Goto(CameraStateRoot.ChildStateId.Follow);
        else Watch(target);
    }

    protected abstract void Watch(Character dead);

    protected static void RiseOver(Vec3 place)
    {
        Placement camera = Controller.Placement;
        float share = Clock.FrameTime * Controller.MaxFollowSpeed;
        if (camera.Position.Y < Height) camera.Position = Vec3.Lerp(camera.Position, place with { Y = Height }, share);
    }
}

/// <summary>Lets the camera rise over the body of the player's character.</summary>
public sealed class CameraStateDead : CameraWithTheDead
{
    /// <summary>Seconds after the death until the player may look around.</summary>
    const float RestSeconds = 1.5f;

    float timeElapsed;

    protected override void OnEnterState(object? param) => timeElapsed = 0;

    protected override void Watch(Character dead)
    {
        timeElapsed += Clock.FrameTime;
        if (HasCamps && timeElapsed >= RestSeconds) Goto(CameraStateRoot.ChildStateId.FreeMove);
        else RiseOver(dead.MoveComp.ActorPosition);
    }
}

/// <summary>Lets the player of a dead character look around.</summary>
public sealed class CameraStateFreeMove : CameraWithTheDead
{
    protected override void Watch(Character dead)
    {
        Controller.UpdateFreeMove();
        RiseOver(Controller.Placement.Position);
    }
}
