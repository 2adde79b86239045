namespace DravGame;

/// <summary>State in which the main weapon goes on firing by itself at its last target.</summary>
public sealed class AutoCastState : CharacterState
{
    public Character? lockChar;

    protected override void OnStart() => lockChar = null;

    protected override void OnUpdate(VFixedPoint dt)
    {
        if (Owner.GetSkillBySlot(Character.MainSkillSlot) is not { } skill) return;
        if (IsHeld) lockChar = skill.Result.LockedChar;
        else if (lockChar is { IsLiving: false })
        {
            skill.Abort();
            TurnOffState();
            return;
        }
        if (!skill.IsCasting() && skill.IsResourcesEnough()) Owner.TriggerSkill(skill);
    }

    protected override void OnFinish()
    {
        if (!IsHeld && Owner.GetSkillBySlot(Character.MainSkillSlot) is { } skill && skill.IsCasting()) skill.Abort();
    }

    /// <summary>True while the player holds the stick of the main weapon.</summary>
    bool IsHeld => Owner.SkillComp?.GetInputType(Character.MainSkillSlot) < (int)InputType.Up;
}

/// <summary>State in which the character can aim at one target only.</summary>
public sealed class ForceLockTargetState : CharacterState
{
    public Character? lockedTarget;
}

/// <summary>State in which the shots of one skill always hit the head.</summary>
public sealed class HeadShotState : CharacterState
{
    public int SkillID;
}

/// <summary>State in which the shots of one skill pass through walls.</summary>
public sealed class ThroughWallState : CharacterState
{
    public int SkillID;
}

/// <summary>State in which aim assistance counts a larger area as the head of targets that stand well below the character.</summary>
public sealed class EasyHeadShotState : CharacterState
{
    public VFixedPoint Height = VFixedPoint.Create(1.5f);
    public VFixedPoint Scale = VFixedPoint.Create(1.19f);
}
