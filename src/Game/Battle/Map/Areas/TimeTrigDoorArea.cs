namespace DravGame;

/// <summary>A door that opens by the match's clock.</summary>
public sealed class TimeTrigDoorArea : TrigDoorArea
{
    /// <summary>Seconds from the start of the match.</summary>
    public int[] KeyTimes = [];

    public override AreaType GetAreaType() => AreaType.TimeTrigDoor;
}
