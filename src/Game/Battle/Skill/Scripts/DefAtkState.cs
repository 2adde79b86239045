namespace DravGame.Skill.SkillScript;

/// <summary>Switches between two weapons. A buff of the caster tells which weapon is in hand.</summary>
public sealed class DefAtkState : WeaponChange
{
    TableSkill Row => Condition.Define;

    [SkillPreloadMeta]
    public static void OnPreload(TableSkill info, int skinId, int poolCount) => BuffMgr.Preload(Whole(info.ScriptArg2), skinId, poolCount);

    /// <summary>Refuses while a third weapon is in hand. Its buff puts back what it has replaced, and would mix up all three.</summary>
    public override bool CanCast() => OtherWeapon is null ? Refuse(CastFailure.CannotSwitchWeapon) : base.CanCast();

    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        if (!Caster.IsOnGround) return false;
        int stance = Whole(Row.ScriptArg2);
        if (Engine.BuffMgr.IsCharacterHasBuff(Caster, stance))
        {
            Engine.BuffMgr.RemoveBuff(Caster, stance);
            PutInSlot(Character.MainSkillSlot, Whole(Row.ScriptArg0));
        }
        else
        {
            PutInSlot(Character.MainSkillSlot, Whole(Row.ScriptArg1));
            FireBuff(Caster, stance);
        }
        return false;
    }
}
