using System;
using System.Linq;
using DravGame;
using DravGame.GM;
using Engine.Basics;
using Engine.Scenes;
using Engine.Ui;
using Pellmar;
using Xunit;

namespace Game.Tests.Ui.Tools;

public sealed class DeveloperToolsTests
{
    [Fact]
    public void EachCommandHasTheControlThatFitsItsValue()
    {
        using var arena = new PlayedArena();
        var sheet = new Sheet();
        var menu = TemplateHelper.InstantiateAndReset(GameConst.UIDebugMenu, null)!.Below<UIDebugMenu>()!;
        menu.Sheet = sheet;
        arena.Run.Frames(2);
        menu.OnRefresh("Trial");
        arena.Run.Frames(2);
        SceneObject controls = menu.ContentControls;
        T Control<T>(string name) where T : class =>
            controls.Placement.Children.First(child => child.Object.Name == name
                || child.Object.AllBelow<Text>().Any(text => text.Content == name)).Object.Below<T>()!;

        Control<Button>("Shout").OnClick.Call();
        Control<Toggle>("Light").Value = true;
        Control<DropDown>("Mood").Value = 1;
        var speed = Control<Slider>("Speed");
        Assert.Equal("05.00", speed.Object.Below<Text>()!.Content);
        speed.Value = 0.5f;
        SceneObject count = controls.Placement.Children.First(static child => child.Object.AllBelow<Text>().Any(static text => text.Content == "Count")).Object;
        foreach (string typed in new[] { "12", "many" })
        {
            count.Below<InputField>()!.SetQuietly(typed);
            count.Below<Button>()!.OnClick.Call();
        }
        Assert.Equal((1, true, Mood.Good, 0.5f, 12), (sheet.Shouts, sheet.Light, sheet.Mood, sheet.Speed, sheet.Count));
        Assert.Equal(["bad", "Good"], Control<DropDown>("Mood").Options);
    }

    [Fact]
    public void NoSecondMatchCanBeStartedDuringAMatch()
    {
        using var arena = new PlayedArena();
        var menu = TemplateHelper.InstantiateAndReset(GameConst.UIDebugMenu, null)!.Below<UIDebugMenu>()!;
        arena.Run.Frames(2);
        menu.OnRefresh("战斗");
        arena.Run.Frames(2);
        Assert.True(menu.ContentInputs.Below<UIDebugBattleGen>()!.ButtonStart.IsLocked);
    }

    [Theory]
    [InlineData(0, 24, 12)]
    [InlineData(1, 54, 48)]
    public void ACubeIsDividedAlongSharedEdges(int subdivisions, int points, int triangles)
    {
        var cube = new DebugDraw.MeshCreator().CreateCube(subdivisions);
        Assert.Equal((points, triangles), (cube.Points.Length, cube.Triangles.Length / 3));
        Assert.All(cube.Points.Zip(cube.Normals), static corner => Assert.True(Vec3.Dot(corner.First, corner.Second) > 0));
        Assert.All(new DebugDraw.MeshCreator().CreateSphere(subdivisions).Points, static point => Assert.Equal(1, point.Length, 4));
    }

    public enum Mood { [Description("bad")] Bad, Good }

    sealed class Sheet
    {
        public int Shouts;

        [DebugCommandMeta(Category = "Trial", Name = "Light")] public bool Light { get; set; }
        [DebugCommandMeta(Category = "Trial", Name = "Mood")] public Mood Mood { get; set; }
        [DebugCommandMeta(Category = "Trial", Name = "Speed", Ranges = [0, 10])] public float Speed { get; set; } = 5;
        [DebugCommandMeta(Category = "Trial", Name = "Count")] public int Count { get; set; }
        [DebugCommandMeta(Category = "Trial", Name = "Shout")] void Shout() => Shouts++;
        [DebugCommandMeta(Category = "Trial", Name = "Two")] void Two(int a, int b) => throw new InvalidOperationException();
    }
}
