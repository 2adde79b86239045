namespace DravGame.Skill.SkillScript;

/// <summary>The caster rises towards the aimed place, drifts over it, slams down and strikes.</summary>
public sealed class JetCrash : SkillScriptBase
{
    const int SlamCue = GameConst.CmtFlamethrowerBump;

    static readonly VFixedPoint driftSpeed = VFixedPoint.One, H = VFixedPoint.Create(6);
    static readonly VInt3 slamVelocity = new(0, -80, 0);

    /// <summary>Seconds for which the caster rises towards the aimed place.</summary>
    static readonly VFixedPoint T0 = VFixedPoint.Create(0.2f);
    /// <summary>Seconds for which the caster drifts over the aimed place.</summary>
    static readonly VFixedPoint T1 = VFixedPoint.Create(0.3f);
    /// <summary>Seconds for which the caster slams down on the aimed place.</summary>
    static readonly VFixedPoint T2 = VFixedPoint.Create(0.1f);

    VInt3 directionXZ;
    bool isRising;

    [SkillPreloadMeta]
    public static void OnPreload(TableSkill info, int skinId, int poolCount) => CmtMgr.Preload(SlamCue, skinId, poolCount, 0);

    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        ExposeCheck();
        switch (currentAttackFrame)
        {
            case 0:
                Rise(Result.MainVector.SetV3Y(VFixedPoint.Zero));
                break;
            case 1:
                isRising = false;
                Caster.PushSelf(directionXZ * driftSpeed, T1, VFixedPoint.Zero);
                break;
            case 2:
                Caster.PushSelf(slamVelocity, T2, VFixedPoint.Zero);
                PlayCue(SlamCue, Caster);
                break;
        }
        return currentAttackFrame == 3;
    }

    /// <summary>Ends the rise of a caster who was interrupted: he would fly on, four times as high.</summary>
    public override void OnExitAttackState()
    {
        base.OnExitAttackState();
        if (isRising) Caster.Velocity = Caster.Velocity.SetV3Y(VFixedPoint.Zero);
        isRising = false;
    }

    /// <summary>Makes the caster rise, at such a speed that rise and drift together end above the aimed place.</summary>
    void Rise(VInt3 way)
    {
        directionXZ = way.Normalize();
        if (!Caster.IsOnGround) return;
        isRising = true;
        VInt3 velocity = (way - directionXZ * driftSpeed * T1) / T0;
        Caster.SetFaceDirection(way);
        Caster.PushSelf(velocity.SetV3Y(H / T0 + Character.g * T0 * VFixedPoint.Half), T0, VFixedPoint.Zero);
    }
}
