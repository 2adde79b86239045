namespace DravGame;

/// <summary>A part of an agent that does one kind of work between two decisions of its tree.</summary>
public abstract class AILogicUnit(AIAgent owner, Character puppet, AILogicUnit.UnitType type)
{
    public enum UnitType { Attack, Move, Item, Wait }

    public AIAgent Owner => owner;

    /// <summary>Whom the agent commands.</summary>
    public Character Puppet => puppet;

    public UnitType LogicType => type;

    protected BattleEngine Engine => puppet.Engine;

    public abstract void Init();
    public abstract void Update(VFixedPoint dt);
    public abstract void Destroy();
}
