using System.Collections.Generic;

namespace DravGame;

/// <summary>
/// Controls one character. The agent's behaviour tree decides and gives tasks, which the agent's units carry out from the next frame on. The character executes
/// their orders, like those of a player, one frame later still.
/// </summary>
public class AIAgent : TreeAgent
{
    static readonly VFixedPoint fleeDistance = VFixedPoint.Create(25), longestFactor = VFixedPoint.Create(1.5f);

    /// <summary>Orders for the character. Movement and weapon are null except during an update.</summary>
    readonly PlayerOper playerOper = new();

    MovePurpose movePurpose = MovePurpose.Num;

    public AIAgent(string aiName, Character puppet)
    {
        (AiName, Puppet) = (aiName, puppet);
        playerOper.Index = puppet.PlayerIndex;
        IsInitSuccess = LoadTree(aiName);
        if (!IsInitSuccess) MDebug.LogError($"Behaviour tree failed to load: {aiName}");
        MapRange = MapDataHolder.Instance.Live()?.MapRange ?? default;
    }

    public Character Puppet { get; }

    /// <summary>Name of the agent's behaviour tree.</summary>
    public string AiName { get; }

    public int AiLevel { get; private set; }
    public bool IsInitSuccess { get; private set; }
    public AIAttackUnit AttackUnit { get; private set; } = null!;
    public AIMoveUnit MoveUnit { get; private set; } = null!;
    public AIItemUnit ItemUnit { get; private set; } = null!;
    public AIWaitUnit WaitUnit { get; private set; } = null!;
    public PlayerOper PlayerOper => playerOper;
    public BattleEngine Engine => Puppet.Engine;
    public Rect MapRange { get; }
    protected List<VInt3> PatrolPointList { get; } = [];
    protected List<VFixedPoint> PatrolRestTimeList { get; } = [];

    public virtual void OnInit(int level)
    {
        AiLevel = level;
        Puppet.LetGo();
        Puppet.IsHangUpAI = true;
        AttackUnit = CreateAttackUnit();
        AttackUnit.Init();
        MoveUnit = new AIMoveUnit(this, Puppet);
        MoveUnit.Init();
        ItemUnit = CreateItemUnit();
        ItemUnit.Init();
        WaitUnit = new AIWaitUnit(this, Puppet);
        WaitUnit.Init();
    }

    public virtual void OnUpdate(VFixedPoint dt)
    {
        AttackUnit.Update(dt);
        MoveUnit.Update(dt);
        ItemUnit.Update(dt);
        WaitUnit.Update(dt);
        if (playerOper is not { MovementOper: null, WeaponOper: null }) Puppet.LocalOper(playerOper);
        playerOper.MovementOper = null;
        playerOper.WeaponOper = null;
    }

    /// <summary>Runs one step of the agent's behaviour tree. Called after its units have been updated.</summary>
    public void Think() => StepTree(Engine.Ticks);

    /// <summary>Ends the agent. The character stops, so that it stands still until its player takes over.</summary>
    public virtual void Destroy()
    {
        Puppet.LetGo();
        Puppet.IsHangUpAI = false;
        AttackUnit.Destroy();
        MoveUnit.Destroy();
        ItemUnit.Destroy();
        WaitUnit.Destroy();
        UnloadTree();
        IsInitSuccess = false;
    }

    public virtual AIAttackUnit CreateAttackUnit() => new(this, Puppet);
    public virtual AIItemUnit CreateItemUnit() => new(this, Puppet);
    public virtual void OnRevive() { }

    public virtual void OnTakeDamaged(Damage damageInfo)
    {
        if (damageInfo.Amount > VFixedPoint.Zero) AttackUnit.BeAttacked(damageInfo.Caster, damageInfo.Amount);
    }

    /// <summary>Replaces the patrol points by those of the monster's generator.</summary>
    public void SetGeneratePatrolInfo(List<PatrolInfo>? points)
    {
        PatrolPointList.Clear();
        PatrolRestTimeList.Clear();
        var found = new List<FixedPatrolInfo>();
        FixedPatrolInfo.Add(points, found);
        foreach (FixedPatrolInfo point in found)
        {
            PatrolPointList.Add(point.Point);
            PatrolRestTimeList.Add(point.StopTime);
        }
    }

    /// <summary>Sets a fixed point to shoot at instead of the target; the origin for none.</summary>
    public void SetAttackPos(VInt3 attackPos) => AttackUnit.AttackPosition = attackPos;

    // Queries and commands that behaviour trees can use on every agent.

    public bool IsAlive() => Puppet.Alive;

    public TreeStatus GetSelfInfo(int waitFrame) => WaitUnit.Wait(AIWaitUnit.WaitEvent.SelfInfo, waitFrame);

    public int GetHpPercent() => (int)(Puppet.CurrHP / Puppet.MaxHP * 100).ToInt;

    /// <summary>Returns a random walkable point of the map.</summary>
    public virtual VInt3 GetPatrolPos() =>
        BlockSmarter.GetWalkablePosNearby(FMath.GetRandomPointInRect(Engine, MapDataHolder.Instance.Live()?.MapRange ?? default));

    public void PatrolFollowNode(FollowNodeMode mode, VFixedPoint followTime, int followCount) =>
        MoveUnit.FollowNode(MovePurpose.Patrol, PatrolPointList, PatrolRestTimeList, mode, followTime, followCount);

    public TreeStatus GetAttackInfo(int waitFrame, VFixedPoint radius)
    {
        TreeStatus status = WaitUnit.Wait(AIWaitUnit.WaitEvent.AttackInfo, waitFrame);
        if (status == TreeStatus.Success) AttackUnit.SearchTarget(radius);
        return status;
    }

    public VInt3 GetAttackTargetPos() => AttackUnit.GetTargetPos();
    public bool IsHaveAttackTarget() => AttackUnit.IsHaveTarget();
    public bool IsTargetCanAttack() => AttackUnit.IsTargetCanAttack();
    public void SearchTarget(VFixedPoint radius) => AttackUnit.SearchTarget(radius);

    /// <summary>Returns a place away from the last attacker; the origin when there is none.</summary>
    public virtual VInt3 GetFleePos()
    {
        VInt3 attacker = AttackUnit.GetAttackerPos();
        if (attacker == VInt3.zero) return VInt3.zero;
        VInt3 away = (Puppet.Position - attacker).NormalizeXZ();
        return BlockSmarter.GetWalkablePosNearby(Puppet.Position + (away == VInt3.zero ? -Puppet.FaceDirection : away) * fleeDistance);
    }

    /// <summary>True when the character has not been attacked for a while.</summary>
    public bool IsSafe() => AttackUnit.IsNoAttacker();

    public void SetMovePurpose(MovePurpose purpose) => movePurpose = purpose;
    public MovePurpose GetMovePurpose() => movePurpose;

    // Movement commands for behaviour trees. Each call starts the movement anew, so a tree calls once and then asks IsMoveEnd whether the movement is over.

    public void NavigateTo(MovePurpose purpose, VInt3 dest, VFixedPoint postWaitTime) => MoveUnit.Navigate(purpose, dest, Vary(postWaitTime));
    public void IdleWait(MovePurpose purpose, VFixedPoint waitTime) => MoveUnit.IdleWait(purpose, Vary(waitTime));

    public void Wander(MovePurpose purpose, VFixedPoint wanderTime, VFixedPoint walkTime, VFixedPoint restTime) =>
        MoveUnit.Wander(purpose, Vary(wanderTime), walkTime, restTime);

    public void AttackDodge(MovePurpose purpose) =>
        MoveUnit.Dodge(purpose, AttackUnit.Target, AttackUnit.AttackRangeMin, AttackUnit.AttackRangeMax);

    /// <summary>Returns success when the movement is over, failure when the character moves for another purpose.</summary>
    public TreeStatus IsMoveEnd(MovePurpose purpose) => MoveUnit.IsMoveTaskEnd(purpose);

    public bool IsCurrentMoveEnd() => MoveUnit.IsMoveTaskEnd(movePurpose) == TreeStatus.Success;

    public void AttackFire() => AttackUnit.TrigAttack();
    public void AddBuff(int buffId, VFixedPoint time) => Engine.BuffMgr.AddBuff(null, Puppet, buffId, time, 0, false);
    public void RemoveBuff(int buffId) => Engine.BuffMgr.RemoveBuff(Puppet, buffId);

    public TreeStatus GetItemsInfo(int waitFrame, int radius)
    {
        TreeStatus status = WaitUnit.Wait(AIWaitUnit.WaitEvent.ItemInfo, waitFrame);
        if (status == TreeStatus.Success && !ItemUnit.IsHaveTargetItem()) FindItem(radius, eItemType.MaxCount);
        return status;
    }

    public void FindItem(int radius, eItemType itemType) => ItemUnit.SearchItem(radius, itemType);
    public bool IsHaveItem() => ItemUnit.IsHaveTargetItem();

    public bool IsHaveItemType(eItemType itemType) =>
        ItemUnit.Target() is { } item && (itemType == eItemType.MaxCount || item.Info.Type == itemType);

    public VInt3 GetItemPosition() => ItemUnit.TargetPos;

    public void DummyAction() { }
    public void DummyActionOutput(string output) => Log.Information(output);

    /// <summary>Draws at random: true in <paramref name="range"/> of a hundred cases.</summary>
    public bool RandomCheck(int range) => Engine.RandomGenerator.Range(0, 100) < range;

    /// <summary>Returns a random time around <paramref name="time"/>, so that the agents of a match do not all wait equally long.</summary>
    VFixedPoint Vary(VFixedPoint time) => time * Engine.RandomGenerator.Range(VFixedPoint.Half, longestFactor);
}
