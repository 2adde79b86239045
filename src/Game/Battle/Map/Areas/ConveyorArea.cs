namespace DravGame;

/// <summary>A belt: carries whoever is on it or in the air above it.</summary>
public sealed partial class ConveyorArea : BaseArea
{
    /// <summary>Units a second.</summary>
    public float ConveyorSpeed;

    /// <summary>Looks where the belt runs; without one the area itself does.</summary>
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

    public override void Affect(Character character, VFixedPoint dt) => character.Velocity += conveyVelocity;
}
