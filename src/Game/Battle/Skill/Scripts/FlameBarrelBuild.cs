using DravGame.CharacterScript;

namespace DravGame.Skill.SkillScript;

/// <summary>Puts a burning barrel where the caster stands.</summary>
public sealed class FlameBarrelBuild : SkillScriptBase
{
    const int SummonID = 10018;

    [SkillPreloadMeta]
    public static void OnPreload(TableSkill info, int skinId, int poolCount) => Character.Preload(SummonID, poolCount, skinId);

    /// <summary>Puts up one burning barrel and ends the attack at once, even when attack frames are still to come.</summary>
    public override bool OnRealAttackUpdate(VFixedPoint dt)
    {
        base.OnRealAttackUpdate(dt);
        Build<FlameBarrel>(SummonID, Caster.Position);
        return true;
    }
}
