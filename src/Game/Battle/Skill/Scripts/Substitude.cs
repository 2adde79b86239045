using DravGame.CharacterScript;

namespace DravGame.Skill.SkillScript;

/// <summary>Puts up a row of decoys, the first where the caster stands, and hides the caster among them.</summary>
public sealed class Substitude : SkillScriptBase
{
    const int SummonId = 10014, SummonId2 = 10064, Skin = 301, CasterBuff = 19;

    VFixedPoint SubstitudeNum => Info.ScriptArg0;
    VFixedPoint LifeTime => Info.ScriptArg1;

    [SkillPreloadMeta]
    public static void OnPreload(TableSkill info, int skinId, int poolCount) => Character.Preload(UnitOf(skinId), poolCount, skinId);

    /// <summary>Puts up one row of decoys and ends the attack at once, even when attack frames are still to come.</summary>
    public override bool OnRealAttackUpdate(VFixedPoint dt)
    {
        if (!Caster.IsOnGround) return true;
        base.OnRealAttackUpdate(dt);
        FireBuff(Caster, CasterBuff);
        for (int i = 0, count = Whole(SubstitudeNum); i < count; i++)
        {
            if (Caster.CreateSummon<SubstitudeAssassin>(UnitOf(SkinId), CharacterType.Summon, false) is not { } decoy) continue;
            decoy.SetOwner(Caster);
            decoy.SetPosition(Caster.Position + Caster.FaceDirection.SetV3Y(VFixedPoint.Zero) * i);
            decoy.SetLifeTime(LifeTime);
        }
        return true;
    }

    static int UnitOf(int skinId) => skinId == Skin ? SummonId2 : SummonId;
}
