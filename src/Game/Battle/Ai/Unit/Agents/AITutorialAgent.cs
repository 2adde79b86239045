namespace DravGame;

/// <summary>Plays an opponent or partner of a lesson, whose steps tell it when to act and where to go.</summary>
public abstract class AITutorialAgent(string aiName, Character puppet) : AIAgent(aiName, puppet)
{
    /// <summary>The lesson lets it act.</summary>
    public bool IsActived;

    public VInt3 TargetPos;

    /// <summary>Stops walking and firing.</summary>
    public void Idle()
    {
        IdleWait(MovePurpose.Patrol, VFixedPoint.Zero);
        AttackUnit.StopAttack();
    }

    public void NavigateToTargetPos() => NavigateTo(MovePurpose.Patrol, TargetPos, VFixedPoint.Zero);
    public bool IsMoveToTargetPos() => IsMoveEnd(MovePurpose.Patrol) == TreeStatus.Success;
    public void StartDodge() => AttackDodge(MovePurpose.TraceEnemy);

    protected void FollowEnemy()
    {
        if (AttackUnit.Target is not null) NavigateTo(MovePurpose.TraceEnemy, GetAttackTargetPos(), VFixedPoint.Zero);
    }
}

/// <summary>Fights the other players and leaves the learner alone.</summary>
public sealed class AITutorialIo1Agent(string aiName, Character puppet) : AITutorialAgent(aiName, puppet)
{
    public override AIAttackUnit CreateAttackUnit() => new AIAttackUnitTutorialIo1(this, Puppet);
}

/// <summary>Hunts the player.</summary>
public sealed class AITutorialIo2Agent(string aiName, Character puppet) : AITutorialAgent(aiName, puppet)
{
    public override AIAttackUnit CreateAttackUnit() => new AIAttackUnitTutorialIo2(this, Puppet);
    public void NavigateToEnemy() => FollowEnemy();
}

/// <summary>Comes to the point when the lesson wants it.</summary>
public sealed class AITutorialTeam1Agent(string aiName, Character puppet) : AITutorialAgent(aiName, puppet)
{
    public override AIAttackUnit CreateAttackUnit() => new AIAttackUnitTutorialTeam1(this, Puppet);
}

/// <summary>Fires for a while, then rests.</summary>
public sealed class AITutorialSurvival1Agent(string aiName, Character puppet) : AITutorialAgent(aiName, puppet)
{
    static readonly VFixedPoint grudge = VFixedPoint.Create(100);

    VFixedPoint attackHoldTime;
    bool attackFlag;

    public override void OnInit(int level)
    {
        base.OnInit(level);
        AttackUnit.SetBeAttackRememberTime(grudge);
    }

    public override void OnUpdate(VFixedPoint dt)
    {
        base.OnUpdate(dt);
        if (attackFlag) attackHoldTime += dt;
    }

    /// <summary>Starts the time unless it runs already.</summary>
    public void InitAttackHoldTime()
    {
        if (!attackFlag) (attackHoldTime, attackFlag) = (VFixedPoint.Zero, true);
    }

    /// <summary>True once after each attack.</summary>
    public bool IsAttackFinish(VFixedPoint holdTime)
    {
        if (attackHoldTime <= holdTime) return false;
        attackFlag = false;
        return true;
    }
}
