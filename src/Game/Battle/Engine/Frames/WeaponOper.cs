namespace DravGame;

/// <summary>How a player moved the stick of a weapon or a skill.</summary>
public sealed class WeaponOper
{
    /// <summary>As <see cref="LockedCharacterIndex"/>: the player points at a spot, and the assistance shall leave it alone.</summary>
    public const int Spot = -2;

    public int WeaponSlot;

    /// <summary>A number of <see cref="DravGame.InputType"/>.</summary>
    public int InputType;

    /// <summary>Far enough to count as aiming.</summary>
    public bool IsValidDrag;

    public VInt3 AimWorldDisplacement;

    /// <summary>Whom the aim assistance holds; -1 for nobody.</summary>
    public int LockedCharacterIndex;

    public bool IsLockHeadShot;

    public void CopyFrom(WeaponOper other)
    {
        WeaponSlot = other.WeaponSlot;
        InputType = other.InputType;
        IsValidDrag = other.IsValidDrag;
        AimWorldDisplacement = other.AimWorldDisplacement;
        LockedCharacterIndex = other.LockedCharacterIndex;
        IsLockHeadShot = other.IsLockHeadShot;
    }

    public static WeaponOper Clone(WeaponOper other)
    {
        var clone = new WeaponOper();
        clone.CopyFrom(other);
        return clone;
    }

    public override string ToString() =>
        $"WeaponOper:{{IsValidUp={IsValidDrag}, WeaponSlot={WeaponSlot}, AimWorldDisplacement={AimWorldDisplacement.vec3}}}, " +
        $"InputType={InputType}, LockedCharacterIndex={LockedCharacterIndex}, IsLockHeadShot={IsLockHeadShot}";
}
