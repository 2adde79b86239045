using DravGame.CharacterScript;

namespace DravGame.Skill.SkillScript;

/// <summary>Leaves a burning barrel behind.</summary>
public sealed class FlameBarrelBuild : SkillScriptBase
{
    const int SummonID = 10018;

    [SkillPreloadMeta]
    public static void OnPreload(TableSkill info, int skinId, int poolCount) => Character.Preload(SummonID, poolCount, skinId);

    /// <summary>One barrel a cast, whatever the attack frames do.</summary>
    public override bool OnRealAttackUpdate(VFixedPoint dt)
    {
        base.OnRealAttackUpdate(dt);
        Build<FlameBarrel>(SummonID, Caster.Position);
        return true;
    }
}
