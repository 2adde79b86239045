namespace DravGame;

/// <summary>
/// AI of the gun beside a capture point. The gun charges, then the camps fight for its switch. For the winning camp it fires at enemies on the point for a
/// while, then it charges again.
/// </summary>
public sealed class TurretOccupyAI : StateBaseAI
{
    readonly TurretDefenseOccupy? occupyMode;

    // The gun's AI states are null in modes other than TurretDefenseOccupy; the gun then does nothing.
    readonly IdleState? initState;
    readonly ChargeState? chargeState;
    readonly NeutralState? neutralState;
    readonly OccupyState? occupyState;

    public TurretOccupyAI(Character aiOwner, string aiString) : base(aiOwner, aiString)
    {
        occupyMode = aiOwner.Engine.MapScript as TurretDefenseOccupy;
        if (occupyMode is null)
        {
            MDebug.LogError("TurretOccupyAI should be used in TurretDefenseOccupy mode!");
            return;
        }
        initState = new IdleState(this);
        chargeState = new ChargeState(this);
        neutralState = new NeutralState(this, occupyMode);
        occupyState = new OccupyState(this, occupyMode);
    }

    public void SetInitStateTime(VFixedPoint initTime) => initState?.SetIdleTime(initTime);
    public void OnEnterInitState() => initState?.OnEnter();
    public void UpdateInitState() { }
    public bool InitStateTransition() => initState?.Transition() == true;
    public void OnExitInitState() => initState?.OnExit();

    public void SetChargeStateTime(VFixedPoint chargeTime) => chargeState?.SetChargeTime(chargeTime);
    public void OnEnterChargeState() => chargeState?.OnEnter();
    public void UpdateChargeState() => chargeState?.OnUpdate();
    public bool ChargeStateTransition() => chargeState?.Transition() == true;
    public void OnExitChargeState() => chargeState?.OnExit();

    public void OnEnterNeutralState() => neutralState?.OnEnter();
    public void UpdateNeutralState() => neutralState?.OnUpdate();
    public bool NeutralStateTransition() => neutralState?.Transition() == true;
    public void OnExitNeutralState() => neutralState?.OnExit();

    /// <summary>
    /// Sets for how many seconds the gun fires: one time if the camp that has taken its switch also holds the capture point, others if the other camp or nobody
    /// holds it. Call this when a camp takes the switch.
    /// </summary>
    public void SetOccupyStateTime(VFixedPoint defaultTime, VFixedPoint timeWithOwnOccupyPoint, VFixedPoint timeWithoutOwnOccupyPoint)
    {
        if (occupyMode is null) return;
        VFixedPoint time = occupyMode.ControlCampType == neutralState!.OccupuCampType ? timeWithOwnOccupyPoint : timeWithoutOwnOccupyPoint;
        occupyState!.SetStateTime(occupyMode.ControlCampType is CampType.Camp1 or CampType.Camp2 ? time : defaultTime);
    }

    public void OnEnterOccupyState()
    {
        if (occupyState is null) return;
        occupyState.SetOwnerCamp(neutralState!.OccupyCamp);
        occupyState.OnEnter();
    }

    public void UpdateOccupyState() => occupyState?.OnUpdate();
    public bool OccupyStateTransition() => occupyState?.Transition() == true;
    public void OnExitOccupyState() => occupyState?.OnExit();
}
