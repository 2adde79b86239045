namespace DravGame.AI.BTAction;

/// <summary>AI action that follows a character. The path is updated every few seconds.</summary>
public sealed class FollowCharacter : NavmeshPath
{
    readonly WaitFrames keepTimer = new(VFixedPoint.Create(600), null), pathUpdateTimer = new(60);
    Character? followTarget;

    public FollowCharacter(BtBaseAI ai) : base(ai)
    {
        Type = AIBehaviourMode.State_Follow_Character;
        keepTimer.SetRunStart(false);
        pathUpdateTimer.SetRunStart(false);
    }

    public void SetTarget(Character target) => followTarget = target;

    public override void OnStart()
    {
        if (followTarget is not null) SetDestination(followTarget.Position);
        keepTimer.Reset();
        pathUpdateTimer.Reset();
        base.OnStart();
    }

    public override TreeStatus OnUpdate()
    {
        if (keepTimer.Update()) return TreeStatus.Success;
        if (pathUpdateTimer.Update()) OnStart();
        return base.OnUpdate();
    }
}
