using DravGame.AI.BTAction;

namespace DravGame;

/// <summary>What every computer hero can do: walk, follow, fight, take items and choose talents.</summary>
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
        BattleEvents.InBattleTalentsAvaliable.Register(OnTalentAvaliable);
    }

    /// <summary>Seconds after which it wakes; 0 until they are drawn.</summary>
    public VFixedPoint WaitTime { get; private set; }

    protected AutoAttack AutoAttack { get; }
    protected SearchTarget SearchPathTarget { get; }

    /// <summary>Seconds since the match began.</summary>
    protected VFixedPoint Now => Owner.Engine.Dt * Owner.Engine.Ticks;

    /// <summary>Not all wake at once.</summary>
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

    // Filters gather until GetPathTarget looks through them; the last one must pick.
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

    /// <summary>Its player, or nobody, takes over.</summary>
    public override void Release()
    {
        if (Owner.Alive) Owner.LetGo();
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

    /// <summary>It always takes the first talent; the draw has no meaning, but every client makes it.</summary>
    void OnTalentAvaliable(Character hero, TableIOExp level)
    {
        if (hero.CharacterIndex != Owner.CharacterIndex) return;
        Owner.Engine.RandomGenerator.Range(0, 2);
        Owner.SkillComp.FireLevelTalent(level.Level, level.ChoiceBuff1);
    }
}
