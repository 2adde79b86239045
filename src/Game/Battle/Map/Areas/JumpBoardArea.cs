namespace DravGame;

/// <summary>Throws whoever stands on it into the air, and charges anew.</summary>
public sealed partial class JumpBoardArea : BaseArea
{
    enum State { Charging, Ready, Activing }

    /// <summary>As seen from the board, in units a second.</summary>
    public Vec3 JumpVelocity;

    /// <summary>Seconds: from one throw until it is ready for the next, and from a first guest to his throw.</summary>
    public float ChargeTime, DelayAffectTime;

    public Colour color = new(0, 0.5f, 1);

    State state;
    VInt3 thrown;
    PhaseClock charge, delay;

    public override AreaType GetAreaType() => AreaType.JumpBoard;

    public override void OnFirstFrame()
    {
        this.CallSafely(static board => board.CreateSpring());
        thrown = new VIntQuaternion(Placement.Rotation) * new VInt3(JumpVelocity);
        (charge, delay) = (new PhaseClock(ChargeTime), new PhaseClock(DelayAffectTime));
        base.OnFirstFrame();
    }

    public override void Tick(VFixedPoint dt)
    {
        switch (state)
        {
            case State.Charging when charge.Tick(dt):
                state = State.Ready;
                break;
            case State.Ready when CharacterList.Count > 0 && delay.IsSkipped:
                Launch(dt);
                this.CallSafely(static board => board.PlayLaunch());
                BattleEvents.JumpboardTrig.Trigger((int)AreaID);
                break;
            case State.Ready when CharacterList.Count > 0:
                delay.Restart();
                state = State.Activing;
                break;
            case State.Activing when delay.Tick(dt):
                Launch(dt);
                break;
        }
        shownScale = GetShowScale(dt);
    }

    /// <summary>Whatever pushed the character before counts no more.</summary>
    public override void Affect(Character character, VFixedPoint dt)
    {
        character.IsForceStopWalking = true;
        character.TurnOffState(CharacterStateType.Push);
        character.Velocity = thrown;
    }

    /// <summary>1 after a throw, falling to 0 while it charges.</summary>
    public float GetShowScale(VFixedPoint dt) => 1 - charge.Share(dt);

    void Launch(VFixedPoint dt)
    {
        for (int i = 0; i < CharacterList.Count; i++) Affect(CharacterList[i], dt);
        this.CallSafely(static board => board.Spring());
        charge.Restart();
        state = State.Charging;
    }
}
