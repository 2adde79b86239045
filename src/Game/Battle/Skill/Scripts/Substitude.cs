using DravGame.CharacterScript;
using Engine.Physics;

namespace DravGame.Skill.SkillScript;

/// <summary>
/// Puts up a row of decoys, the first where the caster stands, and hides the caster among them. Decoys that would be in or behind a wall are put where the caster
/// stands instead.
/// </summary>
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
            VInt3 way = Caster.FaceDirection.SetV3Y(VFixedPoint.Zero) * i;
            // A hero whom a hook pulls to a decoy could not get out of a wall again, nor come back from beyond the edge of the map.
            bool isFree = !Rays.Nearest(Caster.Position.vec3 + Vec3.Up, way.vec3, way.magnitude.ToFloat, LayerManager.Mask.AllBlockBlink, out _);
            decoy.SetPosition(isFree ? GroundAt(way) : Caster.Position);
            decoy.SetLifeTime(LifeTime);
        }
        return true;
    }

    static int UnitOf(int skinId) => skinId == Skin ? SummonId2 : SummonId;
}
