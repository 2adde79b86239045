using DravGame.AI.BTAction;

namespace DravGame;

/// <summary>Plays a hero in the growth mode. It sleeps while no human player is near, and is paid for it.</summary>
public class IOHerorAI : NormalHeroAI
{
    /// <summary>How far beyond its sight it runs.</summary>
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

    /// <summary>The human player for whom it is awake.</summary>
    public Character? GetActiveChar() => flushIOAIState.GetActiveChar();

    public bool CanSeeActiveChar()
    {
        VFixedPoint sight = Owner.VRange;
        return GetActiveChar() is { } player && (Owner.Position - player.Position).sqrMagnitude < sight * sight;
    }

    /// <summary>Its own level lies between the player's plus the first and the player's plus the second.</summary>
    public bool IsInActiveCharIOLevel(int subLevel, int addLevel)
    {
        if (GetActiveChar() is { } player) return Owner.Level >= player.Level + subLevel && player.Level + addLevel >= Owner.Level;
        MDebug.LogError("activeChar is null!");
        return false;
    }

    /// <summary>At the edge of the map, on the side away from the player.</summary>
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

    /// <summary>Pays when it is time, and only where the mode does.</summary>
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
