using DravGame.AI.BTAction;

namespace DravGame;

/// <summary>AI of computer heroes in the growth mode. A hero sleeps while no human player is near, and gains experience meanwhile.</summary>
public class IOHerorAI : NormalHeroAI
{
    /// <summary>Units of the world that are added to a fleeing hero's sight range. The sum is the distance of its destination from the map's origin.</summary>
    static readonly VFixedPoint escapeWay = VFixedPoint.Create(23);

    readonly FlushIOAIState flushIOAIState;
    readonly Escape escape;
    readonly VirtualKillMonster virtualKillMonster;

    public IOHerorAI(Character owner) : base(owner)
    {
        flushIOAIState = new FlushIOAIState(this);
        escape = new Escape(this);
        virtualKillMonster = new VirtualKillMonster(this);
        SearchPathTarget.SetUseView(false);
    }

    public bool WaitFramesForFlush(int frames) => flushIOAIState.WaitFrames(frames);
    public TreeStatus FlushState() => flushIOAIState.OnUpdate();
    public bool IsActivated() => flushIOAIState.IsActive();
    public bool IsFromSleepToActive() => flushIOAIState.IsEnterActive();

    /// <summary>Returns the human player whose presence keeps this computer hero awake; null for none.</summary>
    public Character? GetActiveChar() => flushIOAIState.GetActiveChar();

    public bool CanSeeActiveChar()
    {
        VFixedPoint sight = Owner.VRange;
        return GetActiveChar() is { } player && (Owner.Position - player.Position).sqrMagnitude < sight * sight;
    }

    /// <summary>
    /// Compares the hero's level with that of the human player who keeps the hero awake. True when the difference is within the given limits.
    /// </summary>
    /// <param name="subLevel">Lowest allowed difference: the hero's level minus the player's. Negative when the hero may have the lower level.</param>
    /// <param name="addLevel">Highest allowed difference: the hero's level minus the player's.</param>
    public bool IsInActiveCharIOLevel(int subLevel, int addLevel)
    {
        if (GetActiveChar() is { } player) return Owner.Level >= player.Level + subLevel && player.Level + addLevel >= Owner.Level;
        MDebug.LogError("activeChar is null!");
        return false;
    }

    /// <summary>Returns a place near the edge of the map, in the direction away from the human player whose presence keeps the computer hero active.</summary>
    public VInt3 GetEscapePos()
    {
        if (GetActiveChar() is not { } player) return Owner.Position;
        VInt3 away = (Owner.Position - player.Position).Normalize();
        return BlockSmarter.GetArrayPtInMapRange(away * (Owner.VRange + escapeWay));
    }

    public TreeStatus Escape(VInt3 destination)
    {
        if (!escape.IsRunning) escape.SetDestination(destination);
        return Run(escape);
    }

    public void UpdateSleep() { }

    /// <summary>Gives a sleeping hero experience at random intervals, as if it hunted monsters. Does nothing when the AI constants switch this off.</summary>
    public void VirtualSalary()
    {
        if (!virtualKillMonster.UseFarmSalary || !virtualKillMonster.WaitFrames()) return;
        virtualKillMonster.OnUpdate();
        virtualKillMonster.Reset();
    }

    public override void ResetStatus()
    {
        base.ResetStatus();
        flushIOAIState.Reset();
        escape.Reset();
        virtualKillMonster.Reset();
    }
}
