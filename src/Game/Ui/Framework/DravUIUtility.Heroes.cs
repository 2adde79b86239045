using System.Globalization;
using Engine.Visuals;

namespace DravGame;

// Texts and pictures of heroes and their skins, for scripts.
public static partial class DravUIUtility
{
    /// <summary>Name of a hero; empty for a hero without a description.</summary>
    public static string HeroName(int hero) =>
        int.TryParse(TableCharacterDescriptionScriptable.Get()?.GetData(hero)?.FirstName, NumberStyles.Integer, CultureInfo.InvariantCulture, out int name)
            && name > 0 ? StringMgr.GetStrByID(eStringTypeEnum.Hero, name) : "";

    /// <summary>Returns the face of a hero; a figure without a face for one who is not in the game.</summary>
    /// <param name="skin">Skin id; 0 for the hero's original skin.</param>
    public static Sprite? FaceOf(int hero, int skin) => GetSpriteFromSheet(TableSkinScriptable.Get()?.GetData(skin > 0 ? skin
        : TableCharacterScriptable.Get()?.GetData(hero)?.OriginalSkinID ?? 0)?.Avatar ?? "Avatar_Unknown");

    /// <summary>The player's talents for a hero. All are locked for a hero whom the player does not own.</summary>
    public static PlayerInfo GetGeniusList(int characterID) => new()
    {
        GeniusList = DravNetworkManager.Instance.MainSocketPlayer is { } player && player.HaveCharacterById(characterID)
            ? player.Growth(characterID)!.GeniusList : new int[GENIUSITEMSCOUNT],
    };

    public static CharacterInfo? CharacterDescription(int characterID) => GeniusMgr.Instance.CreateCharacterInfoUI(characterID, GetGeniusList(characterID));

    /// <summary>Always returns an empty text. Skills have description texts of their own.</summary>
    public static string CharacterSkillDescription(int characterID, int skillID, int slotID) => "";

    /// <summary>Refreshes the list of skins if it is open.</summary>
    public static void ResetHeroPanelList() => SkinListMgr.inst?.InitAllInfo();

    public static void CreateSkinInfoModel(int skinID) => UICreateSKinModel.Instance?.CreateSkinInfoModel(skinID);
    public static void CreateGainSkinModel(int skinID) => UICreateSKinModel.Instance?.CreateGainSkinModel(skinID);

    public static void AutoAlognText(SceneObject go) => go.Get<AutoAlignText>()?.OnTextLayoutChange();
}
