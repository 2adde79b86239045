using DravGame.AI.BTAction;

namespace DravGame;

/// <summary>
/// Base class of computer players with a behaviour tree. A computer player runs one action at a time, and controls its character by the same operations as a
/// human player. Operations take effect in the next logic frame.
/// </summary>
public abstract class BtBaseAI : BtAgentBase
{
    public const int MaxHPValue = 10000;

    readonly IdleAction idleAction;
    readonly PlayerOper curPlayerOper = new();
    Character owner;
    BTActionBase curAction;

    /// <summary>ID of the buff that adjusts the hero's strength to the state of the match; 0 before the first one.</summary>
    int currentBuffID;

    /// <summary>ID of the buff that a computer player has because of its AI's level of difficulty; 0 for none.</summary>
    public int BuffId;

    /// <summary>Factor for how long the AI holds the trigger of its weapon.</summary>
    public VFixedPoint AttackIntervalModulus = VFixedPoint.One;

    /// <summary>Accuracy of the AI's aim: 0 always misses by the largest error, 1 can hit exactly.</summary>
    public VFixedPoint AttackAccuracyModulus = VFixedPoint.One;

    protected BtBaseAI(Character owner)
    {
        this.owner = owner;
        owner.IsHangUpAI = true;
        curAction = idleAction = new IdleAction(this);
        curPlayerOper.Index = owner.PlayerIndex;
    }

    public Character Owner => owner;
    public AIBehaviourMode AIActionType => curAction.Type;

    /// <summary>True when the AI has given an order in this step of its behaviour tree.</summary>
    public bool IsSendOper { get; private set; }

    public AIBehaviourMode GetCurrentBehaviour() => curAction.Type;

    public override void InitForBTree(string btreeName) => base.InitForBTree("BT_AI/" + btreeName);

    public virtual void SetOwner(Character owner) => this.owner = owner;

    /// <summary>Gives the character an order for this step of the behaviour tree. The first order of a step discards those of the previous step.</summary>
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

    /// <summary>Stops the AI's current action, which may give a last order, and starts the next one.</summary>
    public void ChangeAction(BTActionBase nextAction)
    {
        if (curAction.IsRunning) curAction.OnStop();
        curAction = nextAction;
        if (!nextAction.IsRunning) nextAction.OnStart();
    }

    /// <summary>Discards all orders and ends the current action. Called in every frame in which the character is dead.</summary>
    public virtual void ResetStatus()
    {
        curPlayerOper.MovementOper = null;
        curPlayerOper.WeaponOper = null;
        curPlayerOper.OutboundCommand = null;
        BeIdle();
    }

    /// <summary>Unregisters the AI's event handlers.</summary>
    public virtual void StopListening() { }

    public override void Release()
    {
        base.Release();
        StopListening();
        owner.IsHangUpAI = false;
        owner.Engine.BuffMgr.RemoveBuff(owner, BuffId);
        // The match's state adjusts only computer heroes, so a player who takes over gets neither help nor handicap.
        CheckBuffID(0);
    }

    /// <summary>Gives the hero the buffs that it has as a computer player again, since death has removed them.</summary>
    public override void OnRevive()
    {
        AddBuff(BuffId);
        AddBuff(currentBuffID);
    }

    /// <summary>Replaces the buff that adjusts the hero's strength to the state of the match.</summary>
    public void CheckBuffID(int nextBuffID)
    {
        if (nextBuffID == currentBuffID) return;
        owner.Engine.BuffMgr.RemoveBuff(owner, currentBuffID);
        AddBuff(nextBuffID);
        currentBuffID = nextBuffID;
    }

    public bool IsCharacterAlive() => owner.Alive;
    public VInt3 GetCharacterPosition(Character enemy) => enemy.Position;

    /// <summary>Returns the character's health, from 0 to <see cref="MaxHPValue"/>.</summary>
    public int GetHpRate() => (int)(owner.CurrHP * MaxHPValue / owner.MaxHP).ToInt;

    /// <summary>Draws at random: true in <paramref name="percent"/> of a hundred cases. Draws no random number for 0 and 100.</summary>
    public bool RandomTriggerAction(int percent) => percent switch
    {
        0 => false,
        100 => true,
        _ => VFixedPoint.Create(percent) >= owner.Engine.RandomGenerator.Range(VFixedPoint.One, VFixedPoint.Create(100)),
    };

    /// <summary>Returns a random whole number from <paramref name="min"/> to <paramref name="max"/>, both included.</summary>
    public int GetRandomNumber(int min, int max) => owner.Engine.RandomGenerator.Range(min, max + 1);

    /// <summary>Runs one step of an AI action. Starts the action if it is not running, and stops it when it is done.</summary>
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
