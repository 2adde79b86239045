/*
 * Gives named access to a skill's attributes and fills their basic values from the table rows. The
 * constructor calls Reload last, once the rows and Base exist. Reload writes to Base, whose setter
 * flags each changed attribute, and the next read through the indexer sums Base, Buff and Mod
 * again. Properties that read Define or Animation bypass this path, so neither buffs nor the
 * script can alter them.
 */
namespace DravGame.Skill;

// Access to a skill's attributes by name, and the table columns from which they are filled.
public sealed partial class SkillInfo
{
    public VFixedPoint ShootInterval => this[SkillPropertyType.ShootInterval];
    public VFixedPoint RegainDelay => this[SkillPropertyType.RegainDelay];
    public VFixedPoint OverheatPunish => this[SkillPropertyType.OverheatPunish];
    public VFixedPoint MaxChargeTime => this[SkillPropertyType.MaxChargeTime];
    public VFixedPoint MaxCount => this[SkillPropertyType.MaxCount];
    /// <summary>
    /// Above zero, the cast is paid with energy. This is the least that is needed, not the price:
    /// at 60, a character with 100 can cast and is left with 0.
    /// </summary>
    public VFixedPoint EnergyPerAtk => this[SkillPropertyType.EnergyPerAtk];
    public VFixedPoint ScriptArg1 => this[SkillPropertyType.ScriptArg1];
    public VFixedPoint AimMaxLimit => this[SkillPropertyType.AimMaxLimit];

    /// <summary>The aiming range of the skill; for a bow that of the fully drawn bow, since a bow at rest has hardly any range.</summary>
    public VFixedPoint DrawnReach => Drawn(SkillPropertyType.AimMaxLimit);

    /// <summary>The same as <see cref="MaxRange"/>, but for a bow always that of the fully drawn bow.</summary>
    public VFixedPoint DrawnMaxRange => Drawn(SkillPropertyType.TargetMaxRange);

    public VFixedPoint AimingMoveSpeed_pct => this[SkillPropertyType.AimingMoveSpeed_pct];
    public VFixedPoint MaxRange => this[SkillPropertyType.TargetMaxRange];
    public VFixedPoint MinRange => this[SkillPropertyType.TargetMinRange];
    public VFixedPoint AOEr => this[SkillPropertyType.AOEr];
    public VFixedPoint AOEa => this[SkillPropertyType.AOEa];
    public VFixedPoint AOEb => this[SkillPropertyType.AOEb];
    public VFixedPoint Targetr => this[SkillPropertyType.Targetr];
    public VFixedPoint Targeta => this[SkillPropertyType.Targeta];
    public VFixedPoint Targetb => this[SkillPropertyType.Targetb];
    public VFixedPoint ForcePlayTime => this[SkillPropertyType.ForcePlayTime];
    public VFixedPoint ConsumeTime => this[SkillPropertyType.ConsumeTime];

    // Values that come straight from the skill's table rows, since nothing changes them in a match.
    public VFixedPoint ScriptArg2 => Define.ScriptArg2;
    public VFixedPoint ScriptArg3 => Define.ScriptArg3;
    public VFixedPoint ScriptArg4 => Define.ScriptArg4;
    public VFixedPoint ScriptArg5 => Define.ScriptArg5;
    public VFixedPoint AimMinLimit => Define.AimMinLimit;
    public WeaponType WeaponType => (WeaponType)Define.WeaponType;
    public SkillAffectType SkillAffectType => (SkillAffectType)Define.AffectedCamp;
    public VFixedPoint Duration => Animation?.Duration ?? default;
    /// <summary>
    /// Zero without an animation row, so OnStateEnterAttack checks it before dividing by it.
    /// </summary>
    public VFixedPoint RealDuration => Animation?.RealDuration ?? default;

    /// <summary>
    /// Takes the script's part out of the sum again. Without growth or clamping, a basic 10 with a
    /// Mod of -8 reads as 2, and 2 - (-8) gives 10. Skills without Mod get the plain attribute.
    /// </summary>
    VFixedPoint Drawn(SkillPropertyType range) => this[range] - (Mod?[range] ?? VFixedPoint.Zero);

    /// <summary>Reads the skill's basic attributes from the table rows again. Values of missing rows stay as they are.</summary>
    public void Reload(TableSkill config)
    {
        // Only Base is written, so what buffs and the script have added survives a reload. An
        // equal value does not flag the attribute.
        Base[SkillPropertyType.ShootInterval] = config.ShootInterval;
        Base[SkillPropertyType.RegainDelay] = config.RegainDelay;
        Base[SkillPropertyType.OverheatPunish] = config.OverheatPunish;
        // Below zero, Ammo.Update regains no shots.
        Base[SkillPropertyType.RegainTime] = config.RegainTime;
        Base[SkillPropertyType.MaxChargeTime] = config.MaxChargeTime;
        // No column feeds the next two. Buffs are added to the scale, so it starts at one: a
        // buff's 0.2 makes a sum of 1.2.
        Base[SkillPropertyType.BuffTimeScale] = VFixedPoint.One;
        Base[SkillPropertyType.BuffTime] = VFixedPoint.Zero;
        Base[SkillPropertyType.MinDamage] = config.MinDamage;
        Base[SkillPropertyType.StdDamage] = config.StdDamage;
        Base[SkillPropertyType.HeadshotDamage] = config.HeadshotDamage;
        Base[SkillPropertyType.ScriptArg0] = config.ScriptArg0;
        Base[SkillPropertyType.ScriptArg1] = config.ScriptArg1;
        Base[SkillPropertyType.MaxCount] = config.MaxCount;
        Base[SkillPropertyType.EnergyPerAtk] = config.EnergyPerAtk;
        Base[SkillPropertyType.AimMaxLimit] = config.AimMaxLimit;
        Base[SkillPropertyType.AimingMoveSpeed_pct] = config.AimingMoveSpeed_pct;
        Base[SkillPropertyType.ProjectileLifeTime] = config.ProjectileTime;
        if (AOE is not null)
        {
            Base[SkillPropertyType.AOEr] = AOE.r;
            Base[SkillPropertyType.AOEa] = AOE.a;
            Base[SkillPropertyType.AOEb] = AOE.b;
            Base[SkillPropertyType.AOEtheta] = AOE.theta;
        }
        if (Projectile is not null) Base[SkillPropertyType.GravityScale] = Projectile.GravityScale;
        if (TargetSelection is not null) ReloadAim(TargetSelection);
        if (Animation is not null)
        {
            // Only the first attack frame becomes an attribute that buffs can shift.
            // GetAttackFrame takes frames 1 to 5 straight from the animation row.
            Base[SkillPropertyType.AtkFrm0] = Animation.AtkFrm0;
            Base[SkillPropertyType.ForcePlayTime] = Animation.ForcePlayTime;
            Base[SkillPropertyType.ConsumeTime] = Animation.ConsumeTime;
        }
        // Makes a new array, so that changing an element of BuffIDs leaves the table row alone.
        // Ids assigned since the last reload are dropped.
        BuffIDs = [.. config.BuffID];
    }

    void ReloadAim(TableSkillTargetSelect aim)
    {
        Base[SkillPropertyType.Targetr] = aim.r;
        Base[SkillPropertyType.Targeta] = aim.a;
        Base[SkillPropertyType.Targetb] = aim.b;
        Base[SkillPropertyType.TargetMaxRange] = aim.MaxRange;
        Base[SkillPropertyType.TargetMinRange] = aim.MinRange;
        // The launch speed comes from the aiming row, so a projectile row alone does not set it.
        Base[SkillPropertyType.ProjectileInitSpeed] = aim.InitThrowSpeed;
        Base[SkillPropertyType.MaxAssistAngle] = aim.MaxAssistAngle;
        Base[SkillPropertyType.VitalR] = aim.VitalR;
        Base[SkillPropertyType.VitalTheta] = aim.VitalTheta;
        Base[SkillPropertyType.VitalThickness] = aim.VitalThickness;
        Base[SkillPropertyType.HeadShotAngleEnhance] = aim.HeadShotAngleEnhance;
    }
}
