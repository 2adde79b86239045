namespace DravGame;

/// <summary>Opens a door for a while when something sets it off. What does so at any other time is lost.</summary>
public abstract class TrigDoorArea : BaseArea
{
    protected enum DoorState { CoolDown, Active, Opening, Closed }

    /// <summary>The door itself.</summary>
    public SceneObject? DoorActorObj;

    /// <summary>Seconds: from closing to the next opening, from being set off to opening, from opening to closing.</summary>
    public float CoolDownTime, ActiveTime, OpenTime;

    PhaseClock coolDown, active, open;

    /// <summary>Null when the map has no door there.</summary>
    protected TrigDoorAreaActor? Door { get; private set; }

    protected DoorState State { get; private set; }

    public bool IsOpen => State == DoorState.Opening;

    public abstract bool IsCanTrig();

    public override void OnFirstFrame()
    {
        base.OnFirstFrame();
        if (DoorActorObj.Live() is not { } door)
        {
            MDebug.LogError($"TrigDoorArea [{Name}]'s DoorActorObj is null!!");
            return;
        }
        Door = door.Get<TrigDoorAreaActor>();
        if (Door is null)
        {
            MDebug.LogError($"TrigDoorArea [{Name}]'s DoorActorObj must attach TrigDoorAreaActor!!");
            return;
        }
        (coolDown, active, open) = (new PhaseClock(CoolDownTime), new PhaseClock(ActiveTime), new PhaseClock(OpenTime));
    }

    public override void Init(BattleEngine engine)
    {
        base.Init(engine);
        (Door ?? DoorActorObj.Live()?.Get<TrigDoorAreaActor>()).CallSafely(static door => door.Init());
    }

    public override void Tick(VFixedPoint dt)
    {
        base.Tick(dt);
        switch (State)
        {
            case DoorState.CoolDown when coolDown.Tick(dt):
                State = DoorState.Closed;
                break;
            case DoorState.Closed when IsCanTrig():
                State = DoorState.Active;
                active.Restart();
                break;
            case DoorState.Active when active.Tick(dt):
                State = DoorState.Opening;
                open.Restart();
                Door.Live()?.OpenDoor();
                break;
            case DoorState.Opening when open.Tick(dt):
                State = DoorState.CoolDown;
                coolDown.Restart();
                Door.Live()?.CloseDoor();
                break;
        }
    }

    /// <summary>Seconds until it closes.</summary>
    protected float TimeToClosing(VFixedPoint dt) => OpenTime * (1 - open.Share(dt));
}
