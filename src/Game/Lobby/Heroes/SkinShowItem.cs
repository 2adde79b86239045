using DravNet;
using Engine.Ui;
using Kessbar;

namespace DravGame;

/// <summary>A card in the list of skins. Shows the skin's name and whether it is worn, owned, or how to get it.</summary>
public sealed class SkinShowItem : SceneComponent
{
    const int Worn = 3503, NotOwned = 9, OwnedWithoutHero = 10, OnlyTried = -2;
    const string Page = "HeroIntroCtrl";

    public Button btnEquip = null!;
    public Text textDesc = null!, textName = null!;

    public int ownerIndex;

    ScrollRectList scrollList = null!;

    static SkinShowItem() => Framework.StaticState.OnReset(static () => CurCenterIndex = 0);

    /// <summary>Index of the card in the middle of the list of skins.</summary>
    public static int CurCenterIndex { get; set; }

    public int characterID { get; private set; }
    public int skinID { get; private set; }

    CharacterGrowthAttribute? Growth => DravNetworkManager.Instance.MainSocketPlayer?.Growth(characterID);

    public void OnInit(int charID, int skinID, int index)
    {
        CurCenterIndex = 0;
        (characterID, this.skinID, ownerIndex) = (charID, skinID, index);
        scrollList = Object.Above<ScrollRectList>()!;
        InitUIInfo();
        btnEquip.OnClick.Add(OnClick);
        Object.Get<Button>()!.OnClick.Add(OnMoveNext);
    }

    public void InitUIInfo()
    {
        TableSkin? row = TableSkinScriptable.Get()?.GetData(skinID);
        textName.Content = $"<color=#52fdffff>{Text(row?.NameString ?? 0)}</color>·{DravUIUtility.HeroName(characterID)}";
        bool isHeroOwned = Growth is { EffectiveTime: not OnlyTried }, isOwned = hasOwner(),
            isOwn = TableCharacterScriptable.Get()?.GetData(characterID)?.OriginalSkinID == skinID;
        string? state = (isHeroOwned, isOwned) switch
        {
            (true, true) => hasEuipedSkin() ? StringMgr.GetStrByID(eStringTypeEnum.UI, Worn) : null,
            (true, false) => isOwn ? StringMgr.GetStrByID(eStringTypeEnum.UI, Worn) : GetSkinGainDesc(),
            (false, true) => Text(isOwn ? NotOwned : OwnedWithoutHero),
            _ => Text(NotOwned),
        };
        textDesc.Object.Active = state is not null;
        btnEquip.Object.Active = state is null;
        textDesc.Content = state ?? "";
    }

    public bool hasOwner() => Growth?.skinList.Exists(skin => skin.skinID == skinID) == true;
    public bool hasEuipedSkin() => Growth?.UseSkinID == skinID;
    public string GetSkinGainDesc() => Text(TableSkinScriptable.Get()?.GetData(skinID)?.SourceString ?? 0);

    public void TestChangeSkin() => OnMoveNext();

    /// <summary>Shows the skin on the model if this card is in the middle. Called for all cards when the middle has changed.</summary>
    public void UpdateModel()
    {
        if (ownerIndex == CurCenterIndex) Show();
    }

    static string Text(int id) => StringMgr.GetStrByID(eStringTypeEnum.Skin, id);

    void OnClick()
    {
        NetManager.Instance.SendSelectSkin(characterID, skinID);
        OnMoveNext();
    }

    void OnMoveNext()
    {
        if (ownerIndex == CurCenterIndex) return;
        scrollList.MoveNext(ownerIndex);
        CurCenterIndex = ownerIndex;
        Show();
    }

    void Show()
    {
        DravUIManager.Instance.CreateUIModel(characterID, Vec3.Zero, Vec3.Zero, false, skinID);
        Util.CallMethod(Page, "PlaySkinSound", [skinID]);
        Util.CallMethod(Page, "TryInitSkinPrice", [skinID]);
    }
}
