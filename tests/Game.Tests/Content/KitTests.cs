using DravGame;
using Engine.Basics;
using Engine.Content;
using Engine.Physics;
using Engine.Running;
using Engine.Scenes;
using Xunit;

namespace Game.Tests.Content;

/// <summary>Checks which pieces of the map kit stop walkers, shots and looks.</summary>
public class KitTests
{
    const int Walkers = 1 << 11 | 1 << 12 | 1 << 17 | 1 << 18, Shots = 1 << 11 | 1 << 12, Looks = 1 << 11 | 1 << 13, Areas = 1 << 10;

    [Theory]
    [InlineData("Wall", true, true, true)]
    [InlineData("Glass", true, true, false)]
    [InlineData("Crate", true, false, false)]
    [InlineData("Deck", true, false, false)]
    [InlineData("Tree", true, true, true)]
    [InlineData("Lamp", true, false, false)]
    [InlineData("Bush", false, false, true)]
    [InlineData("Pad", false, false, false)]
    [InlineData("Crystal", false, false, false)]
    [InlineData("Floor", false, false, false)]
    public void EachPieceOfTheKitStopsWhatItShould(string piece, bool walkers, bool shots, bool looks)
    {
        using var run = Headless.Start(ContentFolder.Path);
        SceneObject.Copy(Store.Load<SceneObject>("Kit/" + piece)!, position: new Vec3(3, 0, 3));
        bool Stops(float height, int layers) => Rays.Nearest(new Vec3(3, height, -20), Vec3.Forward, 40, layers, out _);
        Assert.Equal((walkers, shots, looks), (Stops(0.55f, Walkers), Stops(1.5f, Shots), Stops(1.5f, Looks)));
    }

    [Fact]
    public void RampsLeadOntoTheDeckAndBushesHoldWhoStandsInThem()
    {
        using var run = Headless.Start(ContentFolder.Path);
        SceneObject.Copy(Store.Load<SceneObject>("Kit/Deck")!);
        var bush = SceneObject.Copy(Store.Load<SceneObject>("Kit/Bush")!, position: new Vec3(0, 0, 20));
        bush.Placement.LocalScale = new Vec3(4, 1, 3);
        float Height(float x) => Rays.Below(new Vec3(x, 9, 0.3f), 20, Walkers, out RayHit hit) ? hit.Point.Y : 0;
        Assert.Equal((0f, 1.2f, 0f), (Height(-7.5f), Height(0), Height(7.5f)));
        for (float x = -6.75f; x < -4; x += 0.25f)
        {
            Assert.Equal(0.4f * (x + 7), Height(x), 4);
            Assert.Equal(0.4f * (x + 7), Height(-x), 4);
        }

        var found = new Collider[4];
        Assert.Equal(1, Rays.Holding(new Vec3(1.9f, 0, 21.4f), Areas, found));
        Assert.NotNull(found[0].Object.Get<GrassArea>());
    }
}
