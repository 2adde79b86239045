using System.Collections.Generic;
using Engine.Sounds;
using Kessbar;

namespace DravGame;

/// <summary>A hero or skin from a chest, which is presented by itself between the cards.</summary>
public sealed record TreasuryRewardInfo(int RewardType, int RewardV1, int RewardV2);

/// <summary>Plays the opening of a chest on the treasury page: the chest opens, then up to three cards turn one after another.</summary>
public sealed class TreasuryPerformance : SceneComponent
{
    public const string BoxAnimSound = "event:/UI/BonusChest/Show_bonuschest";

    const int Cards = 3, Finest = 4, Hero = 3, Skin = 5;
    const string Center = "Canvas/Node_Center", Return = "Canvas/Button_Return", OneMore = "Canvas/Button_OneMore", Detail = "SkinDetailInfoCtrl";

    /// <summary>Seconds from the last card to the end of the chest's opening animation.</summary>
    const float End = 0.2f;

    public static readonly string[] ItemAnimSound =
        ["event:/UI/BonusChest/Putong", "event:/UI/BonusChest/Jingliang", "event:/UI/BonusChest/Zhuoyue", "event:/UI/BonusChest/ChuanQi"];

    /// <summary>Seconds from the start of the chest's animation until the chest begins to open.</summary>
    public float BoxAnimDelay = 1;

    /// <summary>Seconds from the moment when the chest is open until the background of its cards appears.</summary>
    public float ItemBgAnimDelay = 1;

    /// <summary>Seconds from the moment when the background of the chest's cards appears until the first card is shown.</summary>
    public float FirstItemAnimDelay = 1;

    /// <summary>Seconds between two cards of the opened chest.</summary>
    public float ItemNextAnimDelay = 1;

    /// <summary>Additional seconds between a card of the finest kind and the next card of the chest.</summary>
    public float ItemShowDelay = 1;

    /// <summary>Seconds that the chest takes to open.</summary>
    public float boxAnimInterval = 6;

    readonly Card?[] cards = new Card?[Cards];
    SceneObject center = null!;
    float timer, pause;
    bool readyPlay, boxIsPlay, bgIsPlay, showHeroIsPlay;
    int itemIndex, itemPopIndex;

    public bool IsPlaying { get; private set; }

    /// <param name="items">Ids of the items with their counts. Only the first three are shown.</param>
    public void ShowGetItems(List<KeyValuePair<int, int>> items, List<int> args)
    {
        center = Find(Center)!;
        foreach (Placement part in center.Placement.Children) part.Object.Active = false;
        if (Find(Return) is { } back) back.Active = false;
        if (Find(OneMore) is { } more) more.Active = false;
        for (int i = 0; i < Cards; i++) cards[i] = i < items.Count ? Prepare(i, items[i].Key, args) : null;
        IsPlaying = readyPlay = boxIsPlay = bgIsPlay = true;
        showHeroIsPlay = false;
        (timer, pause) = (0, ItemNextAnimDelay);
        itemIndex = itemPopIndex = 1;
    }

    public void GoonItemsAnim()
    {
        center.Placement.LocalPosition = Vec3.Zero;
        timer = 0;
        showHeroIsPlay = false;
    }

    public override void OnFrame()
    {
        if (!IsPlaying || showHeroIsPlay) return;
        timer += Clock.FrameTime;
        if (readyPlay) Step(BoxAnimDelay, ref readyPlay, PlayBoxAnim);
        else if (boxIsPlay) Step(boxAnimInterval + ItemBgAnimDelay, ref boxIsPlay, PlayBgAnim);
        else if (bgIsPlay)
        {
            // The timer runs on, so that the first card does not also have to wait for the pause between two cards.
            if (timer >= FirstItemAnimDelay) bgIsPlay = false;
        }
        else if (itemIndex <= Cards + 1)
        {
            if (timer > pause) ShowNext();
        }
        else if (timer > End)
        {
            IsPlaying = false;
            Util.CallMethod("TreasuryCtrl", "OnRefreshButton", []);
        }
    }

    SceneObject? Find(string path) => Placement.Find(path)?.Object;

    Card Prepare(int number, int id, List<int> args)
    {
        TableItem? row = TableItemScriptable.Get()?.GetData(id);
        int level = row?.Level is > 0 and <= Finest and var known ? known : 1;
        SceneObject node = center.Placement.Find("ItmeFadeIn" + (number + 1))!.Object;
        if (center.Placement.Find($"CardFadeOut/ItmeFadeIn{number + 1}/Logo") is { } logo) logo.Object.Active = true;
        Decorate(node, "Icon&Effect/Node_Effect", "BlastEffect/Blast0" + level);
        Decorate(node, "Icon&Effect/Node_ItemEffect", level > 1 ? "BorderEffects/Level" + level : null);
        TreasuryRewardInfo? reward = row?.Type is Hero or Skin ? new(row.Type, row.V1, args.Contains(row.V1) ? row.V2 : 1) : null;
        Util.CallMethod("TreasuryCtrl", "ShowCard", [node, id]);
        return new Card(node, level, reward);
    }

    /// <summary>Replaces the effect on a chest's card by a copy of a template. Null only removes the old effect.</summary>
    /// <param name="place">Path from the card to the node that holds the effect.</param>
    void Decorate(SceneObject card, string place, string? template)
    {
        if (card.Placement.Find(place) is not { } node) return;
        Util.ClearChild(node);
        if (template is null || center.Placement.Find(template) is not { } source) return;
        SceneObject effect = SceneObject.Copy(source.Object, node);
        (effect.Active, effect.Placement.LocalPosition) = (true, Vec3.Zero);
    }

    void Step(float delay, ref bool isDue, System.Action act)
    {
        if (timer < delay) return;
        timer = 0;
        isDue = false;
        act();
    }

    void PlayBoxAnim()
    {
        TreasuryModule.Instance.PlayBoxAnim();
        SoundPlayer.Once(BoxAnimSound);
    }

    void PlayBgAnim()
    {
        if (center.Placement.Find("CardFadeOut") is { } background) background.Object.Active = true;
    }

    /// <summary>Shows the next card of the chest, or first the new hero or skin that the card before has brought.</summary>
    void ShowNext()
    {
        if (itemIndex > 1 && itemIndex != itemPopIndex && cards[itemIndex - 2]?.Reward is { } reward)
        {
            Present(reward);
            return;
        }
        timer = 0;
        if (itemIndex <= Cards && cards[itemIndex - 1] is { } card)
        {
            card.Node.Active = true;
            SoundPlayer.Once(ItemAnimSound[card.Level - 1]);
            pause = ItemNextAnimDelay + (card.Level == Finest ? ItemShowDelay : 0);
            if (center.Placement.Find($"CardFadeOut/ItmeFadeIn{itemIndex}/Logo") is { } logo) logo.Object.Active = false;
        }
        itemIndex++;
    }

    void Present(TreasuryRewardInfo reward)
    {
        bool isSkin = reward.RewardType == Skin;
        Util.CallMethod(Detail, "ShowPanel", [isSkin ? 2 : 3, reward.RewardV1, null]);
        if (reward.RewardV2 > 1) Util.CallMethod(Detail, "OnShowHeroFragment", [isSkin ? 15 : 14, reward.RewardV2]);
        Util.CallMethod(Detail, "OnHideAllButton", []);
        showHeroIsPlay = true;
        timer = 0;
        center.Placement.LocalPosition = Vec3.One * 10000;
        itemPopIndex = itemIndex;
    }

    sealed record Card(SceneObject Node, int Level, TreasuryRewardInfo? Reward);
}
