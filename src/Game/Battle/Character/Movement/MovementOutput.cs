using System;

namespace DravGame;

/// <summary>Where a move ends, and what becomes of the character.</summary>
public record struct MovementOutput
{
    public VInt3 Position;
    public VInt3 Velocity;
    public bool IsOnGround, IsFalling;

    /// <summary>Something else than walking had a part in it.</summary>
    public bool IsAffectByOther;

    /// <summary>Velocity of the whole move, walking included.</summary>
    public VInt3 RealVelocity;

    /// <summary>-1 where there is no ground; equal outputs may differ in it.</summary>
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
