using System;
using System.Collections.Generic;
using System.Linq;
using DravGame.Framework;
using DravNet;
using Kessbar;
using Pellmar;

namespace DravGame;

/// <summary>The list of the shown hero's skins. The model above the list wears the skin in the middle.</summary>
public sealed class SkinListMgr : SceneComponent
{
    const string Page = "HeroIntroCtrl";

    public SceneObject skinItem = null!;
    public Placement skinRoot = null!;

    readonly List<SkinShowItem> skinItems = [];
    ScrollRectList skinList = null!;
    int curCharID;
    bool hears;

    /// <summary>Id of the skin that is to be brought to the middle of the list; below 0 for none yet.</summary>
    int curSkinID = -1;

    static SkinListMgr() => StaticState.OnReset(static () => inst = null);

    public static SkinListMgr? inst { get; private set; }

    static SocketPlayer? Player => DravNetworkManager.Instance.MainSocketPlayer;

    public override void OnCreated()
    {
        inst = this;
        InitAllInfo();
    }

    public override void OnFirstFrame()
    {
        if (curSkinID < 0) UpdateCenter();
    }

    /// <summary>Removes all handlers of the message about changed skins, also those of scripts.</summary>
    public override void OnDisabled()
    {
        inst = null;
        hears = false;
        NetManager.UnregistTcpMsg(OpCode.REP_SELECT_CHARACTER_SKIN_TOC);
    }

    /// <summary>Builds the list of skins for the hero that the player looks at now.</summary>
    public void InitAllInfo()
    {
        foreach (SkinShowItem card in skinItems) card.Object.DestroyNow();
        skinItems.Clear();
        skinList = Object.Get<ScrollRectList>()!;
        skinList.OnCenterChange = OnCenterChange;
        InitSkins(Player?.heroID ?? 0);
        skinList.Init();
        skinList.InitScrollList();
        skinList.ResetPos();
        if (curSkinID > 0) UpdateCenter();
        if (!hears) NetManager.RegistTcpMsg(OpCode.REP_SELECT_CHARACTER_SKIN_TOC, OnChangeSkin);
        hears = true;
    }

    public void TestReset() => InitAllInfo();

    /// <summary>Brings the skin that is selected on the hero's page to the middle of the list, else the one that the hero wears.</summary>
    public void UpdateCenter()
    {
        if (Util.CallMethod(Page, "GetCurSkinID", []) is [{ } asked, ..]) curSkinID = Convert.ToInt32(asked);
        if (curSkinID < 1)
        {
            if (Player?.Growth(curCharID) is { } growth) curSkinID = growth.UseSkinID;
            DravUIManager.Instance.CreateUIModel(curCharID, Vec3.Zero, Vec3.Zero, false, curSkinID);
            if (curSkinID < 0) return;
        }
        if (skinItems.Find(card => card.skinID == curSkinID) is { } worn && worn.ownerIndex != SkinShowItem.CurCenterIndex)
        {
            SkinShowItem.CurCenterIndex = worn.ownerIndex;
            skinList.MoveNext(worn.ownerIndex);
        }
        Util.CallMethod(Page, "TryInitSkinPrice", [curSkinID]);
    }

    /// <summary>Returns the ids of a hero's skins in the order of the skin table.</summary>
    public List<int> FindAllSkins(int characterID) =>
        [.. (TableSkinScriptable.Get()?.GetAllData().Values.AsEnumerable() ?? []).Where(row => row.CharID == characterID).Select(static row => row.ID)];

    void InitSkins(int characterID)
    {
        curCharID = characterID;
        if (TableCharacterScriptable.Get()?.GetData(characterID) is null) return;
        foreach (int skin in FindAllSkins(characterID))
        {
            SceneObject card = TemplateHelper.InstantiateAndReset(skinItem, skinRoot)!;
            (card.Name, card.Active) = ("skin_item_" + skinItems.Count, true);
            var item = card.Get<SkinShowItem>()!;
            item.OnInit(characterID, skin, skinItems.Count);
            DravUIUtility.SetImageFormAtlas(card, TableSkinScriptable.Get()!.GetData(skin)!.Card ?? "");
            skinItems.Add(item);
        }
    }

    void OnCenterChange(int centerIndex)
    {
        foreach (SkinShowItem card in skinItems) card.UpdateModel();
    }

    void OnChangeSkin(MsgObject message) => OnEquipSkin();

    void OnEquipSkin()
    {
        foreach (SkinShowItem card in skinItems) card.InitUIInfo();
    }
}
