using DravGame;
using Engine.Running;
using Engine.Scenes;
using Engine.Ui;
using Xunit;

namespace Game.Tests.Ui.Battle;

public class TraceTests
{
    [Fact]
    public void ATraceTellsTheWayUntilItsUnitDies()
    {
        using var arena = new PlayedArena();
        Character unit = arena.Engine.GetPlayerCharacter(1)!;
        var trace = new SceneObject("Trace").Add<MonsterTrace>();
        trace.Arrow = new SceneObject("Arrow").Add<Image>();
        trace.Distance = new SceneObject("Distance").Add<Text>();
        trace.Init(unit);
        unit.Actor!.Placement.Position = arena.Hero.Actor!.Placement.Position + new Engine.Basics.Vec3(0, 0, 12.5f);
        trace.OnFrame();
        Assert.Equal("12m", trace.Distance.Content);
        unit.CurrHP = VFixedPoint.Zero;
        trace.OnFrame();
        trace.Distance.Content = "";
        unit.CurrHP = VFixedPoint.One;
        trace.OnFrame();
        Assert.Equal("", trace.Distance.Content);
    }

    [Theory]
    [InlineData(-1, "∞", "/∞"), InlineData(0, "0", "/0"), InlineData(30, "30", "/30")]
    public void ShotsWithoutEndAreToldAsSuch(int number, string shots, string magazine)
    {
        using var run = Headless.Start();
        var card = new DetailAvatarInfo { bullet = new SceneObject("Shots").Add<Text>(), magzine = new SceneObject("Magazine").Add<Text>() };
        card.SetBullet(number);
        card.SetMagzine(number);
        Assert.Equal((shots, magazine), (card.bullet.Content, card.magzine.Content));
    }
}
