using System.Linq;
using DravGame;
using DravGame.UI;
using Engine.Basics;
using Engine.Input;
using Engine.Scenes;
using Engine.Ui;
using Xunit;

namespace Game.Tests.Ui.Battle;

/// <summary>Plays the fair, map 16, with mouse and keys, and uses the items that lie there.</summary>
public class BagPanelTests
{
    const string Hud = "Root-UI/Canvas-MainUI/", Bag = Hud + "Bag/Canvas-Bag/Panel/", List = Bag + "List/View/Rows/";

    static CharacterInventory Carried(PlayedArena arena) => arena.Hero.GetBag()!;

    /// <summary>Moves the hero to an item on the ground and picks the item up.</summary>
    static void Take(PlayedArena arena, int item)
    {
        Item wanted = arena.Engine.ItemMgr.GetItemList().First(other => other.ItemId == item);
        arena.Hero.SetPosition(wanted.Pos);
        arena.Run.Frames(6);
        Assert.NotNull(World.Find(Hud + "Pick/DynamicButtonPanel/Key"));
        SceneObject name = World.Find(Hud + "ItemDetail/Canvas-Item-Detail/Plate/Name")!;
        Assert.Equal((wanted.GetName(), false), (name.Get<Text>()!.Content, name.Placement.Find("Owned")!.Object.Get<Text>()!.IsEnabled));
        arena.Run.Hold(2, Key.F);
        arena.Run.Frames(30);
    }

    [Fact]
    public void ItemsArePickedUpAndUsedByKeys()
    {
        using var arena = new PlayedArena(map: 16);
        arena.Run.Frames(60);
        Take(arena, 30030);
        Take(arena, 21011);
        Assert.Equal((30030, 21011), (Carried(arena).GetItem(0)?.ItemId, Carried(arena).GetItem(3)?.ItemId));
        arena.Run.Hold(2, Key.Z);
        arena.Run.Frames(5);
        Assert.True(arena.Engine.BuffMgr.IsCharacterHasBuff(arena.Hero, 30105));
        Assert.Null(Carried(arena).GetItem(0));
    }

    /// <summary>A milkshake takes four seconds, in which the hero can neither shoot nor throw.</summary>
    [Fact]
    public void ADrinkCanBeStopped()
    {
        using var arena = new PlayedArena(map: 16);
        arena.Run.Frames(60);
        Take(arena, 30040);
        arena.Run.Hold(2, Key.Z);
        arena.Run.Frames(5);
        Assert.NotNull(arena.Hero.CurrentSkill);
        arena.Run.Tap(Hud + "Pick/AbortSkillPanel/Key");
        arena.Run.Frames(5);
        Assert.Null(arena.Hero.CurrentSkill);
    }

    /// <summary>A hero who is down can still take a buff from an item, but cannot cast the skill of one.</summary>
    [Fact]
    public void OnlyItemsThatCastASkillAreGreyWhileTheHeroCannotCast()
    {
        using var arena = new PlayedArena(map: 16);
        arena.Run.Frames(60);
        foreach (int item in new[] { 30006, 30019 }) Take(arena, item);
        Assert.Equal([false, false], Grey());
        arena.Hero.TurnOnState(CharacterStateType.Disarm, VFixedPoint.One);
        arena.Run.Frames(2);
        Assert.Equal([true, false], Grey());

        static bool[] Grey() => [.. new[] { 1, 2 }.Select(static number =>
            World.Find($"{Hud}Items/Canvas-Bag-Shortcut/Item {number}/Picture")!.Get<Image>()!.Colour != Colour.White)];
    }

    [Fact]
    public void AHeldKeyPicksUpAgainAfterAnInterruption()
    {
        using var arena = new PlayedArena(map: 16);
        arena.Run.Frames(60);
        Item wanted = arena.Engine.ItemMgr.GetItemList().First(static item => item.ItemId == 30030);
        arena.Hero.SetPosition(wanted.Pos);
        arena.Run.Frames(6);
        arena.Run.Keep(Key.F);
        while (!arena.Hero.IsPickingItem) arena.Run.Frames(1);
        arena.Run.Frames(1);
        // A second press must not stop what the first has begun, so the key offers to stop only later.
        Assert.Equal("Pick up", World.Find(Hud + "Pick/DynamicButtonPanel/Key/Text")!.Get<Text>()!.Content);
        wanted.ClearHolderInfo(abort: true);
        arena.Run.Frames(30);
        Assert.Equal(30030, Carried(arena).GetItem(0)?.ItemId);
    }

    [Fact]
    public void TheBagWearsExchangesAndDrops()
    {
        using var arena = new PlayedArena(map: 16);
        arena.Run.Frames(60);
        Take(arena, 21091);
        Take(arena, 21011);
        Take(arena, 30006);
        arena.Run.Hold(2, Key.B);
        arena.Run.Frames(5);

        // Drags the item onto another shortcut.
        Vec2 from = arena.Run.PlaceOf(Bag + "Slot 1"), to = arena.Run.PlaceOf(Bag + "Slot 3");
        arena.Run.Press(from.X, from.Y);
        arena.Run.Drag(to.X, to.Y, frames: 3);
        arena.Run.Release();
        arena.Run.Frames(5);
        Assert.Equal((null, 30006), (Carried(arena).GetItem(0)?.ItemId, Carried(arena).GetItem(2)?.ItemId));

        arena.Run.Tap(Bag + "Tabs/Stones");
        arena.Run.Tap(List + "Items/Item 1");
        arena.Run.Frames(3);
        arena.Run.Tap(Bag + "Detail/Use");
        arena.Run.Frames(5);
        Assert.Equal((21011, 21091), (Carried(arena).GetItem(3)?.ItemId, Carried(arena).GetItem(9)?.ItemId));
        // Putting a stone on closes the bag.
        Assert.Null(World.Find(Hud + "Bag"));
        arena.Run.Hold(2, Key.B);
        arena.Run.Tap(Bag + "Worn 1");
        arena.Run.Frames(3);
        arena.Run.Tap(Bag + "Detail/Drop");
        arena.Run.Frames(5);
        Assert.Null(Carried(arena).GetItem(3));
        arena.Run.Hold(2, Key.B);
        arena.Run.Frames(2);
        Assert.Null(World.Find(Hud + "Bag"));

        // Players can look into the bag while they wait for their revival.
        arena.Run.Hold(2, Key.B);
        arena.Hero.Die(null, null, Character.DieType.normal);
        for (int i = 0; i < 2; i++)
        {
            arena.Run.Frames(2);
            Assert.Equal(i == 0, World.Find(Hud + "Bag") is not null);
            arena.Run.Hold(2, Key.B);
        }
        Assert.NotNull(World.Find(Hud + "Bag"));
    }

    [Fact]
    public void TheLastOfManyItemsIsReachedByScrolling()
    {
        using var arena = new PlayedArena(map: 16);
        arena.Run.Frames(60);
        foreach (int level in new[] { 4, 3, 3, 3, 3, 3, 3, 3, 3, 3, 3, 3, 3, 1 })
            Carried(arena).AddItem(new Item(arena.Engine, TableItemInBattleScriptable.Get()!.GetData(21010 + level)!, default, arena.Engine.ItemMgr, null));
        arena.Run.Hold(2, Key.B);
        arena.Run.Tap(Bag + "Tabs/Stones");
        arena.Run.Frames(3);
        World.Find(Bag + "List")!.Get<ScrollView>()!.VerticalPosition = 0;
        arena.Run.Tap(List + "Items/Item 13");
        arena.Run.Frames(3);
        arena.Run.Tap(Bag + "Detail/Drop");
        arena.Run.Frames(5);
        Assert.False(Carried(arena).HasItem(21011));
    }

    /// <summary>Other players see a sign over a hero whose bag is open. The match is told of each change but the first opening.</summary>
    [Fact]
    public void AChosenItemGoesIntoTheShortcutThatIsPressed()
    {
        using var arena = new PlayedArena(map: 16);
        arena.Run.Frames(60);
        foreach (int item in new[] { 30006, 30019, 30022, 30025 }) Take(arena, item);
        arena.Told.Clear();
        arena.Run.Hold(2, Key.B);
        arena.Run.Tap(List + "Items/Item 1");
        arena.Run.Frames(3);
        Assert.NotNull(World.Find(Bag + "Shortcuts"));
        arena.Run.Tap(Bag + "Slot 2");
        arena.Run.Frames(5);
        Assert.Equal((30025, 30019), (Carried(arena).GetItem(1)?.ItemId, Carried(arena).GetItem(9)?.ItemId));
        Assert.NotNull(World.Find(Bag + "Slot 2/New"));
        arena.Run.Frames(20);
        arena.Run.Hold(2, Key.B);
        arena.Run.Hold(2, Key.B);
        Assert.Null(World.Find(Bag + "Slot 2/New"));
        Assert.Equal([0, 1], arena.Told.Select(static oper => oper.OutboundCommand).Where(static command => command?.Command == FrameOpCode.SetViewBagFlag)
            .Select(static command => command!.ParamBytes![0]));
    }

    [Fact]
    public void ATalentThatTheHeroHasCannotBeChosenAgain()
    {
        using var arena = new PlayedArena(map: 16);
        arena.Run.Frames(60);
        TableIOExp offer = arena.Engine.MapScript.GetExpTableItem(1, 4)!;
        arena.Hero.Info.PassiveBuffs.Add(offer.ChoiceBuff2);
        Take(arena, 38);
        foreach (Key key in new[] { Key.D5, Key.D4 })
        {
            arena.Run.Hold(2, key);
            arena.Run.Frames(5);
        }
        Assert.True(arena.Engine.BuffMgr.IsCharacterHasBuff(arena.Hero, offer.ChoiceBuff1));
    }

    [Fact]
    public void ATalentStoneOffersTwoTalentsAndAKeyTakesOne()
    {
        using var arena = new PlayedArena(map: 16);
        arena.Run.Frames(60);
        Take(arena, 38);
        Assert.NotNull(World.Find(Hud + "Talents/Canvas-Select-Buff/Choices/Choice 1/Usual"));
        Assert.Null(World.Find(Hud + "Talents/Canvas-Select-Buff/Choices/Choice 1/Great"));
        arena.Run.Hold(2, Key.D5);
        arena.Run.Frames(5);
        Assert.True(arena.Engine.BuffMgr.IsCharacterHasBuff(arena.Hero, arena.Engine.MapScript.GetExpTableItem(1, 4)!.ChoiceBuff2));
        Assert.Null(World.Find(Hud + "Talents/Canvas-Select-Buff/Choices"));
        Assert.NotNull(World.Find(Hud + "Talents/Canvas-Select-Buff/Taken 2"));

        arena.Run.Hold(2, Key.B);
        arena.Run.Tap(Bag + "Tabs/Talents");
        arena.Run.Tap(List + "Talents/Talent 1/Stone");
        Assert.StartsWith("Your choice", World.Find(Bag + "Detail/Text")!.Get<Text>()!.Content);
        Assert.Null(World.Find(Bag + "Detail/Use"));
    }

    [Fact]
    public void ADoubleClickTakesOneOfTheTalentsOfOneLevel()
    {
        using var arena = new PlayedArena(map: 16);
        arena.Run.Frames(60);
        Take(arena, 38);
        Take(arena, 39);
        for (int i = 0; i < 2; i++)
        {
            arena.Run.Tap(Hud + "Talents/Canvas-Select-Buff/Choices/Choice 1/Key");
            arena.Run.Frames(3);
        }
        Assert.Equal(1, World.All<UISelectBuff>().Single().GetSelectionCount());
    }

    [Fact]
    public void ATalentCardThatWasTakenUnderThePointerFoldsNextTime()
    {
        const string Card = Hud + "Talents/Canvas-Select-Buff/Choices/Choice 2/Key";
        using var arena = new PlayedArena(map: 16);
        arena.Run.Frames(60);
        Take(arena, 38);
        Vec2 card = arena.Run.PlaceOf(Card);
        arena.Run.Point(card.X, card.Y);
        arena.Run.Hold(2, Key.D5);
        arena.Run.Frames(5);
        Assert.Null(World.Find(Card));
        arena.Run.Point(600, 400);
        Take(arena, 39);
        Assert.NotNull(World.Find(Card + "/Text"));
        arena.Run.Frames(170);
        Assert.NotNull(World.Find(Card));
        Assert.Null(World.Find(Card + "/Text"));
    }

    /// <summary>
    /// The crate of an air drop is announced after half a minute and lands five seconds later. The arrow to the crate disappears when a hero takes it.
    /// </summary>
    [Fact]
    public void ACrateFallsAndArrowsShowTheWay()
    {
        using var arena = new PlayedArena(map: 16);
        arena.Hero.SetPosition(new VInt3(15, 0, -10));
        arena.Run.Frames(620);
        Assert.NotNull(World.Find(Hud + "Marks/Tip"));
        Assert.NotNull(World.Find(Hud + "Marks/Things/PreDropItem/OutView"));
        arena.Run.Frames(120);
        Assert.Null(World.Find(Hud + "Marks/Tip"));
        Item crate = arena.Engine.ItemMgr.GetItemList()[^1];
        arena.Hero.SetPosition(crate.Pos);
        arena.Run.Frames(6);
        arena.Run.Hold(2, Key.F);
        arena.Run.Frames(30);
        Assert.False(crate.Alive);
        Assert.Null(World.Find(Hud + "Marks/Things/PreDropItem"));
    }

    /// <summary>
    /// A tap on an item of the grid and then the key of a shortcut exchange the two items. A second tap on the same item uses it.
    /// </summary>
    [Fact]
    public void OtherUsableItemsUnfoldAboveTheShortcuts()
    {
        const string Grid = Hud + "Items/Canvas-Bag-Shortcut/Grid/";
        using var arena = new PlayedArena(map: 16);
        arena.Run.Frames(60);
        foreach (int item in new[] { 30006, 30019, 30022, 30025, 30030 }) Take(arena, item);
        UIBagShortcut bar = World.Find(Hud + "Items/Canvas-Bag-Shortcut")!.Get<UIBagShortcut>()!;
        Assert.Equal((Key.X, null), (bar.KeyOf(30019), bar.KeyOf(30030)));
        arena.Run.Hold(2, Key.V);
        arena.Run.Frames(3);
        arena.Run.Tap(Grid + "Item 2");
        arena.Run.Hold(2, Key.X);
        arena.Run.Frames(5);
        Assert.Equal((30030, 30019), (Carried(arena).GetItem(1)?.ItemId, Carried(arena).GetItem(10)?.ItemId));
        arena.Run.Tap(Grid + "Item 1");
        arena.Run.Tap(Grid + "Item 1");
        arena.Run.Frames(5);
        Assert.True(arena.Engine.BuffMgr.IsCharacterHasBuff(arena.Hero, 30104));
        Assert.Null(World.Find(Grid + "Item 1"));
    }

    /// <summary>The text about an item is shown while the pointer is on the item.</summary>
    [Fact]
    public void TheTextAboutAnItemGoesWithIt()
    {
        using var arena = new PlayedArena(map: 16);
        arena.Run.Frames(60);
        foreach (int item in new[] { 30030, 30019, 30022, 30025 }) Take(arena, item);
        string onTheFloor = Read();
        arena.Run.Hold(2, Key.V);
        arena.Run.Frames(3);
        Vec2 at = arena.Run.PlaceOf(Hud + "Items/Canvas-Bag-Shortcut/Grid/Item 1");
        arena.Run.Point(at.X, at.Y);
        arena.Run.Frames(3);
        Assert.Equal(Carried(arena).GetItem(9)!.GetName(), Read());
        arena.Run.Hold(2, Key.V);
        arena.Run.Frames(3);
        Assert.Equal(onTheFloor, Read());

        // Another item takes the place of one that is used up.
        string used = Carried(arena).GetItem(0)!.GetName();
        at = arena.Run.PlaceOf(Hud + "Items/Canvas-Bag-Shortcut/Item 1");
        arena.Run.Point(at.X, at.Y);
        arena.Run.Frames(3);
        Assert.Equal(used, Read());
        arena.Run.Hold(2, Key.Z);
        arena.Run.Frames(60);
        Assert.NotEqual(used, Carried(arena).GetItem(0)!.GetName());
        Assert.Equal(Carried(arena).GetItem(0)!.GetName(), Read());

        static string Read() => World.Find(Hud + "ItemDetail/Canvas-Item-Detail/Plate/Name")?.Get<Text>()!.Content ?? "";
    }

    /// <summary>The text about an item on the floor lies where an enemy can stand.</summary>
    [Fact]
    public void TheTextAboutAnItemCoversNoEnemy()
    {
        using var arena = new PlayedArena(map: 16);
        arena.Run.Frames(60);
        arena.Hero.SetPosition(arena.Engine.ItemMgr.GetItemList().First(static item => item.ItemId == 30019).Pos);
        Assert.Equal([true, false, true], new[] { 9, -2, 9 }.Select(away =>
        {
            arena.Engine.GetPlayerCharacter(1)!.SetPosition(arena.Hero.Position + new VInt3(3, 0, away));
            arena.Run.Frames(6);
            return World.Find(Hud + "ItemDetail/Canvas-Item-Detail/Plate") is not null;
        }));
    }

    /// <summary>While an item is dragged, another one is used up, and the dragged one takes its place among the shortcuts.</summary>
    [Fact]
    public void TheItemThatWasDraggedIsThrownAwayAlsoWhenTheBagHasChanged()
    {
        using var arena = new PlayedArena(map: 16);
        arena.Run.Frames(60);
        foreach (int item in new[] { 30006, 30019, 30022, 30025, 30030 }) Take(arena, item);
        arena.Run.Hold(2, Key.V);
        arena.Run.Frames(3);
        Vec2 from = arena.Run.PlaceOf(Hud + "Items/Canvas-Bag-Shortcut/Grid/Item 1");
        arena.Run.Press(from.X, from.Y);
        arena.Run.Drag(from.X, from.Y + 250, frames: 3);
        Carried(arena).RemoveItem(0);
        BattleEvents.MainPlayerBagUpdate.Trigger();
        arena.Run.Release();
        arena.Run.Frames(5);
        Assert.Equal([30030, 30019, 30022], Enumerable.Range(0, Carried(arena).Count).Select(slot => Carried(arena).GetItem(slot)?.ItemId).OfType<int>());
    }

    /// <summary>On a slow line, the player chooses the next item to drop before the last one has left the bag.</summary>
    [Fact]
    public void TheChosenItemIsDroppedAlsoWhenItHasMovedUp()
    {
        using var arena = new PlayedArena(map: 16);
        arena.Run.Frames(60);
        foreach (int item in new[] { 30006, 30019, 30022, 30025, 30030, 30040 }) Take(arena, item);
        arena.Run.Hold(2, Key.B);
        arena.Run.Frames(5);
        foreach (string path in new[] { List + "Items/Item 1", Bag + "Detail/Drop", List + "Items/Item 2" }) World.Find(path)!.Get<Button>()!.OnClick.Call();
        arena.Run.Frames(5);
        arena.Run.Tap(Bag + "Detail/Drop");
        arena.Run.Frames(5);
        Assert.Equal(30040, Assert.Single(Enumerable.Range(9, Carried(arena).Count - 9).Select(slot => Carried(arena).GetItem(slot)!.ItemId)));
    }

    /// <summary>Until the match has dropped an item, those behind it in the bag are about to move up. The player would use the next but one.</summary>
    [Fact]
    public void NoItemIsUsedWhileItMovesUp()
    {
        using var arena = new PlayedArena(map: 16);
        arena.Run.Frames(60);
        foreach (int item in new[] { 30006, 30019, 30022, 30025, 30030, 30040 }) Take(arena, item);
        arena.Run.Hold(2, Key.B);
        arena.Run.Frames(5);
        foreach (string path in new[] { List + "Items/Item 1", Bag + "Detail/Drop", List + "Items/Item 2", Bag + "Detail/Use" })
            World.Find(path)!.Get<Button>()!.OnClick.Call();
        arena.Run.Frames(20);
        Assert.Equal([30030, 30040], Enumerable.Range(9, Carried(arena).Count - 9).Select(slot => Carried(arena).GetItem(slot)!.ItemId));
    }

    /// <summary>An item is dropped by dragging it onto the field, or by the button "Discard" once it is chosen.</summary>
    [Fact]
    public void TheUnfoldedBarThrowsThingsAway()
    {
        const string Bar = Hud + "Items/Canvas-Bag-Shortcut/";
        using var arena = new PlayedArena(map: 16);
        arena.Run.Frames(60);
        foreach (int item in new[] { 30006, 30019, 30022, 30025, 30030 }) Take(arena, item);
        arena.Run.Hold(2, Key.V);
        arena.Run.Frames(3);
        Vec2 from = arena.Run.PlaceOf(Bar + "Grid/Item 2");

        // Escape takes the dragged item back, and the frames around the shortcuts disappear.
        arena.Run.Press(from.X, from.Y);
        arena.Run.Drag(from.X, from.Y + 250, frames: 3);
        Assert.NotNull(World.Find(Bar + "Item 1/Here"));
        arena.Run.Hit(Key.Back);
        arena.Run.Release();
        Assert.Null(World.Find(Bar + "Item 1/Here"));

        arena.Run.Hold(2, Key.V);
        arena.Run.Frames(3);
        arena.Run.Press(from.X, from.Y);
        arena.Run.Drag(from.X, from.Y + 250, frames: 3);
        arena.Run.Release();
        arena.Run.Tap(Bar + "Item 3");
        arena.Run.Tap(Bar + "Discard");
        arena.Run.Frames(5);
        Assert.Equal([30006, 30019, 30025], Enumerable.Range(0, Carried(arena).Count).Select(slot => Carried(arena).GetItem(slot)?.ItemId).OfType<int>());
        Assert.Null(World.Find(Bar + "Discard"));
    }
}
