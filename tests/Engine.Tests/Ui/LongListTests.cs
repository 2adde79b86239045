/*
 * Checks that a LongList makes row objects only for what its view can show, and that a ScrollView
 * at rest sends no change events. Both tests build a canvas with a view and a content box from
 * Box, then move or shift it and run frames so that the layout can follow. The first records in a
 * dictionary which number each row object carries, and the second counts the reports of the scroll
 * view.
 */
using System.Collections.Generic;
using System.Linq;
using Engine.Running;
using Engine.Ui;
using Xunit;

namespace Engine.Tests.Ui;

public sealed class LongListTests
{
    [Fact]
    public void LongListsCreateOnlyTheirVisibleRows()
    {
        using var run = Headless.Start();
        var canvas = new RectPlacement();
        new SceneObject("Canvas", canvas).Add<Canvas>();
        RectPlacement view = Box(canvas, "List", 100), rows = Box(view, "Rows", 0), row = Box(canvas, "Row", 12);
        (rows.AnchorMin, rows.AnchorMax, rows.Pivot) = (new Vec2(0, 1), Vec2.One, new Vec2(0.5f, 1));
        var scroll = view.Object.Add<ScrollView>();
        scroll.Content = rows;
        // The list is added while its object is off, so that it is first switched on with its View
        // already set.
        rows.Object.Active = false;
        var list = rows.Object.Add<LongList>();
        list.View = scroll;
        rows.Object.Active = true;

        var shown = new Dictionary<SceneObject, int>();
        // The first callback gets each new row object, the second the number it is to show. A row
        // that was made but not filled would stay at -1 and spoil the check below.
        list.Show(10000, row.Object, made => shown[made] = -1, (made, number) => shown[made] = number);
        // A view 100 high has room for eight whole rows of 12, which take up 96.
        Assert.Equal(Enumerable.Range(0, 8), shown.Values.Order());
        scroll.VerticalPosition = 0.5f;
        run.Frames(2);
        // All rows are 120000 high, so halfway the view begins (120000 - 100) / 2 = 59950 below
        // the top, and the first whole row is number 4996. There are still just eight entries, so
        // the same objects were given new numbers.
        Assert.Equal(Enumerable.Range(4996, 8), shown.Values.Order());
        scroll.VerticalPosition = 0;
        run.Frames(2);
        // Position 0 is the end of the list. Rows that are switched off keep their old number in
        // the dictionary, so only active ones count.
        Assert.Equal(9999, shown.Where(static pair => pair.Key.Active).Max(static pair => pair.Value));

        // Showing a shorter list must switch off the rows that are no longer needed.
        list.Show(2, row.Object, made => shown[made] = -1, (made, number) => shown[made] = number);
        Assert.Equal([0, 1], shown.Where(static pair => pair.Key.Active).Select(static pair => pair.Value).Order());
    }

    /// <summary>Panels ask the server for more rows when a list has moved.</summary>
    [Fact]
    public void AListAtRestDoesNotReportThatItMoves()
    {
        using var run = Headless.Start();
        var canvas = new RectPlacement();
        new SceneObject("Canvas", canvas).Add<Canvas>();
        RectPlacement view = Box(canvas, "List", 303.3f), rows = Box(view, "Rows", 51.7f);
        (rows.AnchorMin, rows.AnchorMax, rows.Pivot) = (new Vec2(0, 1), Vec2.One, new Vec2(0.5f, 1));
        var scroll = view.Object.Add<ScrollView>();
        scroll.Content = rows;
        int moves = 0;
        // Uneven heights and steps of 11.1 lead to rounding in the float positions, which must not
        // pass for movement. Each place gets three frames to settle before the counting starts.
        for (int place = 0; place < 20; place++)
        {
            view.AnchoredPosition = new Vec2(0, place * 11.1f);
            run.Frames(3);
            scroll.OnChanged.Add(Count);
            run.Frames(5);
            scroll.OnChanged.Remove(Count);
        }
        Assert.Equal(0, moves);

        void Count(Vec2 position) => moves++;
    }

    /// <summary>
    /// Makes a child of the given parent, 100 wide.
    /// </summary>
    static RectPlacement Box(Placement parent, string name, float height)
    {
        var rect = new RectPlacement();
        new SceneObject(name, rect).Placement.SetParent(parent);
        rect.SizeDelta = new Vec2(100, height);
        return rect;
    }
}
