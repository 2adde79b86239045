namespace DravGame.Skill;

/// <summary>A buff with an icon has come, stacked or gone. The record is used again: nobody keeps it.</summary>
public sealed class UIEventBuffHUD
{
    public int ID;

    /// <summary>0 when it is gone.</summary>
    public int CurrentStackCount;

    /// <summary>Seconds; below 0 until it is removed.</summary>
    public float TimeLeft;

    /// <summary>Seconds since it came; above 0 when only the view is new.</summary>
    public float TimePassed;

    public Character Target = null!;
}
