using System.Collections.Generic;

namespace DravGame;

/// <summary>A gate that takes all characters inside to one of its targets after a while, then rests.</summary>
public sealed partial class TransferGateArea : BaseArea
{
    enum TransferGateState { Ready, DelayActive, CoolDown }

    public Placement?[] TransferPoses = [];

    /// <summary>Seconds from the first character's arrival in the gate to the transfer.</summary>
    public float ActiveTime;

    /// <summary>Seconds from a transfer until the gate works again.</summary>
    public float CoolDownTime;

    /// <summary>Seconds before the transfer at which the gate begins to close.</summary>
    public float EffectTime = 0.6f;

    readonly List<VInt3> targets = [];
    TransferGateState state;
    PhaseClock delay, quiet, rest;
    bool isLeaving;
    VInt3 target;

    public override AreaType GetAreaType() => AreaType.TransferGate;

    public override void OnFirstFrame()
    {
        base.OnFirstFrame();
        foreach (Placement? point in TransferPoses)
        {
            if (point.Live() is not null) targets.Add(new VInt3(point!.Position));
        }
        if (targets.Count == 0)
        {
            MDebug.LogError(Name + " need at list a tranfer position!!");
            return;
        }
        (delay, quiet, rest) = (new PhaseClock(ActiveTime), new PhaseClock(ActiveTime - EffectTime), new PhaseClock(CoolDownTime));
        target = new VInt3(Position);
        this.CallSafely(static gate => gate.PreloadCues());
    }

    public override void Init(BattleEngine engine)
    {
        base.Init(engine);
        this.CallSafely(static (gate, engine) => gate.CreateHud(engine), engine);
    }

    /// <summary>Updates the gate. A gate without targets does nothing. Dead characters are transferred along with the living.</summary>
    public override void Tick(VFixedPoint dt)
    {
        if (targets.Count == 0) return;
        switch (state)
        {
            case TransferGateState.Ready:
                this.CallSafely(static gate => gate.ShowOpen(true));
                if (CharacterList.Count == 0) break;
                if (delay.IsSkipped) DoTransfer(dt);
                else Await();
                break;
            case TransferGateState.DelayActive when CharacterList.Count == 0:
                this.CallSafely(static gate => gate.ShowProgress(null));
                state = TransferGateState.Ready;
                break;
            case TransferGateState.DelayActive:
                Leave(dt);
                break;
            case TransferGateState.CoolDown when rest.IsSkipped || rest.Tick(dt):
                this.CallSafely(static gate => gate.ShowRest(null));
                state = TransferGateState.Ready;
                break;
            case TransferGateState.CoolDown:
                this.CallSafely(static (gate, dt) => gate.ShowRest(gate.rest.Share(dt)), dt);
                break;
        }
    }

    /// <summary>Moves all characters inside to the same target. Draws a random number even when there is only one target.</summary>
    public void DoTransfer(VFixedPoint dt)
    {
        if (Engine is null || targets.Count == 0) return;
        state = TransferGateState.CoolDown;
        rest.Restart();
        target = targets[Engine.RandomGenerator.Range(0, targets.Count)];
        for (int i = 0; i < CharacterList.Count; i++) Affect(CharacterList[i], dt);
        ForgetDead();
        BattleEvents.PortalTrig.Trigger((int)AreaID);
    }

    public override void Affect(Character character, VFixedPoint dt)
    {
        BattleEvents.CharacterTransfer.Trigger(character);
        character.SetPosition(target);
        this.CallSafely(static gate => gate.PlayArrival(gate.target.vec3));
    }

    void Await()
    {
        state = TransferGateState.DelayActive;
        isLeaving = false;
        delay.Restart();
        quiet.Restart();
    }

    void Leave(VFixedPoint dt)
    {
        bool isOver = delay.Tick(dt);
        if (quiet.Tick(dt) && !isLeaving)
        {
            this.CallSafely(static gate => gate.PlayDeparture());
            isLeaving = true;
        }
        this.CallSafely(static (gate, share) => gate.ShowProgress(share), isOver ? (float?)null : delay.Share(dt));
        if (isOver) DoTransfer(dt);
    }
}
