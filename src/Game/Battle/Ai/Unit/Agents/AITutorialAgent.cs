namespace DravGame;

/// <summary>Base class of agents for opponents and partners in tutorials. The steps of the lesson tell the agent when to act and where to go.</summary>
public abstract class AITutorialAgent(string aiName, Character puppet) : AIAgent(aiName, puppet)
{
    /// <summary>True when the tutorial lets the character act.</summary>
    public bool IsActived;

    public VInt3 TargetPos;

    /// <summary>Makes the character stop walking and firing.</summary>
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

/// <summary>Agent of tutorial opponents who fight each other and spare the learning player.</summary>
public sealed class AITutorialIo1Agent(string aiName, Character puppet) : AITutorialAgent(aiName, puppet)
{
    public override AIAttackUnit CreateAttackUnit() => new AIAttackUnitTutorialIo1(this, Puppet);
}

/// <summary>Agent of tutorial opponents who hunt the learning player.</summary>
public sealed class AITutorialIo2Agent(string aiName, Character puppet) : AITutorialAgent(aiName, puppet)
{
    public override AIAttackUnit CreateAttackUnit() => new AIAttackUnitTutorialIo2(this, Puppet);
    public void NavigateToEnemy() => FollowEnemy();
}

/// <summary>Agent of tutorial opponents who come to the capture point when the lesson tells them to.</summary>
public sealed class AITutorialTeam1Agent(string aiName, Character puppet) : AITutorialAgent(aiName, puppet)
{
    public override AIAttackUnit CreateAttackUnit() => new AIAttackUnitTutorialTeam1(this, Puppet);
}

/// <summary>Agent of tutorial opponents who fire for a while, then rest.</summary>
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

    /// <summary>Starts counting how many seconds the character's attack lasts, unless they are being counted already.</summary>
    public void InitAttackHoldTime()
    {
        if (!attackFlag) (attackHoldTime, attackFlag) = (VFixedPoint.Zero, true);
    }

    /// <summary>True when the character has attacked for more than <paramref name="holdTime"/> seconds. The seconds are then no longer counted.</summary>
    public bool IsAttackFinish(VFixedPoint holdTime)
    {
        if (attackHoldTime <= holdTime) return false;
        attackFlag = false;
        return true;
    }
}
