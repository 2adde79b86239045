using System.Collections.Generic;

namespace DravGame.CharacterScript;

/// <summary>A drone that rises, comes down where its owner wants to look, and hovers there until its time has run out.</summary>
public sealed class ScoutDrone : Summon
{
    static readonly VFixedPoint near = VFixedPoint.Create(0.1f);

    public Character Owner { get; private set; } = null!;

    /// <summary>Point in the air to which the drone rises first.</summary>
    public VInt3 TargetPosition1;
    /// <summary>Point to which the drone jumps after its rise, and from which it glides to its goal.</summary>
    public VInt3 TargetPosition2;
    /// <summary>Point at which the drone hovers.</summary>
    public VInt3 TargetPosition;

    /// <summary>Seconds for which the drone hovers in all.</summary>
    public VFixedPoint Lifespan;
    /// <summary>Seconds for which the drone still hovers.</summary>
    public VFixedPoint LeftTime;

    public ISubState FlyState { get; private set; } = null!;

    /// <summary>Where the drone was when it last set out towards its goal; null while it rests.</summary>
    VInt3? leftFrom;

    /// <summary>Sets the owner of the drone and launches it.</summary>
    public void SetOwner(Character owner)
    {
        Owner = owner;
        InitStates();
    }

    public override void InitStates()
    {
        FlyState = new FlyStateOn(this);
        (AimState, AtkState, DieState) = (new AimStateOn(this), new AtkStateOn(this), new DieStateOn(this));
        ChangeSubState(FlyState);
    }

    public override void Update(VFixedPoint dt, List<PlayerOper>? operList)
    {
        ISubState? step = Step;
        base.Update(dt, null);
        step?.OnUpdate(dt);
    }

    /// <summary>
    /// Sets the drone's velocity towards a goal. True when the drone has reached the goal, or when something is in its way, such as the blocks that keep
    /// heroes off the roofs: it would hang there for the rest of the match.
    /// </summary>
    bool Steer(VInt3 goal, VInt3 direction, VFixedPoint dt)
    {
        VInt3 way = goal - Position;
        VFixedPoint distance = way.magnitude;
        bool isThere = distance <= near && distance <= MoveSpeed * dt || leftFrom == Position;
        if (isThere) Velocity = VInt3.zero;
        else Velocity = distance > MoveSpeed * dt ? direction.Normalize() * MoveSpeed : way / dt;
        leftFrom = isThere ? null : Position;
        return isThere;
    }

    bool Glide(VFixedPoint dt) => Steer(TargetPosition, TargetPosition - TargetPosition2, dt);

    sealed class FlyStateOn(ScoutDrone scout) : ISubState
    {
        public void OnUpdate(VFixedPoint dt)
        {
            if (!scout.Steer(scout.TargetPosition1, scout.TargetPosition1 - scout.Position, dt)) return;
            scout.SetPosition(scout.TargetPosition2);
            scout.ChangeSubState(scout.AimState);
        }
    }

    sealed class AimStateOn(ScoutDrone scout) : ISubState
    {
        public void OnUpdate(VFixedPoint dt)
        {
            if (scout.Glide(dt)) scout.ChangeSubState(scout.AtkState);
        }
    }

    /// <summary>State in which the drone hovers. Its health bar shows the time that is left.</summary>
    sealed class AtkStateOn(ScoutDrone scout) : ISubState
    {
        public void OnEnter() => scout.AnimComp.CallSafely(static model => model.Hover(GameConst.ScoutDrone_2ndTrg01));

        public void OnUpdate(VFixedPoint dt)
        {
            scout.Glide(dt);
            scout.LeftTime -= dt;
            if (scout.Lifespan != VFixedPoint.Zero) scout.CurrHP = scout.LeftTime / scout.Lifespan * scout.MaxHP;
            if (scout.LeftTime <= VFixedPoint.Zero) scout.ChangeSubState(scout.DieState);
        }
    }
}
