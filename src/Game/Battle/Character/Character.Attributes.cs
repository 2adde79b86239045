namespace DravGame;

// How a character reacts to changed attributes, and the experience that it gains in a match.
public partial class Character
{
    public VFixedPoint MaxHP => Info[CharacterPropertyType.HPMax];
    public int Level => PropertyComp?.IOLevel ?? 1;

    /// <param name="isSalary">True for experience that a hero gains merely because time passes. It is not shown.</param>
    public void AddExp(int exp, bool isSalary) => PropertyComp?.AddExp(this, exp, isSalary);

    public virtual int GetIOExp() => PropertyComp.IOSumExp;
    public void SetIOExp(int exp) => PropertyComp.SetExp(exp);
    public int GetIOId() => PlayerIndex < 0 ? PlayerIndex : GameConst.GetCharacterGrowthKey(CharacterID, Level);

    void OnPropertyChanged(int type, VFixedPoint oldValue)
    {
        switch ((CharacterPropertyType)type)
        {
            case CharacterPropertyType.HPMax: OnHpMaxChanged(oldValue); break;
            case CharacterPropertyType.CDR: OnCdrChanged(); break;
            case CharacterPropertyType.VRange: OnVisionChanged(); break;
            case CharacterPropertyType.LevelExpCoef: OnLevelUpExpCoefChanged(); break;
        }
    }

    void OnCdrChanged()
    {
        SkillComp.ForeachSkillsDo(static skill =>
        {
            if (skill.IsCdrAffacted()) skill.Ammo?.Reset(false);
        });
    }

    void OnEnertyChanged(VFixedPoint oldValue)
    {
        if (Info.UI is { } ui && GetSkillByID(ui.SkillID3) is { } ultimate) IsBigSkillReady = Info.Energy >= ultimate.Info.EnergyPerAtk;
    }

    /// <summary>Adds the missing experience when the attribute LevelExpCoef makes levels need more of it, so that the character keeps its level.</summary>
    void OnLevelUpExpCoefChanged()
    {
        if (Engine.MapScript?.GetExpTableItem(CharacterID, Level) is not { } row) return;
        int missing = row.GetSumExp(Info[CharacterPropertyType.LevelExpCoef]) - GetIOExp();
        if (missing > 0) PropertyComp.AddExp(this, missing, false);
    }
}
