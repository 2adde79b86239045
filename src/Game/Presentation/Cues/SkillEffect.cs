using System;

namespace DravGame.Skill;

/// <summary>
/// Plays what is seen and heard of one skill of one character. Reads the simulation but never changes anything in it, so it may use the clock.
/// </summary>
public sealed partial class SkillEffect(SkillCondition skill)
{
    readonly CmtMgr cmtMgr = new();
    readonly Blackboard blackBoard = new("Skill");

    Cinematic? cmtAimming;

    /// <summary>True when the next attack must play the start cue again. Automatic multi-shot weapons play it only once each time they are triggered.</summary>
    bool firstTriggered;

    /// <summary>Game time at which the skill fired last, in seconds; negative before the first shot of an attack.</summary>
    float lastAttackTime;

    /// <summary>Where a shield has stopped the shot that is being fired; the origin if none has.</summary>
    Vec3 lastImpactPositin;

    /// <summary>True when the shot that is being fired comes from an automatic single-shot weapon and has hit a character.</summary>
    bool isOneShotHit;

    /// <summary>The logic frame of the skill's last vital attack; -1 before the first.</summary>
    public int LastVitalAttackTime { get; set; } = -1;

    Character Caster => skill.Owner;
    TableSkill Row => skill.Define;
    WeaponType Weapon => skill.Info.WeaponType;

    /// <summary>True when the match is shown on the screen and this client keeps up with it.</summary>
    bool IsShown => Caster.Engine.NeedPlayPresentation;

    /// <summary>Returns the values that all cues of the skill share.</summary>
    public Blackboard GetBlackboard() => blackBoard;

    /// <summary>Plays a cue. Ids below 1 stand for none. An error in a cue is logged and goes no further.</summary>
    public Cinematic? PlayCmt(int id, CinematicInfo info)
    {
        if (id < 1 || !IsShown) return null;
        info.SkillInfo = skill;
        try
        {
            return cmtMgr.PlayCMT(id, info, SkinId);
        }
        catch (Exception failure)
        {
            MDebug.LogError("exception in play skill fx");
            MDebug.LogError(failure);
            return null;
        }
    }

    public Cinematic? PlayCmt(int id, VInt3 position) => PlayCmt(id, Cue(position.vec3));

    /// <summary>Plays a cue on a character. On the caster it ends with the skill, on all others with the character.</summary>
    public void PlayCmtOn(Character bearer, int id)
    {
        if (bearer == Caster) PlayCmt(id, new CinematicInfo { Owner = bearer });
        else if (IsShown) bearer.EffectComp.PlayCmt(id, SkinId);
    }

    public void ReleaseAll() => cmtMgr.RemoveAll();

    /// <summary>Sets the speed of the caster's animation; 1 is normal.</summary>
    public void ChangeSpeed(float speed) => Caster.AnimComp.AnimCtrl.Live()?.SetFloat((int)ANIM_PARAM.ActionPlaySpeed, speed, false);

    public bool IsSkillHeadshot() => Row.GetHeadshot && skill.Result.LockedChar is not null && skill.Result.Error <= VFixedPoint.Zero;

    /// <summary>
    /// Ends the cues of an automatic multi-shot weapon, and lets its next attack play the start cue again. Called when the weapon is triggered or overheats.
    /// </summary>
    public void CheckMultiDamageWeaponCmtStatus()
    {
        if (Weapon != WeaponType.AutomaticMultiShot) return;
        ReleaseAll();
        firstTriggered = true;
    }

    public void OnOverheat(VFixedPoint timeLeft) => CheckMultiDamageWeaponCmtStatus();
    public void OnTrigger() => CheckMultiDamageWeaponCmtStatus();

    public void OnEnterAimState()
    {
        if (Row.HasAimState) cmtAimming = PlayCmt(Row.AimCMT, Cue());
    }

    public void OnFinishAim()
    {
        if (cmtAimming is not null) cmtMgr.RemoveCmt(cmtAimming, true);
        cmtAimming = null;
    }

    public void OnEnterAttack()
    {
        lastAttackTime = -1;
        if (firstTriggered || Weapon != WeaponType.AutomaticMultiShot) PlayFireFx();
        // While this client catches up, nothing is shown. The start cue of a weapon that is still held then comes with its next attack.
        firstTriggered &= !IsShown;
    }

    /// <summary>Shows a shot of the skill. Called after the shot has dealt its damage.</summary>
    public void OnAttackFrame(int index)
    {
        float arrival = PlayTrajectoryFx(lastAttackTime < 0 ? 0 : lastAttackTime - Clock.GameTime, isOneShotHit);
        ShowStrikes(arrival);
        isOneShotHit = false;
        lastAttackTime = Clock.GameTime;
        lastImpactPositin = default;
    }

    public void OnFinishAttack() { }

    public void OnFinishSkill(bool isAbort)
    {
        firstTriggered = false;
        if (isAbort || Weapon is WeaponType.AutomaticMultiShot or WeaponType.AutomaticUnlimit) ReleaseAll();
    }

    public void OnShield(Character shield, VInt3 impactPosition)
    {
        lastImpactPositin = impactPosition.vec3;
        PlayCmt(Row.ShieldCMT, new CinematicInfo { Blackboard = blackBoard, TargetPos = lastImpactPositin });
    }

    /// <summary>Shows a hit. Called for every character that the skill strikes.</summary>
    public void OnHit(Character victim, Damage? damage)
    {
        isOneShotHit |= Weapon == WeaponType.AutomaticOneShot;
        bool isVital = damage is { IsVital: true };
        if (isVital) LastVitalAttackTime = victim.Engine.Ticks;
        if (!IsShown) return;
        if (victim.Actor.Live() is null)
            MDebug.LogError($"CMT Error victim.Actor == null:{Row.HeadshotCMT} {Row.BodyshotCMT} CharacterName : {victim.CharacterName}");
        if (IsSkillHeadshot()) PlayHeadShotFx(victim, isVital);
        else PlayBodyShotFx(victim, isVital);
    }

    /// <summary>Shows where the shot went, and what part of the scene it has hit.</summary>
    public void PlaySecondTriggerFx()
    {
        PlayCmt(Row.SecondTrgCMT, Caster.EyePos);
        PlayImpactFx();
    }

    void PlayFireFx()
    {
        // This cue is the muzzle flash of weapons that have no cue for the flight of their shots.
        if (IsShown && skill.IsMainWeapon() && skill.IsAutomatic()) Caster.Actor.Live()?.AimAt(skill.Result.MainVector.vec3);
        CinematicInfo fire = Cue(Caster.EyePos.vec3);
        fire.IsHeadShot = IsSkillHeadshot();
        fire.ErrorAngle = skill.Result.ErrorAngle;
        PlayCmt(Row.StartCMT, fire);
        if (Row.ReloadFor == 0) return;
        float seconds = skill.Info.ForcePlayTime.ToFloat;
        ChangeSpeed(skill.Animation is { } animation && seconds > 0 ? animation.Duration.ToFloat / seconds : 1);
        CinematicInfo reload = Cue();
        PlayCmt(GameConst.CmtCommonReload, reload);
    }

    /// <summary>Shows the flight of the shot. Returns the seconds until the shot arrives.</summary>
    float PlayTrajectoryFx(float delta, bool isHit)
    {
        if (!IsShown || Row.TriSkillCMT < 1) return 0;
        if (Caster.Actor.Live() is not { } actor)
        {
            MDebug.LogError("Null in PlayTrajectoryEffect,Skill Caster is null? False");
            return 0;
        }
        actor.AimAt(skill.Result.MainVector.vec3);
        Vec3 eye = actor.Placement.Position + new Vec3(0, Character.EyeHeight.ToFloat, 0);
        // This position is set only when a shield has stopped the shot.
        bool isShielded = lastImpactPositin != default;
        var shot = PlayCmt(Row.TriSkillCMT, new CinematicInfo
        {
            Blackboard = blackBoard,
            Owner = Caster,
            DeltaTime = delta,
            IsHit = isHit,
            TargetPos = isShielded ? lastImpactPositin : eye + skill.Result.MainVector.vec3,
            IsHeadShot = IsSkillHeadshot(),
            IsVital = LastVitalAttackTime == Caster.Engine.Ticks,
            ErrorAngle = skill.Result.ErrorAngle,
        });
        return shot is ListedCue { Arrival: var arrival } ? arrival : 0;
    }

    /// <summary>Plays the impact just in front of the wall, so that it is seen.</summary>
    void PlayImpactFx()
    {
        if (!IsShown || Row.ImpactCMT < 1 || skill.Result is not { LockedChar: null, HitPhysicsCollider: { } hit }) return;
        ShowImpact(Cue(Row.TakeEffectType == "AOE" ? hit.Point : Caster.EyePos.vec3 + skill.Result.MainVector.vec3 * 0.94f));
    }

    void ShowImpact(CinematicInfo impact) => ShowWithShot(() => PlayCmt(Row.ImpactCMT, impact));

    void PlayBodyShotFx(Character victim, bool isVital)
    {
        if (Row.BodyshotCMT < 1) return;
        VInt3 way = skill.Result.MainVector;
        if (way == VInt3.zero) way = victim.Position - Caster.Position;
        if (way == VInt3.zero) way = VInt3.right;
        CinematicInfo hit = Hit(victim, eHangPoint.Impact, -way, isVital);
        hit.TargetPos = (hit.Target ?? victim.Actor.Live()?.Object)?.Placement.Position ?? default;
        ShowWithShot(() => victim.EffectComp.PlayHitCmt(Row.BodyshotCMT, hit, SkinId));
    }

    void PlayHeadShotFx(Character victim, bool isVital)
    {
        if (Row.HeadshotCMT < 1) return;
        VInt3 way = skill.Result.MainVector == VInt3.zero ? victim.FaceDirection : skill.Result.MainVector;
        CinematicInfo hit = Hit(victim, eHangPoint.Headshot, -way, isVital);
        hit.IsHeadShot = true;
        ShowWithShot(() => victim.EffectComp.PlayHitCmt(Row.HeadshotCMT, hit, SkinId));
    }

    CinematicInfo Hit(Character victim, eHangPoint place, VInt3 direction, bool isVital) => new()
    {
        Blackboard = blackBoard,
        Owner = Caster,
        TargetCharacter = victim,
        Target = victim.Actor.Live()?.GetHangPoint(place, 0),
        TargetDir = direction.vec3,
        IsVital = isVital,
    };

    int SkinId => Caster.Info.SkinInfo?.ID ?? 0;

    CinematicInfo Cue() => new() { Blackboard = blackBoard, Owner = Caster };
    CinematicInfo Cue(Vec3 place) => new() { Blackboard = blackBoard, Owner = Caster, Result = skill.Result, TargetPos = place };
}
