namespace DravGame;

/// <summary>Area that throws the characters on it into the air, then recharges.</summary>
public sealed partial class JumpBoardArea : BaseArea
{
    enum State { Charging, Ready, Activing }

    /// <summary>Velocity of the throw relative to the jump board, in units of the world per second.</summary>
    public Vec3 JumpVelocity;

    /// <summary>Seconds from one throw until the jump board is ready for the next.</summary>
    public float ChargeTime;

    /// <summary>Seconds from the first character's arrival on the jump board to the throw.</summary>
    public float DelayAffectTime;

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

    /// <summary>Throws a character into the air. Earlier pushes of the character end.</summary>
    public override void Affect(Character character, VFixedPoint dt)
    {
        character.IsForceStopWalking = true;
        character.TurnOffState(CharacterStateType.Push);
        character.Velocity = thrown;
    }

    /// <summary>Returns how much the jump board has still to recharge: 1 after a throw, falling to 0.</summary>
    public float GetShowScale(VFixedPoint dt) => 1 - charge.Share(dt);

    void Launch(VFixedPoint dt)
    {
        for (int i = 0; i < CharacterList.Count; i++) Affect(CharacterList[i], dt);
        ForgetDead();
        this.CallSafely(static board => board.Spring());
        charge.Restart();
        state = State.Charging;
    }
}
