namespace DravGame.Skill.SkillScript;

/// <summary>Gives the caster a buff for as long as the caster drinks.</summary>
public sealed class Item_EnergyDrink : SkillScriptBase
{
    const int BuffId = 12304001;

    /// <summary>The buff comes with the first frame, when the drink is paid: one that is broken off before would heal for nothing.</summary>
    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        if (currentAttackFrame == 0) Engine.BuffMgr.AddBuff(Caster, Caster, BuffId, 0, false);
        return true;
    }

    public override void OnExitAttackState()
    {
        base.OnExitAttackState();
        Engine.BuffMgr.RemoveBuff(Caster, BuffId);
    }
}
