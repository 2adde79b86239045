namespace DravGame.Skill;

/// <summary>A buff on a character.</summary>
public partial class BuffInstance
{
    public TableSkillBuff Info { get; private set; } = null!;
    public Character? FromCharacter { get; private set; }
    public int CurrentStackCount { get; private set; }

    public void Abort() { }
}
