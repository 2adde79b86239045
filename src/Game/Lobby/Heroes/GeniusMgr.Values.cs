using System.Collections.Generic;
using DravGame.Skill;

namespace DravGame;

// Applies talents to the attributes of heroes and skills. Each level of a talent has a row with the id hero × 1000 + number of the talent × 10 + level.
public sealed partial class GeniusMgr
{
    static IEnumerable<(string? Attribute, VFixedPoint Ratio)> ChangesOf(TableTalent row) =>
        [(row.Attribute1, row.Ratio1), (row.Attribute2, row.Ratio2), (row.Attribute3, row.Ratio3), (row.Attribute4, row.Ratio4)];

    public void ModifyGeniusValue<T>(FixedPropertyData<T> set, string propertyName, VFixedPoint factor) where T : FixedPropertyData<T>
    {
        VFixedPoint value = set.GetPropertyValue(propertyName) * factor;
        PropertyDefine.Clamp(propertyName, ref value);
        set.SetPropertyValue(propertyName, value);
    }

    public void CalcCharacterInfo(CharacterInfo info, int[] geniusList, int characterID)
    {
        foreach (TableTalent row in RowsOf(geniusList, characterID))
        {
            if (row.SlotID < 1) Apply(row, info.Base);
        }
    }

    public void CalcSkillInfoUI(SkillInfo skillInfo, int[] geniusList, int characterID, int slotID)
    {
        foreach (TableTalent row in RowsOf(geniusList, characterID))
        {
            if (row.SlotID == slotID) Apply(row, skillInfo.Base);
        }
    }

    /// <summary>Applies the talents of a hero in a match to the attributes of the hero and the skills.</summary>
    public void CalcCharacterInfo(Character character)
    {
        foreach (TableTalent row in RowsOf(character.GeniusList, character.CharacterID))
        {
            if (row.SlotID < 1) Apply(row, character.Info.Base);
            else if (character.GetSkillBySlot(row.SlotID) is { } skill) Apply(row, skill.Info.Base);
            else MDebug.LogError("Skill slot mismath in genius: " + row.ID);
        }
    }

    /// <summary>Returns the attributes of a hero in the lobby, or null for an unknown hero.</summary>
    public CharacterInfo? CreateCharacterInfoUI(int characterID, PlayerInfo playerInfo)
    {
        CharacterInfo? info = CharacterInfo.Create(characterID, playerInfo);
        if (info is not null) CalcCharacterInfo(info, playerInfo.GeniusList, characterID);
        return info;
    }

    public SkillInfo? CreateSkillInfoUI(int characterID, PlayerInfo playerInfo, int skillID, int slotID)
    {
        SkillInfo? skill = SkillInfo.Create(CreateCharacterInfoUI(characterID, playerInfo), skillID);
        if (skill is not null) CalcSkillInfoUI(skill, playerInfo.GeniusList, characterID, slotID);
        return skill;
    }

    /// <summary>Returns the level that each talent of a hero has reached.</summary>
    /// <param name="geniusFull">True when all talents have reached their highest level.</param>
    public int[] CalculateGeniusArray(int[] geniusList, out bool geniusFull)
    {
        var levels = new int[TalentCount];
        var full = new bool[TalentCount];
        geniusFull = geniusList.Length > 0;
        foreach (int id in geniusList)
        {
            if (TableTalentScriptable.Get()?.GetData(id) is not { } row || PlaceOf(id) is not (>= 0 and < TalentCount and var place))
            {
                geniusFull = false;
                MDebug.LogError("Genius ID error : " + id);
                continue;
            }
            levels[place] = System.Math.Max(levels[place], row.Level);
            full[place] |= row.Level == row.MaxLevel;
        }
        geniusFull &= System.Array.TrueForAll(full, static isFull => isFull);
        return levels;
    }

    static int PlaceOf(int talent) => talent % 1000 / 10 - 1;

    static IEnumerable<TableTalent> RowsOf(int[] geniusList, int characterID)
    {
        for (int i = 0; i < geniusList.Length; i++)
        {
            if (TableTalentScriptable.Get()?.GetData(characterID * 1000 + (i + 1) * 10 + geniusList[i]) is { } row) yield return row;
        }
    }

    void Apply<T>(TableTalent row, FixedPropertyData<T> set) where T : FixedPropertyData<T>
    {
        foreach (var (attribute, ratio) in ChangesOf(row))
        {
            if (!string.IsNullOrEmpty(attribute)) ModifyGeniusValue(set, attribute, ratio);
        }
    }
}
