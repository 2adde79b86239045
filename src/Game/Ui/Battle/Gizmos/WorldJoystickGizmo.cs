namespace DravGame;

/// <summary>Shows on the ground where the touch stick for walking points. Movement by keys shows nothing.</summary>
public sealed class WorldJoystickGizmo : SceneComponent
{
    const float Height = 0.1f, SpotHeight = 0.01f;

    public WorldJoystick? Joystick;

    /// <summary>Circle below the hero while the stick for walking is held.</summary>
    [Saved] SceneObject MinCircle = null!;
    /// <summary>Mark one world unit from the hero, in the direction of the stick for walking.</summary>
    [Saved] SceneObject FallSpot = null!;
    /// <summary>Mark at the spot on the ground to which the stick for walking is dragged.</summary>
    [Saved] SceneObject DragSpot = null!;

    public override void OnFirstFrame() => Hide();

    public override void OnLateFrame()
    {
        if (BattleEngine.Current is not { State: BattleEngine.EState.Running } engine
            || engine.GetFocusedCharacter()?.Actor.Live() is not { } actor || Joystick.Live() is not { } stick
            || stick.State == WorldJoystick.StateEnum.Idle || stick.Finger is null)
        {
            Hide();
            return;
        }
        Vec3 feet = actor.Placement.Position, way = stick.WorldActualDisplacement;
        Placement.Position = feet + Vec3.Up * Height;
        MinCircle.Placement.Position = Placement.Position;
        Put(FallSpot, stick.IsValidDrag ? Placement.Position + way.Normalized : WeaponGizmo.DummyPos, way);
        Put(DragSpot, (Placement.Position + way) with { Y = feet.Y + SpotHeight }, way);
    }

    static void Put(SceneObject spot, Vec3 place, Vec3 way)
    {
        spot.Placement.Position = place;
        spot.Placement.TurnOnGround(GizmoShapes.YawFromForward(way));
    }

    void Hide() => MinCircle.Placement.Position = FallSpot.Placement.Position = DragSpot.Placement.Position = WeaponGizmo.DummyPos;
}
