using System.Linq;
using DravGame;
using Engine.Running;
using Engine.Scenes;
using Pellmar;
using Xunit;

namespace Game.Tests.Ui.Framework;

public class SmallToolTests
{
    [Fact]
    public void ModelsAreHiddenByLayer()
    {
        SceneObject model = new("Model"), shadow = new("Shadow") { Tag = "ShadowCaster" }, off = new("Off") { Active = false };
        shadow.Placement.SetParent(model.Placement);
        off.Placement.SetParent(model.Placement);

        GameObjectHelper.SetVisibleRecursively(model.Placement, true);
        Assert.Equal([15, 28, 0], Layers());
        GameObjectHelper.SetLayerByParent(shadow.Placement, model.Placement, false, false);
        Assert.Equal([15, 28, 0], Layers());
        GameObjectHelper.SetVisibleRecursively(model.Placement, false);
        Assert.Equal([16, 16, 0], Layers());
        model.Placement.SetLayer(3);
        Assert.Equal([3, 3, 3], Layers());

        int[] Layers() => new[] { model, shadow, off }.Select(o => o.Layer).ToArray();
    }

    [Fact]
    public void TextIsColoured() => Assert.Equal("<color=red>{0}</color>", "{0}".Colored(Colors.red));

    [Fact]
    public void MenuPlacesFollowTheScreen()
    {
        using var run = Headless.Start(width: 1920, height: 1080);
        GuiCtrl menu = GuiCtrl.Instance;
        menu.LayoutMenu();
        Assert.Equal((200, 67, 240, 100), (menu.MENU_W, menu.MENU_H, menu.MENU_DISX, menu.MENU_DISY));
        Assert.Equal((40, 1480, 33, 880), (menu.GetLX(0), menu.GetRX(1), menu.GetUY(0), menu.GetBY(1)));
    }

    [Fact]
    public void DebugControlsHideThemselvesOnce()
    {
        var control = new SceneObject("Debug");
        control.Add<UIDebugControl>();
        Assert.False(control.Active);
        control.Active = true;
        Assert.True(control.Active);
    }
}
