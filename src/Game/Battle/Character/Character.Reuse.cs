namespace DravGame;

/// <summary>
/// A monster or summon that is gone comes again as the next of its kind, with the skills that it has. Making another
/// one would hold up the frame in which it appears.
/// </summary>
public partial class Character
{
    /// <summary>Seconds after which no shot, buff or target of its last life is left.</summary>
    public static readonly VFixedPoint ReuseDelay = VFixedPoint.Create(15);

    /// <summary>The logic frame in which it left the match.</summary>
    public int RemovedTick { get; set; }

    /// <summary>Only for kinds that keep nothing of a life in fields of their own.</summary>
    public virtual bool IsReusable => false;

    /// <summary>Forgets its last life. What belongs to the next one is set as for a new character.</summary>
    public virtual void Renew()
    {
        Info.OnPropertyChanged -= OnPropertyChanged;
        Info.Renew(CharacterID);
        SkillComp.Renew();
        RecycleLocalOpers();
        Blackboard.Clear();
        summons.Clear();
        skillAimingVectorMap.Clear();
        UnlockCharacterDirection();
        (curHP, PreviousHp, LifeTime, HeightToGround) = (VFixedPoint.Zero, VFixedPoint.Zero, VFixedPoint.Zero, VFixedPoint.Zero);
        (Velocity, FaceDirection, AimingVector, SkillCastDir) = (VInt3.zero, VInt3.zero, VInt3.zero, VInt3.forward);
        (SummonOwner, DieFunc, BtAI, SubState) = (null, null, null, null);
        IsFalling = IsOnGround = IsForceStopWalking = IsAiming = IsValidDrag = IsLockHeadShot = false;
        IsHangUpAI = IsBigSkillReady = IsSleep = isCrouch = false;
        LastHudTime = 0;
    }
}
