namespace DravGame;

/// <summary>Something that befalls the whole map, by the match's clock.</summary>
public abstract class BaseMapEvent : SceneComponent
{
    /// <summary>Unique on the map.</summary>
    public uint Id;

    public virtual void Init(BattleEngine engine) { }
    public virtual void Tick(VFixedPoint dt) { }
    public abstract EventType GetEventType();
}
