using DravGame.AI.BTAction;

namespace DravGame;

/// <summary>Base class of the AIs of computer heroes, who walk, follow, fight, collect items and choose talents.</summary>
public abstract class NormalHeroAI : BtBaseAI
{
    readonly NavmeshPath pathToDestination;
    readonly FollowCharacter followCharacter;
    readonly EatCandy eatCandy;
    readonly EnemyJustPlayer enemyJustPlayer = new(null);
    readonly RandomEnemy randomEnemy = new(null);

    protected NormalHeroAI(Character owner) : base(owner)
    {
        pathToDestination = new NavmeshPath(this);
        followCharacter = new FollowCharacter(this);
        AutoAttack = new AutoAttack(this, true);
        eatCandy = new EatCandy(this);
        SearchPathTarget = new SearchTarget(this, true);
        Owner.LetGo();
        BattleEvents.InBattleTalentsAvaliable.Register(OnTalentAvaliable);
    }

    /// <summary>Match time in seconds at which the AI starts to act; 0 until this time has been chosen at random.</summary>
    public VFixedPoint WaitTime { get; private set; }

    protected AutoAttack AutoAttack { get; }
    protected SearchTarget SearchPathTarget { get; }

    /// <summary>Seconds since the match began.</summary>
    protected VFixedPoint Now => Owner.Engine.Dt * Owner.Engine.Ticks;

    /// <summary>Returns running until a random time of the match, then success, so that computer heroes do not all start at once.</summary>
    public TreeStatus WaitRandTimeToStartAI(VFixedPoint timeMin, VFixedPoint timeMax)
    {
        if (WaitTime == VFixedPoint.Zero) WaitTime = Owner.Engine.RandomGenerator.Range(timeMin, timeMax);
        return Now > WaitTime ? TreeStatus.Success : TreeStatus.Running;
    }

    public bool WaitFramesForPath(int frames) => pathToDestination.WaitFrames(frames);
    public bool WaitFramesForAttack(int frames) => AutoAttack.WaitFrames(frames);
    public bool WaitFramesForCandy(int frames) => eatCandy.WaitFrames(frames);

    public TreeStatus PathToDestination(VInt3 destination)
    {
        if (!pathToDestination.IsRunning) pathToDestination.SetDestination(destination);
        return Run(pathToDestination);
    }

    public TreeStatus FollowCharacter(Character followTarget)
    {
        if (!followCharacter.IsRunning) followCharacter.SetTarget(followTarget);
        return Run(followCharacter);
    }

    // Behaviour trees choose an enemy in two steps: the Find methods add filters, then GetPathTarget applies and removes them. The last filter must pick a
    // target.
    public void FindEnemyJustHero() => SearchPathTarget.AddDecorator(enemyJustPlayer);
    public void FindRandomEnemy() => SearchPathTarget.AddDecorator(randomEnemy);

    public Character? GetPathTarget()
    {
        SearchPathTarget.OnUpdate();
        SearchPathTarget.ClearDecorator();
        return SearchPathTarget.CurrentTarget;
    }

    public bool CanAttackEnemy() => AutoAttack.CanAttackEnemy();
    public bool FindEnemyCanBeAttacked() => AutoAttack.FindEnemyCanBeAttacked() is not null;
    public Character? GetAttackTarget() => AutoAttack.Target;
    public TreeStatus Attack() => Run(AutoAttack);

    public bool FindCandy(eItemType findType) => eatCandy.FindItem(findType);
    public TreeStatus EatCandy() => Run(eatCandy);

    /// <summary>Ends the AI. The character stops, so that it stands still until its player takes over.</summary>
    public override void Release()
    {
        Owner.LetGo();
        base.Release();
    }

    public override void StopListening() => BattleEvents.InBattleTalentsAvaliable.Unregister(OnTalentAvaliable);

    public override void ResetStatus()
    {
        base.ResetStatus();
        pathToDestination.Reset();
        followCharacter.Reset();
        AutoAttack.Reset();
        SearchPathTarget.Reset();
    }

    protected void ResetCandy() => eatCandy.Reset();

    /// <summary>Takes the first talent offered. The random number is not used, but must be drawn to keep the match's random sequence.</summary>
    void OnTalentAvaliable(Character hero, TableIOExp level)
    {
        if (hero.CharacterIndex != Owner.CharacterIndex) return;
        Owner.Engine.RandomGenerator.Range(0, 2);
        Owner.SkillComp.FireLevelTalent(level.Level, level.ChoiceBuff1);
    }
}
