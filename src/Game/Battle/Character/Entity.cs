namespace DravGame;

/// <summary>Base class of everything that has a position in a match.</summary>
public abstract class Entity
{
    public BattleEngine Engine { get; set; } = null!;
    public virtual VInt3 Position { get; set; }
}
