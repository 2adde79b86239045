using System;
using System.Collections.Generic;
using DravNet;

namespace DravGame;

public sealed class SkinInfo
{
    public int skinID;
    public int effective_time; // 0: for good
}

/// <summary>The player's progress with a hero: level, talent sheets and skins.</summary>
public sealed class CharacterGrowthAttribute
{
    const int MaxSheets = 5, SheetPlaces = 4;

    public int[] GeniusList = new int[GeniusMgr.TalentCount]; // 1: opened by the hero's level
    public int UseGeniusScheme;
    public Dictionary<int, int[]> GeniusSchemeDic = new(); // sheets from 1, each with four talents
    public string[] GeniusSheetName = ["", "", "", "", ""];
    public bool GeniusFull;
    public int GeniusValue;
    public int HeroScore;
    public int Level;
    public int Exp;
    public int EffectiveTime; // 0: owned for good
    public bool _limitTime; // in the free rotation
    public bool isForbid;
    public int UseSkinID;
    public List<SkinInfo> skinList = new();
    public int reviseLevel;

    public bool isEffective
    {
        get => _limitTime && EffectiveTime < 1;
        set => _limitTime = value;
    }

    /// <summary>Talents of the sheet in use, without its empty places. Used in matches without a server.</summary>
    public int[] ChosenTalents => GeniusSchemeDic.TryGetValue(UseGeniusScheme, out int[]? sheet)
        ? Array.FindAll(sheet, static talent => talent > 0) : PlayerInfo.EmptyGenius;

    public bool GeniusSchemeDicContainKey(int index) => GeniusSchemeDic.ContainsKey(index);

    /// <summary>Adds an empty talent sheet and returns its number. When the hero has all five sheets already, adds none and returns 6.</summary>
    internal int AddSheet()
    {
        int sheet = GeniusSchemeDic.Count + 1;
        if (sheet > MaxSheets) return sheet;
        GeniusSchemeDic[sheet] = new int[SheetPlaces];
        NameSheet(sheet, "");
        return sheet;
    }

    internal void DeleteSheet(int sheet)
    {
        if (!GeniusSchemeDic.Remove(sheet)) return;
        for (; GeniusSchemeDic.Remove(sheet + 1, out int[]? next); sheet++)
        {
            GeniusSchemeDic[sheet] = next;
            GeniusSheetName[sheet - 1] = GeniusSheetName[sheet];
        }
        GeniusSheetName[sheet - 1] = "";
    }

    internal void NameSheet(int sheet, string name)
    {
        if (sheet is >= 1 and <= MaxSheets) GeniusSheetName[sheet - 1] = string.IsNullOrEmpty(name) ? "我的天赋" + sheet : name;
    }

    internal void FillSheets(List<pb_character_talent_sheet> sheets, TableTalentNew? opened)
    {
        for (int sheet = 1; sheet <= sheets.Count && sheet <= MaxSheets; sheet++)
        {
            NameSheet(sheet, sheets[sheet - 1].name);
            int[] talents = Known(sheets[sheet - 1].talent);
            if (opened is { TalentGroupID: >= 1 and <= SheetPlaces }) talents[opened.TalentGroupID - 1] = opened.ID;
            GeniusSchemeDic[sheet] = talents;
        }
    }

    /// <summary>Returns the ids of the four talents of a sheet; 0 for an empty place and for an unknown talent.</summary>
    internal static int[] Known(pb_character_talent? list)
    {
        int[] talents = list is null ? new int[SheetPlaces] : [list.talent1, list.talent2, list.talent3, list.talent4];
        for (int i = 0; i < talents.Length; i++)
        {
            if (TableTalentNewScriptable.Get()?.Containes(talents[i]) != true) talents[i] = 0;
        }
        return talents;
    }
}
