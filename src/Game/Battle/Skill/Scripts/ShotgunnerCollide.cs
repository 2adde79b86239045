using System.Collections.Generic;

namespace DravGame.Skill.SkillScript;

/// <summary>A charge ahead, which pushes every enemy hero on the way along to its end.</summary>
public sealed class ShotgunnerCollide : SkillScriptBase
{
    const int HitCue = GameConst.CmtCommonShake;

    static readonly VFixedPoint pushDuration = VFixedPoint.Create(0.4f), pushDistance = VFixedPoint.Create(8), stopTime = VFixedPoint.Create(0.1f);
    static readonly VFixedPoint shoveTime = VFixedPoint.Create(0.2f);

    /// <summary>Square of the horizontal distance to the caster, in units, within which the charge hits an enemy.</summary>
    static readonly VFixedPoint sqrReach = VFixedPoint.Create(5);
    /// <summary>Height in units above the caster from which on the charge misses an enemy.</summary>
    static readonly VFixedPoint step = VFixedPoint.Half;

    readonly HashSet<int> affectedCharacters = [];
    VFixedPoint pushLeftTime;
    VInt3 initialPosition;

    [SkillPreloadMeta]
    public static void OnPreload(TableSkill info, int skinId, int poolCount) => CmtMgr.Preload(HitCue, skinId, poolCount, 0);

    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        if (currentAttackFrame == 0)
        {
            pushLeftTime = Caster.IsOnGround ? pushDuration : VFixedPoint.Zero;
            if (Caster.IsOnGround) Charge();
        }
        ExposeCheck();
        return false;
    }

    /// <summary>Ends the attack together with the charge, even when attack frames are still to come.</summary>
    public override bool OnRealAttackUpdate(VFixedPoint dt)
    {
        base.OnRealAttackUpdate(dt);
        pushLeftTime -= dt;
        if (pushLeftTime < VFixedPoint.Zero) return true;
        CollisionTest();
        return false;
    }

    public override void OnSkillTakeEffect(Character character, VInt3 firePosition, VInt3 aoeCenter)
    {
        affectedCharacters.Add(character.CharacterIndex);
        FireBuff(character, Whole(Info.ScriptArg0));
        character.Push(Caster.SkillCastDir * GetEnermyPushSpeed(shoveTime), shoveTime);
        PlayCue(HitCue, Caster);
    }

    public override void OnExitAttackState()
    {
        base.OnExitAttackState();
        affectedCharacters.Clear();
    }

    void Charge()
    {
        Caster.SetFaceDirection(Caster.SkillCastDir);
        initialPosition = Caster.Position;
        Dash(Caster.SkillCastDir, pushDistance, pushDuration, stopTime);
    }

    void CollisionTest()
    {
        foreach (Character player in Engine.GetCharacters(CharacterType.Player))
        {
            if (IsTouched(player)) TakeEffectOn(player, null, Caster.EyePos, Caster.EyePos);
        }
    }

    bool IsTouched(Character player)
    {
        if (player.Camp == Caster.Camp || !player.IsLiving || player.IsStatsActive(CharacterStateType.Tumbler)) return false;
        VInt3 way = player.Position - Caster.Position;
        return way.y < step && !affectedCharacters.Contains(player.CharacterIndex) && way.SetV3Y(VFixedPoint.Zero).sqrMagnitude < sqrReach
            && !IsBehindWall(player);
    }

    /// <summary>Returns the speed in units per second that takes a pushed enemy to the end of the charge in the given time.</summary>
    VFixedPoint GetEnermyPushSpeed(VFixedPoint time) =>
        (pushDistance - (Caster.Position - initialPosition).SetV3Y(VFixedPoint.Zero).magnitude) / time;
}
