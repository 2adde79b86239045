using DravGame.AI.BTAction;

namespace DravGame;

/// <summary>
/// A computer player that thinks by a behaviour tree. It has one action at a time, and hands its character the same
/// operations as a human player; they take effect in the next logic frame.
/// </summary>
public abstract class BtBaseAI : BtAgentBase
{
    public const int MaxHPValue = 10000;

    readonly IdleAction idleAction;
    readonly PlayerOper curPlayerOper = new();
    Character owner;
    BTActionBase curAction;

    /// <summary>Buff for the situation of the match; 0 until the first one.</summary>
    int currentBuffID;

    /// <summary>Buff for its level; 0 for none.</summary>
    public int BuffId;

    /// <summary>How long it holds the trigger, and how much of its aiming error it avoids.</summary>
    public VFixedPoint AttackIntervalModulus = VFixedPoint.One, AttackAccuracyModulus = VFixedPoint.One;

    protected BtBaseAI(Character owner)
    {
        this.owner = owner;
        owner.IsHangUpAI = true;
        curAction = idleAction = new IdleAction(this);
        curPlayerOper.Index = owner.PlayerIndex;
    }

    public Character Owner => owner;
    public AIBehaviourMode AIActionType => curAction.Type;

    /// <summary>Something was ordered in this step.</summary>
    public bool IsSendOper { get; private set; }

    public AIBehaviourMode GetCurrentBehaviour() => curAction.Type;

    public override void InitForBTree(string btreeName) => base.InitForBTree("BT_AI/" + btreeName);

    public virtual void SetOwner(Character owner) => this.owner = owner;

    /// <summary>The first order of a step replaces those of the step before.</summary>
    public void SendMoveOper(MovementOper moper)
    {
        curPlayerOper.MovementOper = moper;
        if (!IsSendOper) curPlayerOper.WeaponOper = null;
        IsSendOper = true;
    }

    /// <inheritdoc cref="SendMoveOper"/>
    public void SendWeaponOper(WeaponOper? woper)
    {
        curPlayerOper.WeaponOper = woper;
        if (!IsSendOper) curPlayerOper.MovementOper = null;
        IsSendOper = true;
    }

    public void SendOperToLocal()
    {
        if (!IsSendOper) return;
        owner.LocalOper(curPlayerOper);
        IsSendOper = false;
    }

    /// <summary>The last action stops, and may order something while it does.</summary>
    public void ChangeAction(BTActionBase nextAction)
    {
        if (curAction.IsRunning) curAction.OnStop();
        curAction = nextAction;
        if (!nextAction.IsRunning) nextAction.OnStart();
    }

    /// <summary>Called in every frame in which its player is dead.</summary>
    public virtual void ResetStatus()
    {
        curPlayerOper.MovementOper = null;
        curPlayerOper.WeaponOper = null;
        curPlayerOper.OutboundCommand = null;
        BeIdle();
    }

    /// <summary>Unregisters its event handlers.</summary>
    public virtual void StopListening() { }

    public override void Release()
    {
        base.Release();
        StopListening();
        owner.IsHangUpAI = false;
        owner.Engine.BuffMgr.RemoveBuff(owner, BuffId);
    }

    public override void OnRevive() => AddBuff(BuffId);

    /// <summary>Exchanges the buff of the match's situation.</summary>
    public void CheckBuffID(int nextBuffID)
    {
        if (nextBuffID == currentBuffID) return;
        owner.Engine.BuffMgr.RemoveBuff(owner, currentBuffID);
        AddBuff(nextBuffID);
        currentBuffID = nextBuffID;
    }

    public bool IsCharacterAlive() => owner.Alive;
    public VInt3 GetCharacterPosition(Character enemy) => enemy.Position;

    /// <summary>Health in parts of <see cref="MaxHPValue"/>.</summary>
    public int GetHpRate() => (int)(owner.CurrHP * MaxHPValue / owner.MaxHP).ToInt;

    /// <summary>A chance in percent. Draws nothing where the answer is certain.</summary>
    public bool RandomTriggerAction(int percent) => percent switch
    {
        0 => false,
        100 => true,
        _ => VFixedPoint.Create(percent) >= owner.Engine.RandomGenerator.Range(VFixedPoint.One, VFixedPoint.Create(100)),
    };

    /// <summary>Both bounds are drawn.</summary>
    public int GetRandomNumber(int min, int max) => owner.Engine.RandomGenerator.Range(min, max + 1);

    /// <summary>One step of an action, which begins if it is not running and ends when it is done.</summary>
    protected TreeStatus Run(BTActionBase action)
    {
        if (!action.IsRunning) ChangeAction(action);
        TreeStatus status = action.OnUpdate();
        if (status != TreeStatus.Running) action.OnStop();
        return status;
    }

    protected void BeIdle() => ChangeAction(idleAction);

    void AddBuff(int buffId) => owner.Engine.BuffMgr.AddBuff(null, owner, buffId, 0, false);
}
