using System.Linq;
using DravGame;
using Engine.Basics;
using Engine.Scenes;
using Engine.Ui;
using Xunit;

namespace Game.Tests.Presentation.Cues;

public sealed class PopupTextTests(CueStage stage) : IClassFixture<CueStage>
{
    const string Damage = "Prefabs/UI/Popup/Damage.prefab";

    [Theory]
    [InlineData(12.1f, "13")]
    [InlineData(0, "0")]
    [InlineData(-7, "-7")]
    [InlineData(1234567, "1234567")]
    public void ANumberFliesOffAndGoes(float value, string digits)
    {
        PopupText.Create(Damage, Vec3.Up, Vec3.Right, value, false);
        PopupText shown = World.All<PopupText>().Single();
        Assert.Equal(digits, string.Concat(World.All<Image>().Where(image => image.Placement.Parent!.Name == "Row").Select(image => image.Sprite!.Name)));
        float from = shown.Placement.Position.X;
        stage.Run.Frames(12, 0.05f);
        Assert.True(shown.Placement.Position.X > from);
        stage.Run.Frames(3, 0.05f);
        Assert.Empty(World.All<PopupText>());
    }
}
