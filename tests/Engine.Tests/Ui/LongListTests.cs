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
        rows.Object.Active = false;
        var list = rows.Object.Add<LongList>();
        list.View = scroll;
        rows.Object.Active = true;

        var shown = new Dictionary<SceneObject, int>();
        list.Show(10000, row.Object, made => shown[made] = -1, (made, number) => shown[made] = number);
        Assert.Equal(Enumerable.Range(0, 8), shown.Values.Order());
        scroll.VerticalPosition = 0.5f;
        run.Frames(2);
        Assert.Equal(Enumerable.Range(4996, 8), shown.Values.Order());
        scroll.VerticalPosition = 0;
        run.Frames(2);
        Assert.Equal(9999, shown.Where(static pair => pair.Key.Active).Max(static pair => pair.Value));

        list.Show(2, row.Object, made => shown[made] = -1, (made, number) => shown[made] = number);
        Assert.Equal([0, 1], shown.Where(static pair => pair.Key.Active).Select(static pair => pair.Value).Order());
    }

    static RectPlacement Box(Placement parent, string name, float height)
    {
        var rect = new RectPlacement();
        new SceneObject(name, rect).Placement.SetParent(parent);
        rect.SizeDelta = new Vec2(100, height);
        return rect;
    }
}
