namespace DravGame;

/// <summary>Opens a door for a while when something sets it off.</summary>
public abstract class TrigDoorArea : BaseArea
{
    /// <summary>Seconds: from closing to the next opening, from being set off to opening, from opening to closing.</summary>
    public float CoolDownTime, ActiveTime, OpenTime;
}
