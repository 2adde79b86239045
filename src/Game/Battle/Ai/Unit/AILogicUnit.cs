namespace DravGame;

/// <summary>Base class of an agent's units. Each unit does one kind of work between two decisions of the behaviour tree.</summary>
public abstract class AILogicUnit(AIAgent owner, Character puppet, AILogicUnit.UnitType type)
{
    public enum UnitType { Attack, Move, Item, Wait }

    public AIAgent Owner => owner;

    /// <summary>The character that the agent controls.</summary>
    public Character Puppet => puppet;

    public UnitType LogicType => type;

    protected BattleEngine Engine => puppet.Engine;

    public abstract void Init();
    public abstract void Update(VFixedPoint dt);
    public abstract void Destroy();
}
