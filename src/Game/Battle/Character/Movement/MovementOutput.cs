using System;

namespace DravGame;

/// <summary>Result of a move: the new position and velocity, and whether the character stands or falls.</summary>
public record struct MovementOutput
{
    public VInt3 Position;
    public VInt3 Velocity;
    public bool IsOnGround, IsFalling;

    /// <summary>True when something besides walking had a part in the move, such as a fall, a push or an obstacle.</summary>
    public bool IsAffectByOther;

    /// <summary>Velocity of the character's whole move, walking included.</summary>
    public VInt3 RealVelocity;

    /// <summary>Height of the character above the ground; -1 without ground. Equality ignores it.</summary>
    public VFixedPoint HeightToGround;

    public static readonly MovementOutput Dummy = new() { IsOnGround = true, HeightToGround = VFixedPoint.Create(-1) };

    public void Init(in MovementInput input)
    {
        Position = input.Position;
        Velocity = RealVelocity = input.Velocity;
        IsOnGround = input.IsOnGround;
        IsFalling = input.IsFalling;
        IsAffectByOther = input.IsFalling || input.IsPush || input.Velocity.y < VFixedPoint.Zero;
        HeightToGround = VFixedPoint.Create(-1);
    }

    public readonly bool Equals(MovementOutput other) =>
        Position == other.Position && Velocity == other.Velocity && RealVelocity == other.RealVelocity
        && IsOnGround == other.IsOnGround && IsFalling == other.IsFalling && IsAffectByOther == other.IsAffectByOther;

    public override readonly int GetHashCode() => HashCode.Combine(Position, Velocity, RealVelocity, IsOnGround, IsFalling, IsAffectByOther);
}
