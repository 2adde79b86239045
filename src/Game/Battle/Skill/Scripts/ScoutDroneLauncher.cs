using DravGame.CharacterScript;

namespace DravGame.Skill.SkillScript;

/// <summary>Sends a drone up and over to the aimed place, where it hovers a little above the ground.</summary>
public sealed class ScoutDroneLauncher : SkillScriptBase
{
    const int summonID1 = 10002, summonID2 = 10075, Skin = 201;

    static readonly VInt3 AirPos = new(0, 10, 0);
    static readonly VFixedPoint hover = VFixedPoint.Create(3);

    VFixedPoint Lifespan => Info.ScriptArg0;

    [SkillPreloadMeta]
    public static void OnPreload(TableSkill info, int skinId, int poolCount) => Character.Preload(UnitOf(skinId), poolCount, skinId);

    /// <summary>Sends one drone and ends the attack at once, even when attack frames are still to come.</summary>
    public override bool OnRealAttackUpdate(VFixedPoint dt)
    {
        base.OnRealAttackUpdate(dt);
        VInt3 start = Caster.EyePos, aimed = start + Result.MainVector.SetV3Y(hover);
        if (Build<ScoutDrone>(UnitOf(SkinId), start) is not { } drone) return true;
        drone.SetOwner(Caster);
        drone.TargetPosition1 = start + AirPos;
        drone.TargetPosition2 = aimed + AirPos;
        drone.TargetPosition = AboveGround(drone.TargetPosition2) ?? aimed;
        drone.Lifespan = drone.LeftTime = Lifespan;
        drone.TurnOnState(CharacterStateType.Untargettable, Lifespan);
        return true;
    }

    /// <summary>
    /// Returns the point where the drone hovers above the ground; null when no ground is found. The search goes down by twice the place's distance from the
    /// map's origin.
    /// </summary>
    static VInt3? AboveGround(VInt3 place) => GroundBelow(place, place.magnitude.ToFloat * 2)?.AddV3Y(hover);

    static int UnitOf(int skinId) => skinId == Skin ? summonID2 : summonID1;
}
