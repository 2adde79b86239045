using DravGame.Skill;

namespace DravGame;

/// <summary>Lets a monster fire only once it has turned to where it aims. Of the fingers on its skills it heeds the release alone.</summary>
public abstract class TurningSkillComponent(Character owner) : SkillComponent(owner)
{
    // The last release, while it waits for its cast.
    bool isCachTrigSkill;
    int cachTrigSkillSlot = SkillCondition.InvalidSlot;
    VInt3 cachTrigSkillDisplacement;

    public override void HandleWeaponOper(WeaponOper weaponOper)
    {
        Owner.IsValidDrag = weaponOper.IsValidDrag;
        if (!weaponOper.IsValidDrag || weaponOper.InputType != (int)InputType.Up) return;
        (isCachTrigSkill, cachTrigSkillSlot, cachTrigSkillDisplacement) = (true, weaponOper.WeaponSlot, weaponOper.AimWorldDisplacement);
    }

    public override void Update(VFixedPoint dt)
    {
        if (isCachTrigSkill && (Owner.FaceDirComp as TurningFaceDirectionComponent)?.IsRotateFinish() != false) Fire();
        base.Update(dt);
    }

    void Fire()
    {
        isCachTrigSkill = false;
        if (GetSkillBySlot(cachTrigSkillSlot) is not { } skill) return;
        Owner.AimingVector = cachTrigSkillDisplacement;
        Owner.SetSkillAimingVector(cachTrigSkillSlot, cachTrigSkillDisplacement);
        TriggerSkill(skill);
        skill.EnterAttack();
    }
}

public sealed class PatrolSkillComponent(Character owner) : TurningSkillComponent(owner);

public sealed class TurretSkillComponent(Character owner) : TurningSkillComponent(owner);
