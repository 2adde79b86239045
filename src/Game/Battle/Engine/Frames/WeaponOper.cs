namespace DravGame;

/// <summary>An operation of the stick of a weapon or skill.</summary>
public sealed class WeaponOper
{
    /// <summary>Value of <see cref="LockedCharacterIndex"/> when the player aims at a spot, which aim assistance must not change.</summary>
    public const int Spot = -2;

    public int WeaponSlot;

    /// <summary>Phase of the touch on the stick, as a value of <see cref="DravGame.InputType"/>.</summary>
    public int InputType;

    /// <summary>True when the stick is far enough from its middle to count as aiming.</summary>
    public bool IsValidDrag;

    public VInt3 AimWorldDisplacement;

    /// <summary>Index of the character at whom aim assistance points; -1 for none.</summary>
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
