namespace DravGame;

/// <summary>
/// Base class of areas that open a door for a while when they are triggered. Triggers during the cooldown or while the door is open are lost.
/// </summary>
public abstract class TrigDoorArea : BaseArea
{
    protected enum DoorState { CoolDown, Active, Opening, Closed }

    /// <summary>Scene object of the door.</summary>
    public SceneObject? DoorActorObj;

    /// <summary>Seconds from closing the door until it can open again.</summary>
    public float CoolDownTime;

    /// <summary>Seconds from the trigger to the opening of the door.</summary>
    public float ActiveTime;

    /// <summary>Seconds for which the door stays open.</summary>
    public float OpenTime;

    PhaseClock coolDown, active, open;

    /// <summary>The door that the area opens; null when the map does not name a valid one.</summary>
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

    /// <summary>Returns the seconds until the door closes.</summary>
    protected float TimeToClosing(VFixedPoint dt) => OpenTime * (1 - open.Share(dt));
}
