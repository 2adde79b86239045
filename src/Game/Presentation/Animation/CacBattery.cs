namespace DravGame;

/// <summary>
/// Animates the gun beside a capture point, which is folded up while it charges and unfolded while it shoots. After a shot it stays unfolded for a moment,
/// even if it has begun to charge.
/// </summary>
public sealed class CacBattery() : CacTurningAnimation(null, null, null, null)
{
    public enum AnimState { Charge, ChargeToIdle, Idle, IdleToCharge, Attack }

    /// <summary>Seconds after a shot in which the gun is not folded up.</summary>
    public const float WaitTimeAttackToCharge = 2;

    static readonly string[] clips =
        ["Battery_Transformation_Idle", "Battery_BeforeTransformation", "Battery_Idle", "Battery_AfterTransformation", "Battery_Attack01"];

    AnimState state;
    float lastAttackTime;
    bool queueChargeState;

    protected override bool CanTurn => state is AnimState.Idle or AnimState.Attack;

    bool HasRested => Clock.GameTime - lastAttackTime > WaitTimeAttackToCharge;

    public override void OnCreated()
    {
        base.OnCreated();
        state = AnimState.Idle;
    }

    public override void OnEnabled()
    {
        if (BattleEngine.Current is not { } match) return;
        BattleEvents.TurretEnterNeutral.Register(OnEnterNeutral);
        BattleEvents.TurretEnterCharge.Register(OnEnterCharge);
        // While the client enters a running match, its models are disabled and miss the events.
        if (match.MapScript is TurretDefenseOccupy { IsCharging: true }) Play(AnimState.Charge);
    }

    public override void OnDisabled()
    {
        BattleEvents.TurretEnterNeutral.Unregister(OnEnterNeutral);
        BattleEvents.TurretEnterCharge.Unregister(OnEnterCharge);
    }

    public override void OnLateFrame()
    {
        base.OnLateFrame();
        bool hasEnded = !IsPlaying(clips[(int)state]);
        if (state == AnimState.Idle && queueChargeState && HasRested)
        {
            queueChargeState = false;
            Play(AnimState.IdleToCharge);
        }
        else if (state == AnimState.IdleToCharge && hasEnded) Play(AnimState.Charge);
        else if (state is AnimState.ChargeToIdle or AnimState.Attack && hasEnded) Play(AnimState.Idle);
    }

    protected override void ApplyBoolParam(int param, bool value) { }
    protected override void ApplyTriggerParam(int param) => Play(AnimState.Attack);

    void OnEnterNeutral() => Play(AnimState.ChargeToIdle);

    void OnEnterCharge(int secondsLeft)
    {
        if (HasRested) Play(AnimState.IdleToCharge);
        else queueChargeState = true;
    }

    void Play(AnimState next)
    {
        Play(clips[(int)next]);
        state = next;
        if (next == AnimState.Attack) lastAttackTime = Clock.GameTime;
    }
}
