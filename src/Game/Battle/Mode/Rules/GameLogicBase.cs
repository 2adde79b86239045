namespace DravGame;

/// <summary>Base class of a mode's rules. Their event handlers end with the match, so no rule needs to unregister them.</summary>
public abstract class GameLogicBase : IGameLogic
{
    public BattleEngine Engine { get; set; } = null!;

    public virtual void OnInit(BattleEngine engine) => Engine = engine;
    public virtual void OnDestroy() => Engine = null!;
    public virtual void OnUpdate(VFixedPoint dt) { }
    public virtual void OnUpdateLate(VFixedPoint dt) { }
}
