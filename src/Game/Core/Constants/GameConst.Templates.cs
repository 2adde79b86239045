/*
 * Gathers the asset paths and root names that the battle scene and its interface need, as
 * compile-time strings. The compiler does not check them against the assets, so moving or renaming
 * a prefab requires the same change here. Most entries are a path with folder and extension, while
 * several root entries are bare names. Constant names do not always match file names, so search by
 * the path when looking for the users of a prefab.
 */
namespace DravGame;

// Paths of the templates for the battle scene and its interface.
public static partial class GameConst
{
    public const string PrefabCharacterPhysics = "Prefabs/PhysicEntity.prefab";
    /// <summary>
    /// Lies outside the Prefabs folder that holds the character physics template above.
    /// </summary>
    public const string DefaultActorModel = "NewAnimationSystem/CommonModel/CommonModel.prefab";

    /// <summary>Template with the animations of heroes in the lobby.</summary>
    public const string ShownModel = "Prefabs/Character/Shown.prefab";
    /// <summary>
    /// Has the .prefab extension but no folder, whereas the four root names after it have neither.
    /// Code that handles these five alike must allow for both forms.
    /// </summary>
    public const string RootNodeCmt = "Root-CMT.prefab";
    public const string RootNodeActor = "Root-Actor";
    public const string RootNodeItem = "Root-Item";
    public const string RootNodeUI = "Root-UI";
    public const string RootNodePhysics = "Root-Physics";

    public const string Rank1stHaloPath = "Prefabs/UI/eff_Halo_/eff_Halo_07.prefab";
    public const string UIBattleMain = "Prefabs/UI/Canvas-MainUI.prefab";
    /// <summary>
    /// Halo and popup roots use the same prefab, so an edit to UIRoot_Text.prefab reaches both. To
    /// change only one of them, give it a prefab and path of its own.
    /// </summary>
    public const string UIRootHalo = "Prefabs/UI/UIRoot_Text.prefab";
    public const string UIRootPopup = "Prefabs/UI/UIRoot_Text.prefab";
    public const string UIRootHUD = "Prefabs/UI/HUDRoot.prefab";
    public const string UIJoysticks = "Prefabs/UI/Canvas-Joysticks.prefab";
    /// <summary>
    /// The normal and survival menu bars are separate prefabs, so a change meant for both has to be
    /// made twice.
    /// </summary>
    public const string UIMenuBarDefault = "Prefabs/UI/Canvas-Menu-Bar-Normal.prefab";
    public const string UIMenuBarSurvival = "Prefabs/UI/Canvas-Menu-Bar-Survival.prefab";
    public const string UIRank = "Prefabs/UI/TopLeft_IO.prefab";
    public const string UISurvivalCircle = "Prefabs/UI/CircleMonitor.prefab";
    public const string UIDayAndNight = "Prefabs/UI/DayAndNight.prefab";
    /// <summary>
    /// The file is named after selecting a buff, not after talents, so a search for the constant's
    /// name does not find the prefab.
    /// </summary>
    public const string UITalents = "Prefabs/UI/Canvas-Select-Buff.prefab";
    public const string UIBag = "Prefabs/UI/Canvas-Bag.prefab";
    public const string UIItemDetail = "Prefabs/UI/Canvas-Item-Detail.prefab";
    public const string UIItemHud = "Prefabs/UI/Canvas-Item-Hud.prefab";
    public const string UIBagShortcut = "Prefabs/UI/Canvas-Bag-Shortcut.prefab";
    public const string UIBagRuneShortcut = "Prefabs/UI/Canvas-Rune-Stone-Shortcut.prefab";
    public const string UIReplay = "Prefabs/UI/Canvas-Replay.prefab";
    public const string UILive = "Prefabs/UI/Canvas-Live.prefab";
    public const string UIRecordList = "Prefabs/UI/Canvas-Record-List.prefab";
    public const string UIDebugMenu = "Prefabs/UI/Canvas-Debug-Menu.prefab";
    public const string UIDebugLevel = "Prefabs/UI/Canvas-Debug-Level.prefab";
    /// <summary>
    /// Another pair of differing names: the prefab is called My-Info.
    /// </summary>
    public const string UIDebugMainCharacterStats = "Prefabs/UI/Canvas-Debug-My-Info.prefab";
    public const string UIDebugShowTimeStats = "Prefabs/UI/Canvas-Debug-ShowtimeStat.prefab";
    public const string UIHitIndicator = "Prefabs/UI/HitIndicator.prefab";
    public const string UIDefaultIohalo = "Prefabs/UI/IOHALO.prefab";
    public const string UIDefautlBuffGizmo = "Prefabs/UI/CharacterBuffGizmo.prefab";
    public const string UIBattleNotice = "Prefabs/UI/Canvas-Notice.prefab";
    public const string UICommonNotice = "Prefabs/UI/Canvas-Notice-Normal.prefab";
    public const string UIShowTime = "Prefabs/UI/Canvas-ShowTime.prefab";
    public const string UIBattleCeremony = "Prefabs/UI/Canvas-BattleCeremony.prefab";
    public const string UIBattleQuckChatPanel = "Prefabs/UI/Panel_QuickChat.prefab";
    public const string UIVoicePrefab = "Prefabs/UI/Canvas-Voice.prefab";
    public const string UIDynamicPickingPrefab = "Prefabs/UI/DynamicButtonPanel.prefab";
    public const string UIDynamicPopupTipRootPrefab = "Prefabs/UI/PopupTipPanel.prefab";
    /// <summary>
    /// Points to the survival watch canvas, although the constant speaks of a team onlooker.
    /// </summary>
    public const string UITeamOnlooker = "Prefabs/UI/Canvas-Survival-Watch.prefab";
    public const string UICharDieNotice = "Prefabs/UI/Panel_CharDieNotice.prefab";
    public const string UIAutoChatButton = "Prefabs/UI/AutoChatPanel.prefab";
    public const string UIFxRadarExpose = "Prefabs/UI/Canvas-Radar-Expose-fx.prefab";
    public const string ConfirmUiPrefab = "Prefabs/UI/ConfirmPanel.prefab";
    public const string BattleExposePrefab = "Prefabs/UI/BattleExpose.prefab";
    public const string ScreenEffect = "Prefabs/UI/ScreenEffect.prefab";
    public const string CeremonyRootPrefab = "Prefabs/UI/Ceremony/CeremonyItem.prefab";
    /// <summary>
    /// Comes from the Gizmo folder, while the buff gizmo in UIDefautlBuffGizmo lies in the UI
    /// folder. Moving either folder affects only one of the two.
    /// </summary>
    public const string UIGizmo = "Prefabs/Gizmo/Canvas_HorizontalGizmo.prefab";
}
