using System.Collections.Generic;

namespace DravGame;

/// <summary>
/// Area that activates towers for a while when a character stands inside. Active towers walk along their patrol points and use their skill; afterwards they
/// return to their places.
/// </summary>
public sealed partial class GuardTowerArea : BaseArea
{
    enum State { Cooldown, Ready, Active }

    static readonly VFixedPoint ArrivalRange = VFixedPoint.Half * VFixedPoint.Half;

    public List<GuardTowerData> MonsterDataList = [];

    /// <summary>Another area whose towers are activated by the characters inside this one; null to activate the towers of this area.</summary>
    public GuardTowerArea? TriggerTarget;

    /// <summary>Seconds of the match before the towers can be activated.</summary>
    public float firstActiveTime;

    /// <summary>Seconds for which the towers stay active.</summary>
    public float triggerDurTime;

    /// <summary>Seconds from the end of the towers' activity until they can be activated again.</summary>
    public float triggerCDTime;

    /// <summary>Movement input, reused for all towers of the area: a tower copies the input that it gets.</summary>
    readonly MovementOper stick = new();

    State state;
    VFixedPoint leftTime;
    bool hasSpawned;

    /// <summary>
    /// Number of characters who activate the area's towers by standing inside. One who dies inside is counted until it is revived elsewhere or removed.
    /// </summary>
    byte entered;

    GuardTowerArea CountingArea => TriggerTarget.Live() ?? this;

    public override AreaType GetAreaType() => AreaType.Trigger;

    public override void OnEnter(Character player) => CountingArea.entered++;
    public override void OnExit(Character player) => CountingArea.entered--;

    public override void Init(BattleEngine engine)
    {
        base.Init(engine);
        (state, leftTime, hasSpawned) = (State.Cooldown, VFixedPoint.Create(firstActiveTime), false);
    }

    public override void Tick(VFixedPoint dt)
    {
        base.Tick(dt);
        if (Engine is null) return;
        if (!hasSpawned) SpawnTowers(Engine);
        TickActiveTowers(dt);
        if (state == State.Ready && entered > 0) ActiveTowers();
        if (state == State.Ready) return;
        leftTime -= dt;
        if (leftTime > VFixedPoint.Zero) return;
        (state, leftTime) = state == State.Active ? (State.Cooldown, VFixedPoint.Create(triggerCDTime)) : (State.Ready, VFixedPoint.Zero);
    }

    public void ActiveTowers()
    {
        leftTime = VFixedPoint.Create(triggerDurTime);
        state = State.Active;
        for (int i = 0; i < MonsterDataList.Count; i++)
        {
            if (MonsterDataList[i] is not { Tower: { } tower } entry) continue;
            entry.IsMoving = true;
            if (entry.addBuffId != 0) tower.Engine.BuffMgr.AddBuff(tower, tower, entry.addBuffId, leftTime, 0, false);
            tower.CallSafely(ShowAwake, true);
        }
    }

    public void TickActiveTowers(VFixedPoint dt)
    {
        for (int i = 0; i < MonsterDataList.Count; i++)
        {
            if (MonsterDataList[i] is not { Tower: { } tower } entry) continue;
            if (entry.PatrolPostion.Count >= 2 && entry.IsMoving) Patrol(entry, tower, dt);
            if (state == State.Active) Cast(entry, tower, dt);
        }
    }

    public void DeactiveTower(Character? towerUnit)
    {
        if (towerUnit is null) return;
        Stop(towerUnit);
        towerUnit.CallSafely(ShowAwake, false);
    }

    /// <summary>Sends all towers of the area back to their places.</summary>
    public void DeactiveTowers()
    {
        foreach (GuardTowerData entry in MonsterDataList)
        {
            if (entry.Tower is not { } tower) continue;
            DeactiveTower(tower);
            entry.IsMoving = true;
        }
    }

    void SpawnTowers(BattleEngine engine)
    {
        hasSpawned = true;
        for (int i = 0; i < MonsterDataList.Count; i++)
        {
            GuardTowerData entry = MonsterDataList[i];
            if (entry.PatrolPostion.Count == 0) continue;
            entry.Station(engine.CharacterMgr);
        }
    }

    void Patrol(GuardTowerData entry, Character tower, VFixedPoint dt)
    {
        if (entry.WaitLeftTime > VFixedPoint.Zero)
        {
            entry.WaitLeftTime -= dt;
            return;
        }
        VInt3 target = entry.Target;
        if (target.XZSqrDistance(tower.Position) >= ArrivalRange)
        {
            Walk(tower, target - tower.Position);
            return;
        }
        if (state != State.Active && entry.IsHome) entry.IsMoving = false;
        entry.HeadOn();
        if (!entry.IsMoving) DeactiveTower(tower);
        else if (entry.PatrolWaitTime > 0)
        {
            entry.WaitLeftTime = VFixedPoint.Create(entry.PatrolWaitTime);
            Stop(tower);
        }
    }

    static void Cast(GuardTowerData entry, Character tower, VFixedPoint dt)
    {
        entry.SkillLeftTime -= dt;
        if (entry.SkillLeftTime > VFixedPoint.Zero) return;
        entry.SkillLeftTime = VFixedPoint.Create(entry.skillCD);
        if (tower.GetSkillByID(entry.castSkillId) is not { } skill) return;
        tower.TriggerSkill(skill);
        skill.EnterAttack();
    }

    void Walk(Character tower, VInt3 way)
    {
        stick.Walk(way);
        tower.LocalMovementOper(stick);
    }

    void Stop(Character tower)
    {
        stick.Stand();
        tower.LocalMovementOper(stick);
    }
}
