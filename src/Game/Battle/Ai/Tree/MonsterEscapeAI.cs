/*
 * Alternates walks and rests through UpdateEscapeAI, and turns a hit on the monster into a flight.
 * Both strolls and flights go through MoveTo and share one navmeshPath action, so a hit cuts a
 * rest short. The constructor registers the damage handler, and Release removes it through
 * StopListening.
 */
using DravGame.AI.BTAction;

namespace DravGame;

/// <summary>AI of monsters that flee from their attackers, and otherwise stroll about.</summary>
public sealed class MonsterEscapeAI : BtBaseAI
{
    static readonly VFixedPoint shortestRest = VFixedPoint.Create(5), longestRest = VFixedPoint.Create(10), stroll = VFixedPoint.Create(5);

    readonly NavmeshPath navmeshPath;
    /// <summary>
    /// Seconds of rest left. It starts at zero, so the first stroll needs no rest before it.
    /// </summary>
    VFixedPoint idleTime;

    public MonsterEscapeAI(Character owner) : base(owner)
    {
        navmeshPath = new NavmeshPath(this);
        BattleEvents.CharacterTakeDamage.Register(OnCharacterTakeDamaged);
    }

    public TreeStatus UpdateEscapeAI()
    {
        Random random = Owner.Engine.RandomGenerator;
        if (navmeshPath.IsRunning)
        {
            TreeStatus status = navmeshPath.OnUpdate();
            if (status == TreeStatus.Running) return status;
            idleTime = random.Range(shortestRest, longestRest);
            // OnUpdate is called directly here, not through Run, so this switch stops a path that
            // still counts as running.
            BeIdle();
            return status;
        }
        idleTime -= Owner.Engine.Dt;
        if (idleTime >= VFixedPoint.Zero) return TreeStatus.Running;
        VFixedPoint x = random.Range(-stroll, stroll), z = random.Range(-stroll, stroll);
        MoveTo(BlockSmarter.GetWalkablePosNearby(Owner.Position + new VInt3(x, VFixedPoint.Zero, z)));
        return TreeStatus.Success;
    }

    /// <summary>Walks to a point. A monster that is walking already finishes that path.</summary>
    public void MoveTo(VInt3 targPos)
    {
        navmeshPath.SetDestination(targPos);
        if (!navmeshPath.IsRunning) ChangeAction(navmeshPath);
    }

    public override void StopListening() => BattleEvents.CharacterTakeDamage.Unregister(OnCharacterTakeDamaged);

    void OnCharacterTakeDamaged(Character victim, Damage damage)
    {
        if (victim.CharacterIndex != Owner.CharacterIndex || damage.Amount <= VFixedPoint.Zero || damage.Caster is not { } caster) return;
        VInt3 away = (Owner.Position - caster.Position).Normalize();
        // The flight covers the distance walked in two seconds: at speed 3, a point 6 units
        // straight away from the attacker.
        MoveTo(BlockSmarter.GetWalkablePosNearby(Owner.Position + away * Owner.MoveSpeed * VFixedPoint.Two));
    }
}
