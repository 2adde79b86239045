namespace DravGame;

/// <summary>Something with a place in a match.</summary>
public abstract class Entity
{
    public BattleEngine Engine { get; set; } = null!;
    public virtual VInt3 Position { get; set; }
}
