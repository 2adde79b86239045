using DravGame.CharacterScript;

namespace DravGame.Skill.SkillScript;

/// <summary>Makes the victim the target of all weapons that circle the caster.</summary>
public sealed class PuppetMainRobotShoot : SkillScriptBase
{
    public override void OnSkillTakeEffect(Character character, VInt3 firePosition, VInt3 aoeCenter) => NotifySummonChangeTarget(character);

    void NotifySummonChangeTarget(Character enemy)
    {
        for (int i = 0; Caster.GetSummon<PuppetMainRobot>(i) is { } robot; i++) (robot.WeaponAi as PuppetMainWeaponAI)?.SetSwitchTarget(enemy);
    }
}
