using System;
using System.Linq;
using DravGame;
using Engine.Basics;
using Engine.Input;
using Engine.Scenes;
using Engine.Ui;
using SmallMap;
using Xunit;

namespace Game.Tests.Ui.Battle;

public class BigMapTests
{
    const string Panel = "Root-UI/Canvas-MainUI/Panel_BigMap/", View = Panel + "View";

    /// <summary>The arena is 62 units long, with its middle at x = -20.5, and its picture 620 pixels. The player's camera looks south, against the z axis.</summary>
    [Fact]
    public void ATapMarksTheSpotAndTheWheelBringsTheMapNearer()
    {
        using var arena = new PlayedArena();
        arena.Run.Hit(Key.M);
        arena.Run.Frames(3);
        Vec2 middle = arena.Run.PlaceOf(View);
        Tap(arena, middle + new Vec2(0, 100));
        CharacterMapMark mark = arena.Hero.Info.MapMark!;
        Assert.True(mark.isActive());
        Assert.Equal((-20, -10), (MathF.Round(mark.Pos.X), MathF.Round(mark.Pos.Z)));

        var view = World.Find(View)!.Get<TwoFingersScale>()!;
        for (int i = 0; i < 10; i++) view.TryChangeScale(0.1f, middle);
        Tap(arena, middle + new Vec2(0, 100));
        Assert.Equal(-5, MathF.Round(mark.Pos.Z));
        view.TryDrag(middle);
        view.TryDrag(middle + new Vec2(0, -100));
        view.TryDrag(middle + new Vec2(0, -300));
        Assert.Equal((2, -300), (MathF.Round(view.CurScale.X), MathF.Round(view.content.AnchoredPosition.Y)));

        // A map that is opened again has kept its scale.
        arena.Run.Hit(Key.M);
        arena.Run.Hit(Key.M);
        arena.Run.Frames(3);
        Assert.Equal(2, MathF.Round(World.Find(View)!.Get<TwoFingersScale>()!.CurScale.X));
        arena.Run.Tap(Panel + "FuncPanel/btn_markCancel");
        arena.Run.Frames(5);
        Assert.False(mark.isActive());
        arena.Run.Tap(Panel + "FuncPanel/btn_close");
        arena.Run.Frames(2);
        Assert.Null(World.Find(View));
    }

    [Theory]
    [InlineData(LevelType.Normal, true), InlineData(LevelType.Watching, false), InlineData(LevelType.Replay, false)]
    public void OnlyPlayersCanRemoveTheirMark(LevelType type, bool canRemove)
    {
        using var arena = new PlayedArena();
        arena.Engine.Info.Type = type;
        arena.Run.Hit(Key.M);
        Assert.Equal(canRemove, World.Find(Panel + "FuncPanel/btn_markCancel") is not null);
    }

    [Fact]
    public void AStepBeyondTheMapsEdgeIsRefusedButADragReachesTheEdge()
    {
        using var arena = new PlayedArena();
        arena.Run.Hit(Key.M);
        arena.Run.Frames(3);
        var view = World.Find(View)!.Get<TwoFingersScale>()!;
        Vec2 middle = arena.Run.PlaceOf(View);
        view.TrySetScale(new Vec3(3.1f, 2.9f, 1), middle, null);
        Assert.Equal(3.1f, view.CurScale.X);
        view.TrySetScale(new Vec3(2, 2, 1), middle, null);
        Assert.False(view.TrySetContentPos(new Vec2(311, 0)));
        Assert.Equal(0, view.content.AnchoredPosition.X, 0.01f);

        arena.Run.Press(middle.X - 280, middle.Y);
        arena.Run.Drag(middle.X + 280, middle.Y + 100, frames: 3);
        arena.Run.Release();
        Assert.Equal(310, view.content.AnchoredPosition.X, 1f);
        Assert.Equal(100, view.content.AnchoredPosition.Y, 1f);

        // Zoomed out again, the map covers the whole view.
        for (int i = 0; i < 20; i++) view.TryChangeScale(-0.1f, middle);
        Assert.Equal((1, 0, 0), (view.CurScale.X, MathF.Round(view.content.AnchoredPosition.X), MathF.Round(view.content.AnchoredPosition.Y)));
    }

    /// <summary>The big map is opened before there is a mark or a time to show.</summary>
    [Theory]
    [InlineData(6), InlineData(17)]
    public void TheBigMapShowsTheSmallMapsMarksAndTheTimeToReturn(int map)
    {
        using var arena = new PlayedArena(map: map);
        arena.Run.Keep(Key.M);
        Placement own = World.All<CharacterIndicator>().Single(mark => mark.IsInBigMap && mark.Character == arena.Hero).Placement;
        Vec3 first = own.LocalPosition;
        arena.Run.Keep();
        Assert.Equal(0, Vec3.Distance(first, own.LocalPosition), 5f);
        arena.Hud!.SmallMapManager!.ShowItem(arena.Engine.ItemMgr.CreateItem((eItemID)9, arena.Hero.Position)!);
        Assert.Null(World.Find(Panel + "FuncPanel/Back"));
        arena.Hero.Die(null, null, Character.DieType.normal);
        arena.Run.Frames(10);
        Assert.Single(World.All<ItemIndicator>(), static mark => mark.IsInBigMap);
        Assert.Matches("^Back in [1-9]", World.Find(Panel + "FuncPanel/Back/Text")!.Get<Text>()!.Content);
        string[] seconds = [.. World.All<SmallMapHourGlass>().Select(static point => point.textTime.Content)];
        Assert.Equal(2, seconds.Length);
        Assert.Equal(seconds[0], seconds[1]);
        Assert.Matches("^[1-9]", seconds[0]);
    }

    [Fact]
    public void ThingsOutOfThePictureHaveArrows()
    {
        using var arena = new PlayedArena();
        var marks = arena.Hud!.AirDropItemPanel!;
        Vec3 thing = arena.Hero.Position.vec3 + new Vec3(0, 0, -200);
        int number = marks.AddPreDropItem(() => thing, 9, false, null);
        arena.Run.Frames(40);
        string path = $"Root-UI/Canvas-MainUI/Marks/Things/PreDropItem/OutView";
        Assert.Equal("200m", World.Find(path + "/Distance")!.Get<Text>()!.Content);
        Assert.Equal(230, ((RectPlacement)World.Find(path)!.Placement.Parent!).AnchoredPosition.Y, 1f);
        thing = arena.Hero.Position.vec3;
        arena.Run.Frames(20);
        Assert.Null(World.Find(path));

        // Out of the picture again, the thing has its arrow at once on the side where it is now.
        thing += new Vec3(0, 0, 200);
        while (World.Find(path) is null) arena.Run.Frames(1);
        Assert.Equal(-230, ((RectPlacement)World.Find(path)!.Placement.Parent!).AnchoredPosition.Y, 1f);

        // An arrow that is reused for another thing gets that thing's own colours.
        PreDropItemActor mark = marks.GetPreDropItemActorByIndex(number)!;
        Image icon = mark.Placement.Find("OutView/Image")!.Object.Get<Image>()!;
        icon.Colour = Colour.Black;
        mark.Init(() => thing, 9);
        Assert.Equal(Colour.White, icon.Colour);
        marks.RemovePreDropItem(number);
    }

    static void Tap(PlayedArena arena, Vec2 at)
    {
        arena.Run.Press(at.X, at.Y);
        arena.Run.Release();
        arena.Run.Frames(5);
    }
}
