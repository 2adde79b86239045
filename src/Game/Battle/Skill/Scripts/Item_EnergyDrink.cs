namespace DravGame.Skill.SkillScript;

/// <summary>Gives the caster a buff for as long as the caster drinks.</summary>
public sealed class Item_EnergyDrink : SkillScriptBase
{
    const int BuffId = 12304001;

    public override void OnEnterAttackState()
    {
        base.OnEnterAttackState();
        Engine.BuffMgr.AddBuff(Caster, Caster, BuffId, 0, false);
    }

    public override void OnExitAttackState()
    {
        base.OnExitAttackState();
        Engine.BuffMgr.RemoveBuff(Caster, BuffId);
    }
}
