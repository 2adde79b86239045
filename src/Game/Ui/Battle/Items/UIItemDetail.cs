using System;
using Engine.Ui;

namespace DravGame.UI;

/// <summary>Describes an item: the one under the pointer, else the one on the floor that the hero can pick up.</summary>
public sealed class UIItemDetail : SceneComponent
{
    const int ChoiceText = 5006, ChosenText = 5007;

    [Saved] Text textName = null!, textDesc = null!;

    /// <summary>Label that tells that the player already owns an item like the one on the floor.</summary>
    [Saved] Text textIsOwned = null!;

    Item? pointedAt, found;

    static UIItemDetail? Current => DravUIManager.Instance.m_BattleMainUI.Live()?.RootItemDetail.Live()?.Below<UIItemDetail>();

    /// <summary>Sets the item under the pointer; null when the pointer has left it.</summary>
    public static void PointAt(Item? item)
    {
        if (Current is not { } detail) return;
        detail.pointedAt = item;
        // Tells scripts and other panels of the HUD whether the description is that of an item in the bag.
        DravUIManager.Instance.m_BattleMainUI!.Blackboard.SetData("is_in_bag", item is not null);
        detail.Show();
    }

    /// <summary>Sets the item on the floor that the hero can pick up; null for none. Called in every frame, since the description never covers an enemy.</summary>
    public static void Find(Item? item)
    {
        if (Current is not { } detail) return;
        if (item is not null && detail.CoversEnemy) item = null;
        if (detail.found == item) return;
        detail.found = item;
        detail.Show();
    }

    /// <summary>Text about the effect of an item. For a rune stone it contains a comparison with the one that is worn.</summary>
    public static string Describe(Item item)
    {
        if (BattleEngine.Current is not { } match || match.GetPlayerCharacter(match.MyPlayerIndex) is not { } hero) return item.GetDesc();
        if (item.Info is { Type: eItemType.TalentStone, SubType: var level }
            && match.MapScript.GetExpTableItem(hero.CharacterID, level) is { KeyChoice: true } row)
            return DescribeChoice(row, match.MapScript.GetLogicComponent<GameLogicInBattleTalents>()?.GetTalent(hero.PlayerIndex, level));
        if (!item.Info.IsRuneStone) return item.GetDesc();
        string compared = RuneStoneCompareUtil.GetRuneStoneDesc(item, hero.GetBag()?.GetEquipedStoneByColor(item.Info.Color));
        return compared.Length > 0 ? compared : item.GetDesc();
    }

    /// <summary>Text about the talent that was chosen at a level, or about the two to choose from.</summary>
    public static string DescribeChoice(TableIOExp row, TalentRecord? talent)
    {
        string first = TalentText(row.ChoiceBuffInfo1), second = TalentText(row.ChoiceBuffInfo2);
        return talent is { SelectedBuffId: > 0 }
            ? StringMgr.GetStrByID(eStringTypeEnum.BattleItem, ChosenText).Replace("{0}", talent.SelectedBuffId == row.ChoiceBuff1 ? first : second)
            : StringMgr.GetStrByID(eStringTypeEnum.BattleItem, ChoiceText).Replace("{0}", first).Replace("{1}", second);
    }

    /// <summary>Name and description of a talent in one line. The table has two lines for them.</summary>
    public static string TalentText(int id) =>
        string.Join(": ", StringMgr.GetStrByID(eStringTypeEnum.Skill, id).Split('\n', StringSplitOptions.TrimEntries));

    /// <summary>Whether an enemy stands where the description is shown.</summary>
    bool CoversEnemy
    {
        get
        {
            var plate = (RectPlacement)textName.Placement.Parent!;
            Vec2 lower = (Vec2)plate.WorldCorner(0) / plate.WorldScale.X, upper = (Vec2)plate.WorldCorner(2) / plate.WorldScale.X;
            return MapDataPresentation.Instance.HudMgr?.CoversEnemy(new Rect(lower, upper)) == true;
        }
    }

    void Show()
    {
        Item? item = pointedAt ?? found;
        if (DravUIManager.Instance.m_BattleMainUI.Live()?.RootItemDetail is { } root) root.Active = item is not null;
        if (item is null) return;
        textName.Content = item.GetName();
        textDesc.Content = Describe(item);
        textIsOwned.IsEnabled = pointedAt is null && IsOwnedItem(item);
    }

    static bool IsOwnedItem(Item item) => BattleEngine.Current is { } match
        && (match.GetPlayerCharacter(match.MyPlayerIndex)?.GetBag()?.HasItem(item.ItemId) == true
            || BattleUtilities.IsOwnedTalentStone(match, match.MyPlayerIndex, item));
}
