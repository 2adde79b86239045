namespace DravGame;

public abstract class BattleSystemBase : IBattleSystem
{
    /// <summary>The match to which the battle system belongs. Stays set after the system is destroyed, since some objects are released late.</summary>
    public BattleEngine Engine { get; set; } = null!;

    public virtual void OnInit(BattleEngine engine) => Engine = engine;
    public virtual void OnUpdate(VFixedPoint dt) { }
    public virtual void OnUpdateLate(VFixedPoint dt) { }
    public virtual void OnDestroy() { }
}
