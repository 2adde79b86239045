using System.Collections.Generic;
using System.Linq;
using DravNet;
using Engine.Platform;

namespace DravGame;

public sealed partial class SocketPlayer
{
    public void Reset()
    {
        character_list.Clear();
        CharacterGrowthInfo.Clear();
    }

    public void ResetCharacterGrowth(List<pb_character_info> info)
    {
        Reset();
        foreach (pb_character_info hero in info) UpdateCharacter(hero);
    }

    public void UpdateCharacter(pb_character_info info)
    {
        CharacterGrowthAttribute hero = Growth(info.character_id) ?? AddHero(info.character_id);
        hero.EffectiveTime = info.effective_time;
        hero.GeniusValue = info.value;
        hero.HeroScore = info.score;
        hero.GeniusFull = false;

        TableTalentNew? opened = Rise(hero, info);
        hero.Exp = info.exp;
        hero.GeniusList = GeniusMgr.Instance.CalculateGeniusArray(info.character_id, info.level);
        hero.FillSheets(info.sheet_list, opened);

        hero.skinList = info.skin_list.ConvertAll(skin => new SkinInfo { skinID = skin.skin_id, effective_time = skin.effective_time });
        hero.UseSkinID = info.skin_id;
        hero.isForbid = info.is_forbid;
        hero.reviseLevel = info.revise_level;
    }

    public void DelCharacter(int characterID)
    {
        CharacterGrowthInfo.Remove((byte)characterID);
        character_list.Remove((byte)characterID);
    }

    public void UpdateFreeHero(List<int> characterIDs)
    {
        foreach (CharacterGrowthAttribute hero in CharacterGrowthInfo.Values) hero._limitTime = false;
        foreach (int id in characterIDs)
        {
            if (Growth(id) is { } hero) hero._limitTime = true;
        }
    }

    /// <summary>
    /// Adds a talent sheet to a hero, and returns its number; 6 when there is no room for another one, 0 when the player does not have the hero.
    /// </summary>
    public int AddTalentSheet(int charID) => Growth(charID)?.AddSheet() ?? 0;

    public void DelTalentSheet(int charID, int sheetIndex) => Growth(charID)?.DeleteSheet(sheetIndex);

    /// <summary>
    /// Selects the talent sheet that the hero uses in matches. It is stored on this machine, and sent to the server with each choice of a hero.
    /// </summary>
    public void UseTalentSheet(int charID, int sheet)
    {
        if (Growth(charID) is not { } hero) return;
        hero.UseGeniusScheme = sheet;
        Preferences.SetInt(SheetOf(charID), sheet);
    }

    /// <summary>Chooses the hero for the next match, and stores the choice on this machine.</summary>
    public void ChooseHero(int id)
    {
        heroID = id;
        Preferences.SetInt(ChosenHero, id);
    }

    /// <summary>
    /// Selects the hero that was last chosen on this machine, or otherwise the one that the player has last played. Keeps the present one if there is none, or
    /// if that hero is no longer in the game.
    /// </summary>
    internal void TakeFormerHero()
    {
        int former = Preferences.GetInt(ChosenHero, lastUseHero);
        if (TableCharacterScriptable.Heroes.Any(hero => hero.ID == former)) heroID = former;
    }

    public void UpdateCharacterGenius(int charID, int sheetIndex, string sheetName, pb_character_talent list)
    {
        if (Growth(charID) is not { } hero) return;
        hero.NameSheet(sheetIndex, sheetName);
        if (hero.GeniusSchemeDicContainKey(sheetIndex)) hero.GeniusSchemeDic[sheetIndex] = CharacterGrowthAttribute.Known(list);
    }

    CharacterGrowthAttribute AddHero(int id)
    {
        character_list.Add((byte)id);
        return CharacterGrowthInfo[(byte)id] = new CharacterGrowthAttribute { UseGeniusScheme = Preferences.GetInt(SheetOf(id), 1) };
    }

    /// <summary>
    /// Sets a hero's level to the one that the server has sent. If it has risen by one, returns the talent that the new level adds to the talent sheets; null
    /// for none. New talents get a mark in the lobby, but not those of a new hero.
    /// </summary>
    static TableTalentNew? Rise(CharacterGrowthAttribute hero, pb_character_info info)
    {
        int before = hero.Level;
        hero.Level = info.level;
        if (info.level > before && before != 0) Mark(info.character_id + 100);
        if (info.level != before + 1) return null;

        TableTalentNew? talent = TableTalentNewScriptable.Get()?.GetData(info.character_id * 100 + info.level);
        if (talent is null) MDebug.LogError("英雄天赋没有配置 ID：" + info.character_id);
        if (talent is not { TalentID: 1 }) return null;
        if (before != 0) Mark(talent.ID + 10000);
        return talent;
    }

    string ChosenHero => $"Hero_{playerID}";

    string SheetOf(int hero) => $"TalentSheet_{playerID}_{hero}";

    static void Mark(int what) => Preferences.SetInt(what.ToString(), 1);
}
