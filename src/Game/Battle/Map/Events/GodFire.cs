namespace DravGame;

/// <summary>Burns whoever stands in it.</summary>
public sealed class GodFire : BaseMapEvent
{
    public override EventType GetEventType() => EventType.GodFire;
}
