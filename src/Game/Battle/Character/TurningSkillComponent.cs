using DravGame.Skill;

namespace DravGame;

/// <summary>Casts a monster's skill when its button has been released and the monster has turned to the target. Presses and drags are ignored.</summary>
public abstract class TurningSkillComponent(Character owner) : SkillComponent(owner)
{
    /// <summary>True while the skill whose button was released last waits for the monster to turn.</summary>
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
