namespace DravGame;

/// <summary>All values on which a character's move depends, taken at the start of the frame.</summary>
public record struct MovementInput
{
    public bool Alive;
    public int Camp;
    public bool CanWalk;

    /// <summary>Position of the character's feet.</summary>
    public VInt3 Position;

    public VInt3 Velocity;
    public VInt3 MoveDir;
    public VFixedPoint MoveSpeed;
    public VFixedPoint FloatHeight;
    public bool IsWalking, IsFalling, IsOnGround, IsForceStopWalking, IsPush, IsMoonWalking;

    public static readonly MovementInput Dummy = new() { Alive = true, Camp = -1, CanWalk = true, IsOnGround = true };

    public override readonly string ToString() =>
        $"Move Input: Alive: {Alive},Camp: {Camp},CanWalk: {CanWalk},Position: {Position},Velocity: {Velocity},MoveDir: {MoveDir}" +
        $",MoveSpeed: {MoveSpeed},FloatHeight: {FloatHeight},IsWalking: {IsWalking},IsFalling: {IsFalling},IsOnGround: {IsOnGround}" +
        $",IsForceStopWalking: {IsForceStopWalking},IsPush: {IsPush},IsMoonWalking: {IsMoonWalking}";
}
