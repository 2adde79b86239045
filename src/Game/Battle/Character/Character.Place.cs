using System.Collections.Generic;

namespace DravGame;

// Position, facing direction and aim of a character.
public partial class Character
{
    static readonly VFixedPoint kneeHeight = VFixedPoint.Create(0.5f);
    static readonly VFixedPoint areaCheckHeight = VFixedPoint.Create(0.05f);

    readonly Dictionary<int, VInt3> skillAimingVectorMap = [];

    public VInt3 EyeRelativePos = new(VFixedPoint.Zero, EyeHeight, VFixedPoint.Zero);

    public VInt3 Velocity { get; set; }
    public VInt3 FaceDirection { get; set; }

    public virtual VInt3 EyePos => Position + EyeRelativePos;
    public VInt3 KneePos => Position.AddV3Y(kneeHeight);
    public VInt3 AreaCheckPos => Position.AddV3Y(areaCheckHeight);
    public VInt3 RightDirection => new(FaceDirection.z, VFixedPoint.Zero, -FaceDirection.x);

    /// <summary>Start point of the current skill's shots; the character's position when there is no current skill.</summary>
    public VInt3 ThrowPos
    {
        get
        {
            if (CurrentSkill?.TargetSelection is not { } row) return Position;
            return (Position + RightDirection * row.InitialPosX + FaceDirection * row.InitialPosZ).AddV3Y(row.InitialPosY);
        }
    }

    /// <summary>Puts the character and its visible actor at a position at once.</summary>
    public void SetPosition(VInt3 pos)
    {
        Position = pos;
        MoveComp.CallSafely(static (mover, place) => mover.SetPosition(place.vec3), pos);
    }

    /// <summary>
    /// Puts the character at the next position on its way, where something other than its feet moves it in every logic frame. Its visible actor flies there
    /// within a logic frame, where <see cref="SetPosition"/> would let it jump.
    /// </summary>
    public void CarryTo(VInt3 pos)
    {
        Position = pos;
        MoveComp.IsCarried = true;
    }

    /// <summary>Turns the character at once. A vertical direction is ignored, since it has no heading.</summary>
    public virtual void SetFaceDirection(VInt3 dir)
    {
        if (IsStatsActive(CharacterStateType.CannotRotate) || dir.NormalizeXZ() == VInt3.zero) return;
        FaceDirection = dir.Normalize();
    }

    public void SetSkillAimingVector(int slot, VInt3 aimingVector) => skillAimingVectorMap[slot] = aimingVector;
    public VInt3 GetSkillAimingVector(int slot) => skillAimingVectorMap.GetValueOrDefault(slot);

    /// <summary>How far the current skill has been charged, 0 to 1.</summary>
    public float SkilAimTimeRatio => CurrentSkill?.Skill?.Script?.AimTimeRatio.ToFloat ?? 0;

    public bool IsLockDirection { get; private set; }
    public int LockSkillSlot { get; private set; }
    public VInt3 LockDirection { get; private set; }

    /// <summary>Width of the cone within which one skill may be aimed, in radians from edge to edge.</summary>
    public VFixedPoint LockAngle { get; private set; } = FMath.Pi;

    /// <summary>Restricts the aim of one skill to a cone.</summary>
    public void LockCharacterDirection(int skillSlot, VInt3 direction, VFixedPoint angle) =>
        (IsLockDirection, LockSkillSlot, LockDirection, LockAngle) = (true, skillSlot, direction, angle);

    public void UnlockCharacterDirection() =>
        (IsLockDirection, LockSkillSlot, LockDirection, LockAngle) = (false, 0, VInt3.zero, FMath.Pi);

    /// <summary>
    /// Returns the direction in which a skill may aim: that of its stick, or the nearer edge of the aiming cone when the stick points outside it.
    /// </summary>
    public VInt3 CorrectJoystickDir(VInt3 dir, int skillSlot)
    {
        if (IsStatsActive(CharacterStateType.CannotRotate)) return FaceDirection;
        if (!IsLockDirection || skillSlot != LockSkillSlot) return dir;
        VInt3 centre = LockDirection.NormalizeXZ(), wanted = dir.NormalizeXZ();
        if (centre.sqrMagnitude == VFixedPoint.Zero || wanted.sqrMagnitude == VFixedPoint.Zero) return dir;
        if (VInt3.Dot(centre, wanted) >= FMath.Trig.Cos(LockAngle * VFixedPoint.Half)) return dir;

        VFixedPoint angle = FMath.Trig.acos(centre.x);
        if (centre.z < VFixedPoint.Zero) angle = FMath.TwoPi - angle;
        bool isRight = VInt3.Dot(VInt3.Cross(centre, wanted), VInt3.up) > VFixedPoint.Zero;
        angle += (isRight ? -LockAngle : LockAngle) * VFixedPoint.Half;
        VFixedPoint length = dir.magnitude;
        return new VInt3(FMath.Trig.Cos(angle) * length, VFixedPoint.Zero, FMath.Trig.Sin(angle) * length);
    }
}
