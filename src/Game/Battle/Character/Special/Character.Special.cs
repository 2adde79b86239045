using DravGame.CharacterScript;

namespace DravGame;

// Members that several of the special characters share, such as the states of traps and drones.
public partial class Character
{
    static readonly VFixedPoint levelBand = VFixedPoint.Half;

    /// <summary>Current state of a trap or drone; null for all other characters.</summary>
    public ISubState? SubState { get; private set; }

    /// <summary>State of a trap or drone before it acts. Set by <see cref="InitStates"/>; null when it has no such state.</summary>
    public ISubState AimState { get; protected set; } = null!;

    /// <summary>State of a trap or drone while it acts. Set by <see cref="InitStates"/>; null when it has no such state.</summary>
    public ISubState AtkState { get; protected set; } = null!;
    /// <summary>State in which a trap or drone dies. Set by <see cref="InitStates"/>; null when it has no such state.</summary>
    public ISubState DieState { get; protected set; } = null!;

    /// <summary>State of the trap or drone to update in this frame; null after death, although the body stays for a while.</summary>
    protected ISubState? Step => Alive ? SubState : null;

    /// <summary>Creates the states of a trap or drone and enters the first. Called when its owner is set.</summary>
    public virtual void InitStates() { }

    /// <summary>Changes the state of a trap or drone. A state that is already current is entered anew.</summary>
    public void ChangeSubState(ISubState newState)
    {
        SubState?.OnLeave();
        SubState = newState;
        newState.OnEnter();
    }

    /// <summary>
    /// Returns the next character of another camp, dead or alive, who is within the radius and at about the same height; null after the last.
    /// </summary>
    /// <param name="last">Result of the previous call; null for the first call.</param>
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

    /// <summary>Turns only the visible actor. The simulated character keeps its direction.</summary>
    protected void TurnActor(VInt3 dir) => Actor.CallSafely(static (actor, dir) => actor.Placement.Forward = dir.vec3, dir);
}
