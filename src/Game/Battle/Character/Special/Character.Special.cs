using DravGame.CharacterScript;

namespace DravGame;

/// <summary>What several of the special characters do alike.</summary>
public partial class Character
{
    static readonly VFixedPoint levelBand = VFixedPoint.Half;

    /// <summary>What a trap or drone is doing; null for all others.</summary>
    public ISubState? SubState { get; private set; }

    /// <summary>The states of a trap or drone, as far as it has them. <see cref="InitStates"/> makes them.</summary>
    public ISubState AimState { get; protected set; } = null!;

    public ISubState AtkState { get; protected set; } = null!;
    public ISubState DieState { get; protected set; } = null!;

    /// <summary>What it does in this frame. What has died does nothing any more, though its body lies there for a while.</summary>
    protected ISubState? Step => Alive ? SubState : null;

    /// <summary>Called by the owner's skill: a trap or drone enters its first state.</summary>
    public virtual void InitStates() { }

    /// <summary>Enters the state anew even if it is the current one.</summary>
    public void ChangeSubState(ISubState newState)
    {
        SubState?.OnLeave();
        SubState = newState;
        newState.OnEnter();
    }

    /// <summary>Walks over everybody of another camp, dead or alive, who stands level with it and within the radius.</summary>
    /// <param name="last">The one before; null for the first.</param>
    public Character? NextEnemyAround(Character? last, VFixedPoint radius)
    {
        Character? other = last is null ? Engine.GetBegin(CharacterType.All) : Engine.GetNext(last, CharacterType.All);
        for (; other is not null; other = Engine.GetNext(other, CharacterType.All))
        {
            if (other.Camp == Camp) continue;
            VInt3 way = other.Position - Position;
            if (way.y.Abs() < levelBand && way.SetV3Y(VFixedPoint.Zero).magnitude < radius) return other;
        }
        return null;
    }

    /// <summary>Turns what players see; in the match it keeps facing the same way.</summary>
    protected void TurnActor(VInt3 dir) => Actor.CallSafely(static (actor, dir) => actor.Placement.Forward = dir.vec3, dir);
}
