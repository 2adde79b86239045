namespace DravGame.Skill.SkillScript;

/// <summary>Makes the caster enter or leave a stance in which it cannot walk and fires only in an arc before it.</summary>
public sealed class FortState : SkillScriptBase
{
    /// <summary>Computer heroes only begin the stance in a fight. <see cref="PlantedStance"/> ends it when they want to walk.</summary>
    public override bool IsWorthCasting(VFixedPoint distance) => !Caster.Info.IsFortState;

    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        ToggleStance(72);
        return false;
    }
}
