namespace DravGame;

/// <summary>The main weapon goes on firing by itself at whom it aimed at last.</summary>
public sealed class AutoCastState : CharacterState
{
    public Character? lockChar;

    protected override void OnStart() => lockChar = null;

    protected override void OnUpdate(VFixedPoint dt)
    {
        if (Owner.GetSkillBySlot(Character.MainSkillSlot) is not { } skill) return;
        if (IsHeld) lockChar = skill.Result.LockedChar;
        else if (lockChar?.CurrHP <= VFixedPoint.Zero)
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

    /// <summary>The player has not let go of the weapon's stick.</summary>
    bool IsHeld => Owner.SkillComp?.GetInputType(Character.MainSkillSlot) < (int)InputType.Up;
}

/// <summary>Can aim at nobody else.</summary>
public sealed class ForceLockTargetState : CharacterState
{
    public Character? lockedTarget;
}

/// <summary>Shots of the skill hit the head.</summary>
public sealed class HeadShotState : CharacterState
{
    public int SkillID;
}

/// <summary>Shots of the skill pass walls.</summary>
public sealed class ThroughWallState : CharacterState
{
    public int SkillID;
}

/// <summary>What the aim assistance takes for the head is larger.</summary>
public sealed class EasyHeadShotState : CharacterState
{
    public VFixedPoint Height = VFixedPoint.Create(1.5f);
    public VFixedPoint Scale = VFixedPoint.Create(1.19f);
}
