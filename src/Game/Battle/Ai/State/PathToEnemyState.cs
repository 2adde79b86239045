using DravGame.AI.BTAction;

namespace DravGame;

/// <summary>AI state that pursues an enemy. The path is updated every second.</summary>
public sealed class PathToEnemyState : AIState
{
    readonly WaitFrames navmeshUpdateTimer = new(15);
    readonly NavmeshPath navmeshPath = new(null);
    readonly PlayerOper playerOper = new();
    Character? pathTarget;

    public PathToEnemyState(StateBaseAI stateAI) : base(stateAI) => navmeshPath.SetCharOwner(Owner);

    public void SetPathTarget(Character? target) => pathTarget = target;
    public bool IsTargetInvalid() => pathTarget is not { Alive: true };

    public override void OnEnter()
    {
        base.OnEnter();
        navmeshPath.Reset();
    }

    public override void OnUpdate()
    {
        if (pathTarget is not { Alive: true }) return;
        if (navmeshUpdateTimer.Update())
        {
            navmeshPath.SetDestination(pathTarget.Position);
            navmeshPath.OnStart();
        }
        navmeshPath.OnUpdate();
        Send();
    }

    public void StopMove()
    {
        navmeshPath.MoveOper.Stand();
        Send();
    }

    public override void OnExit()
    {
        base.OnExit();
        StopMove();
    }

    /// <summary>Always false: callers check the pursued enemy to end the AI state.</summary>
    public override bool Transition() => false;

    void Send()
    {
        playerOper.MovementOper = navmeshPath.MoveOper;
        StateAI.SendOperToLocal(playerOper);
    }
}
