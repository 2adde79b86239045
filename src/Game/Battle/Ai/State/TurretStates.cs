namespace DravGame;

/// <summary>AI state in which the gun beside a capture point charges. Reports the remaining time every second.</summary>
public sealed class ChargeState(StateBaseAI stateAI) : AIState(stateAI)
{
    readonly WaitFrames waitFrames = new(15);

    public void SetChargeTime(VFixedPoint chargeTime) => waitFrames.SetWaitFrame(WholeSeconds(chargeTime));

    public override void OnEnter()
    {
        base.OnEnter();
        waitFrames.SetRunStart(false);
        BattleEvents.TurretEnterCharge.Trigger(waitFrames.LeftWholeSecond);
    }

    public override bool Transition()
    {
        bool isOver = waitFrames.Update();
        if (isOver) BattleEvents.TurretChargeLeftTime.Trigger(0);
        else if (waitFrames.IsWholeSecond) BattleEvents.TurretChargeLeftTime.Trigger(waitFrames.LeftWholeSecond);
        return isOver;
    }

    /// <summary>Converts seconds to logic frames. One frame is added, so that the shown countdown begins with a whole second.</summary>
    internal static int WholeSeconds(VFixedPoint time) => (int)time.ToInt * GameConst.BattleEngineTicksInSecond + 1;
}

/// <summary>
/// AI state in which the camps fight for the gun's switch. A camp alone at the switch takes it bit by bit; a camp that leaves it loses its progress.
/// </summary>
public sealed class NeutralState : AIState
{
    readonly VFixedPoint increaseSpeed, full;
    readonly VInt3 low, high;
    VFixedPoint firstProgress, secondProgress;

    public NeutralState(StateBaseAI stateAI, TurretDefenseOccupy mode) : base(stateAI)
    {
        (increaseSpeed, full) = (mode.OccupyConfig.TurrentOccupyIncreaseSpeed, mode.OccupyConfig.MAXOccupyProgress);
        if (mode.OccupyConfig.TurretOccupyArea.Live() is not { } area) return;
        VInt3 middle = new(area.Position), half = new VInt3(area.LocalScale) / VFixedPoint.Two;
        (low, high) = (middle - half, middle + half);
    }

    /// <summary>Camp that is alone at the gun's switch; 0 for none.</summary>
    public int OccupyCamp { get; set; }

    public CampType OccupuCampType => OccupyCamp is 1 or 2 ? (CampType)OccupyCamp : CampType.None;

    public bool IsInOccupyArea(VInt3 position) => low.x <= position.x && position.x <= high.x && low.z <= position.z && position.z <= high.z;

    public override void OnEnter()
    {
        base.OnEnter();
        (OccupyCamp, firstProgress, secondProgress) = (0, VFixedPoint.Zero, VFixedPoint.Zero);
        BattleEvents.TurretEnterNeutral.Trigger();
    }

    public override void OnUpdate()
    {
        int first = 0, second = 0;
        for (int i = 0; i < Owner.Engine.MaxPlayerCount; i++)
        {
            if (Owner.Engine.GetPlayerCharacter(i) is not { Alive: true } hero || !IsInOccupyArea(hero.Position)) continue;
            if (hero.Camp == 1) first++;
            else if (hero.Camp == 2) second++;
        }
        CampType camp = CalcOccupyCampType(first, second);
        UpdateOccupyProgress(camp);
        // Spectators see the fight for the gun's switch from the side of camp 2.
        bool isMineFirst = Owner.Engine.GetPlayerInfo(Owner.Engine.MyPlayerIndex)?.Camp == 1;
        BattleEvents.TurretOccupyProgress.Trigger(camp, isMineFirst ? firstProgress : secondProgress, isMineFirst ? secondProgress : firstProgress);
    }

    public CampType CalcOccupyCampType(int countCamp1, int countCamp2)
    {
        OccupyCamp = countCamp1 > 0 == countCamp2 > 0 ? 0 : countCamp1 > 0 ? 1 : 2;
        return countCamp1 > 0 && countCamp2 > 0 ? CampType.Both : (CampType)OccupyCamp;
    }

    public void UpdateOccupyProgress(CampType camp)
    {
        if (camp == CampType.Both) return;
        firstProgress = camp == CampType.Camp1 ? FMath.Min(full, firstProgress + increaseSpeed) : VFixedPoint.Zero;
        secondProgress = camp == CampType.Camp2 ? FMath.Min(full, secondProgress + increaseSpeed) : VFixedPoint.Zero;
    }

    public bool IsOccupyTurrent() => firstProgress >= full || secondProgress >= full;
    public override bool Transition() => IsOccupyTurrent();
}

/// <summary>AI state in which the gun fires at the weakest enemy hero on the capture point.</summary>
public sealed class OccupyState : AIState
{
    static readonly VFixedPoint reloadTime = VFixedPoint.Two, searchTime = VFixedPoint.One;

    readonly WaitFrames keepTimer = new(15), updateTimer = new(5);
    readonly PlayerOper playerOper = new();
    readonly WeaponOper weaponOper = new()
    {
        WeaponSlot = Character.MainSkillSlot, InputType = (int)InputType.Up, IsValidDrag = true, LockedCharacterIndex = -1,
    };

    readonly VInt3 point;
    readonly VFixedPoint pointRadius;
    int ownerCamp;

    public OccupyState(StateBaseAI stateAI, TurretDefenseOccupy mode) : base(stateAI)
    {
        (point, pointRadius) = (mode.AreaPosition, mode.OccupyConfig.SharpInfo.Radius);
        keepTimer.SetRunStart(false);
        updateTimer.SetRunStart(false);
    }

    /// <summary>Gives the gun to a camp, until another camp takes the gun's switch.</summary>
    public void SetOwnerCamp(int camp) => Owner.Camp = ownerCamp = camp;

    public void SetStateTime(VFixedPoint second) => keepTimer.SetWaitFrame(ChargeState.WholeSeconds(second));

    public override void OnEnter()
    {
        base.OnEnter();
        BattleEvents.TurretEnterOccuped.Trigger(ownerCamp);
    }

    public override void OnUpdate()
    {
        if (!updateTimer.Update()) return;
        Character? target = FindTarget();
        if (target is not null) Fire(target);
        updateTimer.SetWaitSecond(target is null ? searchTime : reloadTime);
    }

    public override bool Transition()
    {
        if (keepTimer.IsWholeSecond) BattleEvents.TurretOccupeLeftTime.Trigger(keepTimer.LeftWholeSecond);
        return keepTimer.Update();
    }

    public override void OnExit()
    {
        base.OnExit();
        BattleEvents.TurretExitOccuped.Trigger();
    }

    Character? FindTarget()
    {
        Character? weakest = null;
        for (int i = 0; i < Owner.Engine.MaxPlayerCount; i++)
        {
            if (Owner.Engine.GetPlayerCharacter(i) is not { Alive: true } hero || hero.Camp == ownerCamp) continue;
            if (hero.Position.XZSqrDistance(point) < pointRadius * pointRadius && !(hero.CurrHP >= weakest?.CurrHP)) weakest = hero;
        }
        return weakest;
    }

    void Fire(Character target)
    {
        weaponOper.AimWorldDisplacement = target.Position - Owner.Position;
        playerOper.WeaponOper = weaponOper;
        StateAI.SendOperToLocal(playerOper);
    }
}
