/*
 * Keeps the choices for a developers' match in the preferences, which link the lists to the start
 * button: a change in a list saves an ID, and a click on the button reads the saved IDs into a
 * QuickEnterGame and starts it. ShowIn has to run before the lists show anything, and it can run
 * again. Lists report positions, which are turned into IDs through the same table rows, in the
 * same order, that filled them.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine.Platform;
using Engine.Ui;

namespace DravGame;

/// <summary>Lets developers choose a map, a hero, a skin and computer players for a match. The choice is saved for the next time.</summary>
public sealed class UIDebugBattleGen : SceneComponent
{
    /// <summary>
    /// Skin is only the beginning of a key. The hero's ID is added to it, so each hero has a saved
    /// skin of its own.
    /// </summary>
    const string Map = "_debug_level_id", Hero = "_debug_level_main_char_id", Skin = "_debug_level_main_skin_id_",
        FullTalents = "_debug_level_full_genius", ComputerHeroes = "_debug_level_gen_ai";
    const int FirstMap = 13;

    public DropDown MapList = null!, CharList = null!, SkinList = null!;
    public Toggle ToggleFullGenius = null!, ToggleGenerateAI = null!;
    public Button ButtonStart = null!;

    bool isListening;

    static int ChosenHero => Preferences.GetInt(Hero, SocketPlayer.FirstHero);
    static TableMap[] Maps => [.. TableMapScriptable.Get()?.GetAllData().Values.AsEnumerable() ?? []];
    static TableCharacter[] Heroes => [.. TableCharacterScriptable.Heroes];

    public override void OnFirstFrame()
    {
        var game = Object.Add<QuickEnterGame>();
        ButtonStart.OnClick.Add(() =>
        {
            game.mapId = Preferences.GetInt(Map, FirstMap);
            game.characterId = ChosenHero;
            game.skinId = Preferences.GetInt(Skin + ChosenHero);
            game.hasComputerHeroes = Preferences.GetInt(ComputerHeroes) > 0;
            game.hasAllTalents = Preferences.GetInt(FullTalents) > 0;
            game.EnterScene();
        });
    }

    /// <summary>Locks the start button during a match, which would stand still if another one began.</summary>
    public override void OnFrame() => ButtonStart.IsLocked = BattleEngine.Current is not null;

    /// <summary>Shows the choices for a match inside another element, filled anew from the tables.</summary>
    public void ShowIn(SceneObject place)
    {
        Placement.SetParent(place.Placement, false);
        Placement.LocalScale = Vec3.One;
        ToggleFullGenius.SetQuietly(Preferences.GetInt(FullTalents) > 0);
        ToggleGenerateAI.SetQuietly(Preferences.GetInt(ComputerHeroes) > 0);
        // Handlers are added only once, since a second set would handle each change twice when
        // ShowIn runs again.
        if (!isListening) Listen();
        Fill(MapList, Maps.Select(static row => StringMgr.GetStrByID(eStringTypeEnum.Map, row.Description)),
            Array.FindIndex(Maps, static row => row.ID == Preferences.GetInt(Map, FirstMap)));
        Fill(CharList, Heroes.Select(static row => GuideModule.Instance.GetCharacterName(row.ID)), Array.FindIndex(Heroes, static row => row.ID == ChosenHero));
        ShowAllSkins(ChosenHero);
    }

    static List<TableSkin> SkinsOf(int hero) => [.. (TableSkinScriptable.Get()?.GetAllData().Values.AsEnumerable() ?? []).Where(row => row.CharID == hero)];

    static void Fill(DropDown list, IEnumerable<string> options, int chosen)
    {
        list.SetOptions(options);
        // A search that finds nothing gives −1, which selects the first entry here.
        list.SetQuietly(Math.Max(0, chosen));
    }

    void Listen()
    {
        isListening = true;
        MapList.OnChanged.Add(static at => Preferences.SetInt(Map, Maps[at].ID));
        CharList.OnChanged.Add(at =>
        {
            // The hero is saved before the player can pick a skin, because the handler of SkinList
            // finds its rows through ChosenHero.
            Preferences.SetInt(Hero, Heroes[at].ID);
            ShowAllSkins(Heroes[at].ID);
        });
        SkinList.OnChanged.Add(static at => Preferences.SetInt(Skin + ChosenHero, SkinsOf(ChosenHero)[at].ID));
    }

    void ShowAllSkins(int lastCharId)
    {
        List<TableSkin> skins = SkinsOf(lastCharId);
        Fill(SkinList, skins.Select(static row => StringMgr.GetStrByID(eStringTypeEnum.Skin, row.NameString)),
            skins.FindIndex(row => row.ID == Preferences.GetInt(Skin + lastCharId)));
        // Fill raises no change event, so the skin now shown is saved here. This replaces a
        // missing or outdated ID with one that belongs to the hero. A hero without skins has no
        // row to read.
        if (skins.Count > 0) Preferences.SetInt(Skin + lastCharId, skins[SkinList.Value].ID);
    }
}
