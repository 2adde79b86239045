/*
 * Holds a push's velocity, which MovingComponent reads on landing.
 */
namespace DravGame;

public partial class PushState : CharacterState
{
    /// <summary>
    /// Only with y above zero does landing end the push.
    /// </summary>
    public VInt3 PushVelocity { get; set; }
}
