namespace DravGame;

/// <summary>What one player did in one logic frame.</summary>
public sealed class PlayerOper : IRecyclable
{
    public int Index;

    public MovementOper? MovementOper { get; set; }
    public WeaponOper? WeaponOper { get; set; }
    public OutboundCommand? OutboundCommand { get; set; }

    public void OnSpawn() { }

    public void OnRecycle()
    {
        MovementOper = null;
        WeaponOper = null;
        OutboundCommand = null;
    }
}

public sealed class MovementOper
{
    public VInt3 MoveDir;
    public int InputType;
    public bool IsValidDrag;
}

public sealed class WeaponOper
{
    public int WeaponSlot;
    public int InputType;
    public bool IsValidDrag;
    public VInt3 AimWorldDisplacement;
    public int LockedCharacterIndex;
    public bool IsLockHeadShot;
}

/// <summary>A command of the HUD with its parameters.</summary>
public sealed class OutboundCommand
{
    public FrameOpCode Command;
    public byte[] ParamBytes = [];
}
