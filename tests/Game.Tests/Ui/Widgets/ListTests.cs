using System.Collections.Generic;
using System.Linq;
using DravGame;
using Engine.Basics;
using Engine.Scenes;
using Engine.Ui;
using Xunit;

namespace Game.Tests.Ui.Widgets;

public sealed class ListTests : WidgetRun
{
    [Fact]
    public void MessagesRunPastAsOftenAsAskedAndThenTheTickerHides()
    {
        var ticker = Ticker(2);
        SceneObject[] items = [.. ticker.Content!.Children.Select(child => child.Object)];
        Assert.Equal((false, "Item_1"), (ticker.Object.Active, items[1].Name));
        ticker.AddMsgItem(null, 1);
        ticker.AddMsgItem("first", 1);
        Assert.True(ticker.Object.Active);
        ticker.AddMsgItem("second", 2);
        Assert.Equal(1, ticker.CurMsgCount);
        for (int i = 0; i < 2000 && ticker.Object.Active; i++) run.Frames();
        Assert.False(ticker.Object.Active);
        Assert.Equal(["M.Parse(Item, first)", "M.Parse(Item_1, second)"], calls.Where(call => call.Contains("Parse")));
    }

    /// <summary>Creates a ticker 200 pixels wide, with so many items of 150.</summary>
    CycleScroll Ticker(int items)
    {
        RectPlacement view = Box(canvas, "Ticker", 0, 0, 200, 40), content = Box(view, "Content", 0, 0, 300, 40);
        content.Pivot = content.AnchorMin = content.AnchorMax = new Vec2(0, 0.5f);
        content.Object.Add<RowLayout>().Align = new Vec2(0, 0.5f);
        var item = Box(content, "Item", 0, 0, 150, 40).Object.Add<LuaScrollItem>();
        (item.luaModule, item.LuaParseFunc, item.LuaResetFunc) = ("M", "Parse", "Reset");
        view.Object.Active = false;
        var ticker = view.Object.Add<CycleScroll>();
        ticker.PreCount = items;
        view.Object.Active = true;
        return ticker;
    }

    [Fact]
    public void TheNearestCardGlidesIntoTheMiddle()
    {
        RectPlacement view = Box(canvas, "Cards", 0, 0, 200, 200), content = Box(view, "Content", 0, 0, 200, 200),
            cells = Box(content, "GameObject", 0, 0, 0, 0);
        for (int i = 0; i < 4; i++) Box(cells, "Card", 0, 0, 10, 10).Object.Add<SkinShowItem>();
        var list = view.Object.Add<ScrollRectList>();
        (list.Content, list.IsHorizontal, list.IsVertical) = (content, true, false);
        list.Init();
        list.InitScrollList();
        Assert.Equal([0, 162, 324, 486], cells.Children.Select(card => card.LocalPosition.X));

        var told = new List<int>();
        list.OnCenterChange = told.Add;
        run.Press(667, 375);
        run.Drag(567, 375, 4);
        list.HorizontalPosition = 0.3f;
        run.Release();
        run.Frames(80);
        Assert.Equal([1], told);
        Assert.Equal(0.25f, list.HorizontalPosition, 0.01f);
        Assert.Equal([0.7f, 1, 0.7f, 0.6f], cells.Children.Select(card => float.Round(card.LocalScale.X, 1)));
    }

    [Fact]
    public void NewEntriesAreShownUnlessThePlayerLooksThroughOldOnes()
    {
        RectPlacement view = Box(canvas, "List", 0, 0, 200, 200), content = Box(view, "Content", 0, -500, 200, 1000);
        content.Pivot = new Vec2(0.5f, 0);
        var list = view.Object.Add<UIListAutoBottom>();
        list.Content = content;
        list.VerticalPosition = 1;
        run.Frames();
        run.Press(667, 375);
        run.Drag(667, 360, 4);
        Box(content, "Entry", 0, 0);
        run.Frames(10);
        Assert.True(list.VerticalPosition > 0.8f);
        run.Release();
        Box(content, "Entry", 0, 0);
        run.Frames(10);
        Assert.Equal(0, list.VerticalPosition, 0.01f);
    }

    [Fact]
    public void AKeyMovesOnByTwoEntriesAndACellTellsItsRow()
    {
        RectPlacement view = Box(canvas, "List", 0, 0, 200, 200), content = Box(view, "Content", 0, 0, 1000, 200);
        for (int i = 0; i < 8; i++) Box(content, "Entry", 0, 0);
        var list = view.Object.Add<ScrollView>();
        (list.Content, list.IsHorizontal, list.HorizontalPosition) = (content, true, 0.5f);
        var key = view.Object.Add<ScrollRectValueChange>();
        (key._scrollRect, key.IsRight) = (list, true);
        key.ValueChange();
        Assert.Equal(0.75f, list.HorizontalPosition, 0.01f);
        content.Children[0].Object.Add<ScrollIndexCallback>().ScrollCellIndex(12);
        Assert.Equal(["RankCtrl.RefreshScollItem(12, 12)"], calls);
    }
}
