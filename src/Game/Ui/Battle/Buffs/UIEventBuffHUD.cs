namespace DravGame.Skill;

/// <summary>Event data: a buff with an icon was added, stacked or removed. The record is reused, so handlers must not keep it.</summary>
public sealed class UIEventBuffHUD
{
    public int ID;

    /// <summary>Number of stacks of the buff; 0 when it was removed.</summary>
    public int CurrentStackCount;

    /// <summary>Seconds until the buff ends; below 0 if it stays until it is removed.</summary>
    public float TimeLeft;

    /// <summary>Seconds since the buff was added. Above 0 if the event only shows an older buff again, because the view has moved to another hero.</summary>
    public float TimePassed;

    public Character Target = null!;
}
