using System.Collections.Generic;

namespace DravGame.Skill;

// Area damage: finds the characters in an area and hits them.
public partial class SkillScriptBase
{
    readonly List<Character> inAOETargets = [];

    public int GetAoeTargetsCount() => inAOETargets.Count;

    public void FireAoeDamage(VInt3 firePosition, Projectile? projectile)
    {
        if (Condition.Aoe is null) return;
        VInt3 centre = GetAoeCenterPosition(firePosition);
        FindTargets(centre);
        ApplyAoeDamage(firePosition, centre, projectile);
    }

    public virtual VInt3 GetAoeCenterPosition(VInt3 firePosition) =>
        Condition.Aoe?.Location == "Self" ? firePosition : firePosition + Result.MainVector;

    /// <summary>Finds all characters, friends and enemies, whose eyes are within the area that the skill hits.</summary>
    public void FindTargets(VInt3 aoePosition)
    {
        inAOETargets.Clear();
        switch (Condition.Aoe?.Shape)
        {
            case "Round": FindTargetsInRound(aoePosition); break;
            case "Sector": FindTargetsInSector(aoePosition); break;
            case "Rect": FindTargetsInRectangle(aoePosition); break;
        }
    }

    void FindTargetsInRound(VInt3 centre)
    {
        VFixedPoint r = Condition.Info.AOEr, h = Condition.Aoe!.Thickness;
        foreach (Character target in Caster.Engine.GetCharacters(CharacterType.All))
        {
            if (BattleUtilities.InCylinder(target.EyePos, target.Info.BodyRadius, centre, r, h)) inAOETargets.Add(target);
        }
    }

    /// <summary>Finds the characters in the sector that the skill hits, half of which lies to each side of the aim.</summary>
    void FindTargetsInSector(VInt3 centre)
    {
        VFixedPoint r = Condition.Info.AOEr, h = Condition.Aoe!.Thickness, theta = Condition.Info[SkillPropertyType.AOEtheta];
        VInt3 direction = Result.MainVector.NormalizeXZ();
        foreach (Character target in Caster.Engine.GetCharacters(CharacterType.All))
        {
            if (BattleUtilities.InSector(target.EyePos, target.Info.BodyRadius, centre, direction, r, h, theta)) inAOETargets.Add(target);
        }
    }

    /// <summary>Finds the characters in the rectangle that the skill hits, which extends from the centre along the aim.</summary>
    void FindTargetsInRectangle(VInt3 centre)
    {
        VFixedPoint length = Condition.Info.AOEa, halfWidth = Condition.Info.AOEb, h = Condition.Aoe!.Thickness;
        VInt3 aim = Result.MainVector == VInt3.zero ? VInt3.forward : Result.MainVector;
        VInt3 forward = aim.NormalizeXZ();
        foreach (Character target in Caster.Engine.GetCharacters(CharacterType.All))
        {
            if (BattleUtilities.InRect(target.EyePos, target.Info.BodyRadius, centre, forward, VInt3.up, length, halfWidth, h))
                inAOETargets.Add(target);
        }
    }

    /// <summary>Hits all characters that were found in the skill's area. A hit that a wall or shield stops does not count as a miss.</summary>
    public void ApplyAoeDamage(VInt3 firePosition, VInt3 aoePosition, Projectile? projectile)
    {
        bool isAnyoneHit = false;
        for (int i = 0; i < inAOETargets.Count; i++)
        {
            Character target = inAOETargets[i];
            if (!target.IsLiving) continue;
            if (!Condition.CheckAffectType(Caster, target) || !OnEnterAoeRange(target)) continue;
            isAnyoneHit = true;
            Caster.Engine.SkillMgr.ExecuteDamage(Caster, target, Condition, new DamageStatics
            {
                FirePosition = firePosition,
                FromPosition = aoePosition,
                TargetPosition = target.EyePos,
                IsPhysics = Condition.Aoe!.Block,
                IsAoe = true,
                RangeRatio = VFixedPoint.One,
                Projectile = projectile,
            });
        }
        inAOETargets.Clear();
        if (!isAnyoneHit) ConfirmMissTarget();
    }
}
