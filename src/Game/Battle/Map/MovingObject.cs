namespace DravGame;

/// <summary>A part of the map that moves during the match.</summary>
public partial class MovingObject : SceneComponent
{
    /// <summary>Units a second by which it carries whoever stands on it.</summary>
    public VInt3 MoveVelocity { get; set; }
}
