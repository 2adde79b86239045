namespace DravGame;

/// <summary>Cues for projectiles. The projectile moves and ends its cue, and the template is all there is to see.</summary>
sealed class ProjectileCues : CueCatalogue
{
    protected override CueLine[] Lines =>
    [
        new("Projectile_Andrey_CloakProjectile Projectile_Archer_Arrow Projectile_Assassin_FlashGrenade Projectile_Commando_ElectroShot"),
        new("Projectile_Commando_EMPGrenade Projectile_CureArea Projectile_DDT_PoisonGas Projectile_Flamethrower_FireGrenade"),
        new("Projectile_Flamethrower_FuelBomb Projectile_Nurse_LightGrenade Projectile_Nurse_MoveHurtGrenade"),
        new("Projectile_Plover_Test Projectile_Plover_TracingBomb Projectile_Plover_Twine Projectile_PowerArrow Projectile_Spider_Web"),
        new("Projectile_TwoGun_ChargePulseShot Projectile_eff_Battery_Trajectory01 Projectile_eff_Booyah_Trajectory03"),
        new("Projectile_eff_BoxingCat_UltiSkill_Bullet Projectile_eff_Engineer_Trajectory01 Projectile_eff_KLY_Skill01"),
        new("Projectile_eff_KLY_Skill02 Projectile_eff_KLY_UltiSkill01 Projectile_eff_PD_Trajectory01 Projectile_eff_PD_Trajectory02"),
        new("Projectile_eff_PPT_Skil01 Projectile_eff_PPT_Trajectory02 Projectile_eff_PPT_Trajectory03 Projectile_eff_PPT_Trajectory04"),
        new("Projectile_eff_QN_Trajectory01 Projectile_eff_Robot_Trajectory01 Projectile_eff_TianYuan_Trajectory01"),
        new("Projectile_eff_TianYuan_Trajectory01_Crit Projectile_eff_TianYuan_Trajectory02 Projectile_eff_TianYuan_Trajectory03"),
        new("Projectile_eff_TianYuan_UltiSkill02 Projectile_eff_WeiLei_Skill01"),
        new("Projectile_eff_PPT_Trajectory01", Either(IsFriendly, Show(0, Here), Show(1, Here))),
    ];

    static Vec3? Here(ListedCue cue) => cue.Placement.Position;
}
