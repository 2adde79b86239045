using System;
using DravGame.CharacterScript;

namespace DravGame.Skill.SkillScript;

/// <summary>Throws a wall that stands for some seconds.</summary>
public sealed class JellyWallBuild : SkillScriptBase
{
    const int WallBuff = 19021, Talent = 1911100, TalentBuff = 1911101;

    static readonly VFixedPoint lifeTime = VFixedPoint.Create(5);

    Shield? shieldEntity;
    Action? onExpired;

    public override void OnProjectileImpact(Projectile projectile, VInt3 impactPos, Character? impactTarget, bool impactTerrain)
    {
        VInt3 place = GroundBelow(impactPos) ?? impactPos;
        Shield? wall = Caster.CreateSummon<Shield>(Whole(Info.ScriptArg0), place, Caster.AimingVector, CharacterType.Shield, false);
        if (wall is not null) wall.IsStatic = true;
        shieldEntity = wall;
        base.OnProjectileImpact(projectile, impactPos, impactTarget, false);
        if (wall is null) return;
        Engine.BuffMgr.AddBuff(wall, wall, WallBuff, SkillId, false);
        if (HasBuff(Caster, Talent)) Engine.BuffMgr.AddBuff(wall, wall, TalentBuff, SkillId, false);
        Engine.Timer.SetTimer(lifeTime, onExpired ??= RemoveShieldWhenExpired);
    }

    /// <summary>Called at the end of each wall's life time. Removes the caster's latest wall, even when the time of an earlier wall has ended.</summary>
    void RemoveShieldWhenExpired()
    {
        if (shieldEntity is not { Alive: true } wall) return;
        wall.Die(null, null, Character.DieType.normal);
        shieldEntity = null;
    }
}
