namespace DravGame;

public abstract class BattleSystemBase : IBattleSystem
{
    /// <summary>Readable to the end, also after the system was destroyed: some release things late.</summary>
    public BattleEngine Engine { get; set; } = null!;

    public virtual void OnInit(BattleEngine engine) => Engine = engine;
    public virtual void OnUpdate(VFixedPoint dt) { }
    public virtual void OnUpdateLate(VFixedPoint dt) { }
    public virtual void OnDestroy() { }
}
