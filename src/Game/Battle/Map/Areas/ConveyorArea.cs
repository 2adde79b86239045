namespace DravGame;

/// <summary>Conveyor belt: carries the characters who are on it or in the air above it.</summary>
public sealed partial class ConveyorArea : BaseArea
{
    /// <summary>Speed of the conveyor belt in units of the world per second.</summary>
    public float ConveyorSpeed;

    /// <summary>Object whose forward direction the belt follows; null for that of the area itself.</summary>
    public Placement? ConveyorForward;

    VInt3 conveyVelocity;

    public override AreaType GetAreaType() => AreaType.Conveyor;

    public override void OnFirstFrame()
    {
        base.OnFirstFrame();
        Vec3 forward = (ConveyorForward.Live() ?? Placement).Forward;
        conveyVelocity = new VInt3(forward) * VFixedPoint.Create(ConveyorSpeed);
        this.CallSafely(static (belt, forward) => belt.LayBelt(forward), forward);
    }

    /// <summary>A push keeps its speed from frame to frame. That of the belt would add up in it, and throw the character across the map.</summary>
    public override void Affect(Character character, VFixedPoint dt)
    {
        if (!character.IsStatsActive(CharacterStateType.Push)) character.Velocity += conveyVelocity;
    }
}
