namespace DravGame;

/// <summary>Base class of events that affect the whole map at certain times of the match.</summary>
public abstract class BaseMapEvent : SceneComponent
{
    /// <summary>ID of the map event, unique on its map.</summary>
    public uint Id;

    public virtual void Init(BattleEngine engine) { }
    public virtual void Tick(VFixedPoint dt) { }
    public abstract EventType GetEventType();
}
