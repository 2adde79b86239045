using System.Collections.Generic;
using System.Linq;
using DravNet;

namespace DravGame;

/// <summary>Handles requests about the levels, talent sheets and skins of players' heroes.</summary>
sealed class HeroDesk : Desk
{
    const int FirstLevel = 10, HighestLevel = 12, Sheets = 3, LongestName = 16;

    public HeroDesk(LocalLobby lobby) : base(lobby)
    {
        On<save_talent_sheet_tos>(OpCode.REQ_SAVE_TALENT_SHEET_TOS, SaveSheet);
        On<select_character_skin_tos>(OpCode.REQ_SELECT_CHARACTER_SKIN_TOS, Dress);
        // Each match raises the level of the hero that the player has played.
        lobby.MatchOver += (player, report) =>
        {
            if (report.Own is not { } own || !LocalPlayer.Heroes.Contains(own.character_id)) return;
            pb_character_info hero = Of(player.Record, own.character_id);
            if (hero.level >= HighestLevel) return;
            hero.level++;
            Change(player, hero);
        };
    }

    /// <summary>Returns a player's hero for reading. Changes to the result may be lost.</summary>
    public static pb_character_info InfoOf(PlayerRecord record, int hero) => record.OwnHeroes.GetValueOrDefault(hero) ?? New(hero);

    /// <summary>
    /// The talents with which the hero begins a match: at most one of each line of the hero's own. The record may come from a file that the player has edited.
    /// </summary>
    /// <param name="sheet">Number of the talent sheet, from 1.</param>
    public static IEnumerable<int> TalentsOf(PlayerRecord record, int hero, int sheet) =>
        Places(InfoOf(record, hero).sheet_list.ElementAtOrDefault(sheet - 1)?.talent)
            .Select(static talent => TableTalentNewScriptable.Get()?.GetData(talent)).OfType<TableTalentNew>()
            .Where(row => row.BelongCharacter == hero).DistinctBy(static row => row.TalentGroupID).Select(static row => row.ID);

    /// <summary>The skin that other players see; the hero's first one if the record names that of another hero.</summary>
    public static int SkinOf(PlayerRecord record, int hero)
    {
        int skin = InfoOf(record, hero).skin_id;
        return TableSkinScriptable.Get()?.GetData(skin)?.CharID == hero ? skin : FirstSkinOf(hero);
    }

    /// <summary>Gives the player a skin. False when they have it already, or there is no such skin.</summary>
    public bool GiveSkin(LocalPlayer player, int id)
    {
        if (TableSkinScriptable.Get()?.GetData(id) is not { } skin || !LocalPlayer.Heroes.Contains(skin.CharID)) return false;
        pb_character_info hero = Of(player.Record, skin.CharID);
        if (hero.skin_list.Exists(own => own.skin_id == id)) return false;
        hero.skin_list.Add(new pb_character_skin { skin_id = id });
        Change(player, hero);
        return true;
    }

    static pb_character_info New(int id)
    {
        int skin = FirstSkinOf(id);
        var hero = new pb_character_info { character_id = id, level = FirstLevel, skin_id = skin, skin_list = { new pb_character_skin { skin_id = skin } } };
        int[] first = [.. Enumerable.Range(1, 4)
            .Select(line => TalentRows(id).FirstOrDefault(row => row.TalentGroupID == line && row.CharacterLevel <= FirstLevel)?.ID ?? 0)];
        for (int i = 0; i < Sheets; i++)
            hero.sheet_list.Add(new pb_character_talent_sheet { name = "", talent = Talents(first) });
        return hero;
    }

    static int FirstSkinOf(int hero) => TableCharacterScriptable.Get()?.GetData(hero)?.OriginalSkinID ?? 0;

    static IEnumerable<TableTalentNew> TalentRows(int hero) =>
        (TableTalentNewScriptable.Get()?.GetAllData().Values ?? Enumerable.Empty<TableTalentNew>()).Where(row => row.BelongCharacter == hero);

    static int[] Places(pb_character_talent? talents) => talents is null ? [] : [talents.talent1, talents.talent2, talents.talent3, talents.talent4];

    static pb_character_talent Talents(int[] places) => new() { talent1 = places[0], talent2 = places[1], talent3 = places[2], talent4 = places[3] };

    /// <summary>Returns the stored record of a player's hero, which may be changed.</summary>
    static pb_character_info Of(PlayerRecord record, int hero)
    {
        if (!record.OwnHeroes.TryGetValue(hero, out pb_character_info? info)) record.OwnHeroes[hero] = info = New(hero);
        return info;
    }

    void Change(LocalPlayer player, pb_character_info hero)
    {
        Lobby.Save();
        player.Send(OpCode.REP_UPDATE_CHARACTER_LIST_TOC, new update_character_list_toc { character_list = { hero } });
    }

    /// <summary>
    /// Saves a talent sheet. It may have one unlocked talent of each line, or none. A talent that was on it before may stay: after a change of the table
    /// several of them may be locked, and the client replaces one at a time.
    /// </summary>
    void SaveSheet(LocalPlayer player, save_talent_sheet_tos wish)
    {
        if (!LocalPlayer.Heroes.Contains(wish.character_id)) return;
        pb_character_info hero = InfoOf(player.Record, wish.character_id);
        int[] kept = Places(hero.sheet_list.ElementAtOrDefault(wish.index - 1)?.talent);
        bool isOpen = wish.talent is not null && wish.index >= 1 && wish.index <= hero.sheet_list.Count && Places(wish.talent).Select((talent, line) =>
            talent == 0 || talent == kept.ElementAtOrDefault(line)
                || TableTalentNewScriptable.Get()?.GetData(talent) is { } row && row.BelongCharacter == hero.character_id
                && row.TalentGroupID == line + 1 && row.CharacterLevel <= hero.level).All(static fits => fits);
        if (!isOpen)
        {
            player.Refuse(Refusal.NotYours);
            return;
        }
        pb_character_talent_sheet sheet = Of(player.Record, wish.character_id).sheet_list[wish.index - 1];
        // Name and talents are copied one by one, because the sheet in a client's message may contain unknown fields.
        (sheet.name, sheet.talent) = (LineOf(wish.name, LongestName), Talents(Places(wish.talent)));
        Lobby.Save();
        player.Send(OpCode.REP_SAVE_TALENT_SHEET_TOC,
            new save_talent_sheet_toc { character_id = wish.character_id, index = wish.index, name = sheet.name, talent = sheet.talent });
    }

    void Dress(LocalPlayer player, select_character_skin_tos wish)
    {
        if (!LocalPlayer.Heroes.Contains(wish.character_id) || !InfoOf(player.Record, wish.character_id).skin_list.Exists(skin => skin.skin_id == wish.skin_id))
        {
            player.Refuse(Refusal.NotYours);
            return;
        }
        pb_character_info hero = Of(player.Record, wish.character_id);
        hero.skin_id = wish.skin_id;
        Change(player, hero);
        player.Send(OpCode.REP_SELECT_CHARACTER_SKIN_TOC, new select_character_skin_toc { character_id = wish.character_id, skin_id = wish.skin_id });
    }
}
