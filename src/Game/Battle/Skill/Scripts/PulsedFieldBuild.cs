/*
 * Works in two steps around each attack frame: OnBeforeAttackFrame calls MakeRoom with the limit
 * and holds the caster still, then OnAfterAttackFrame builds the field and gives it its owner.
 */
using DravGame.CharacterScript;

namespace DravGame.Skill.SkillScript;

/// <summary>Lays a field that shocks enemies who come near. The number of fields of each caster is limited.</summary>
public sealed class PulsedFieldBuild : SkillScriptBase
{
    const int SummonID = 10011, SummonID1 = 10084, Skin = 701, MaxSummon = 6;

    /// <summary>
    /// Pools for a full set of fields per caster: a poolCount of 2 preloads 12 units.
    /// </summary>
    [SkillPreloadMeta]
    public static void OnPreload(TableSkill info, int skinId, int poolCount) => Character.Preload(UnitOf(skinId), poolCount * MaxSummon, skinId);

    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        MakeRoom<PulsedField>(MaxSummon);
        StandStill(Info.RealDuration);
        return true;
    }

    public override void OnAfterAttackFrame(int currentAttackFrame)
    {
        if (Build<PulsedField>(UnitOf(SkinId), AimedPlace) is not { } field) return;
        field.SetOwner(Caster);
        field.TurnOnState(CharacterStateType.Untargettable, ForGood);
    }

    static int UnitOf(int skinId) => skinId == Skin ? SummonID1 : SummonID;
}
