namespace DravGame;

/// <summary>Rules hear of what happens by battle events; these end with the match, and no rule needs to let go of them.</summary>
public abstract class GameLogicBase : IGameLogic
{
    public BattleEngine Engine { get; set; } = null!;

    public virtual void OnInit(BattleEngine engine) => Engine = engine;
    public virtual void OnDestroy() => Engine = null!;
    public virtual void OnUpdate(VFixedPoint dt) { }
    public virtual void OnUpdateLate(VFixedPoint dt) { }
}
