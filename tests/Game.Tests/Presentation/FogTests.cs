using System;
using System.Linq;
using DravGame;
using DravGame.Framework;
using Engine.Basics;
using Engine.Running;
using Engine.Scenes;
using Engine.Visuals;
using Xunit;

namespace Game.Tests.Presentation;

/// <summary>A viewer who sees 10 units far stands in the middle of the map, and a wall 4 units east of the viewer.</summary>
public sealed class FogTests : IDisposable
{
    readonly Headless run;
    readonly FOWSystem fog;
    readonly FOWRevealer viewer;

    public FogTests()
    {
        StaticState.Reset();
        run = Headless.Start();
        fog = new SceneObject("Fog").Add<FOWSystem>();
        (fog.worldSize, fog.textureSize, fog.textureBlendTime, fog.raycastNum) = (64, 64, 0.1f, 64);
        fog.ExploredColor = new Colour(0, 0, 0, 0.5f);
        new SceneObject("Camera").Add<CameraView>().Object.Add<FOWImageEffect>();
        SolidBox.Put(new Vec3(4.5f, 1.5f, 0), new Vec3(1, 3, 6));
        viewer = See(Vec3.Zero);
        run.Frames();
        viewer.SetMainRevealer();
    }

    public void Dispose()
    {
        StaticState.Reset();
        run.Dispose();
    }

    [Fact]
    public void PlacesFarAwayOrBehindAWallLieInTheFog()
    {
        // Ground that was seen counts as explored two images of the fog later.
        for (int i = 0; i < 3; i++)
        {
            viewer.range = viewer.range;
            run.Frames(15);
        }
        Assert.Equal([1, 0.5f, 1, 0.5f, 1], new[] { (2, 0), (8, 0), (-8, 0), (-14, 0), (0, 8) }.Select(p => Brightness(p.Item1, p.Item2)));
        Assert.InRange(Brightness(-10, 0), 0.55f, 0.95f);
        Assert.True(FOWSystem.IsExplored(new Vec3(-8, 0, 0)));
        Assert.False(FOWSystem.IsExplored(new Vec3(8, 0, 0)));

        // For players whose hero is dead the fog is switched off.
        fog.DisplayQuad!.Active = false;
        run.Frames(30);
        Assert.Equal(1, Brightness(8, 0));
    }

    [Fact]
    public void TheFogIsComputedAnewWhenAViewerHasMovedFarEnough()
    {
        run.Frames(30);
        int version = fog.texture1.Version;
        run.Frames(30);
        Assert.Equal(version, fog.texture1.Version);
        Assert.Equal([false, false, true], Enumerable.Range(1, 3).Select(i =>
        {
            viewer.Placement.Position = new Vec3(0, 0, i * 0.04f);
            run.Frames();
            return fog.needUpdate;
        }));
        run.Frames(30);
        viewer.height = 1.5f;
        Assert.False(fog.needUpdate);
        viewer.range = viewer.range;
        Assert.True(fog.needUpdate);
    }

    /// <summary>An ally stands still, and the ground that the ally sees stays lit while the fog's grid follows the player.</summary>
    [Fact]
    public void LitGroundDoesNotFlickerWhileTheGridMoves()
    {
        See(new Vec3(-12, 0, 0));
        run.Frames(30);
        for (int i = 0; i < 400; i++)
        {
            viewer.Placement.Position = new Vec3(i * 0.05f, 0, i * 0.03f);
            run.Frames(1, 1 / 60f);
            Assert.Equal((i, 1, 0.5f), (i, Brightness(-13, 2), Brightness(-13, 16)));
        }
        Assert.True(fog.Placement.Position.X >= 10);
    }

    /// <summary>Models of characters go back to their pool, which switches them off.</summary>
    [Fact]
    public void GroundThatOnlyAnAllySawLiesInTheFogWhenTheAllyIsGone()
    {
        FOWRevealer ally = See(new Vec3(-12, 0, 0));
        run.Frames(30);
        Assert.Equal(1, Brightness(-16, 0));
        ally.Object.Active = false;
        run.Frames(60);
        Assert.Equal(0.5f, Brightness(-16, 0));
    }

    [Fact]
    public void ExploredGroundCanBeSavedAndRestored()
    {
        run.Frames(30);
        byte[] seen = FOWSystem.GetRevealedBuffer()!;
        Assert.Equal(255, seen[32 * 64 + 32]);
        seen[0] = 255;
        FOWSystem.SetRevealedBuffer(seen);
        Assert.True(FOWSystem.IsExplored(new Vec3(-32, 0, -32)));
        run.Expect("Buffer size mismatch. Fog is 4096, but passed array is 3");
        FOWSystem.SetRevealedBuffer(new byte[3]);
        run.Frames(0);
        Assert.Contains(run.Log, line => line.Contains("Buffer size mismatch"));
    }

    static FOWRevealer See(Vec3 from)
    {
        var eyes = new SceneObject("Eyes").Add<FOWRevealer>();
        eyes.Placement.Position = from;
        eyes.range = new Vec2(0, 10);
        return eyes;
    }

    /// <summary>Returns how much of the ground's colour the fog leaves: 1 for all of it.</summary>
    static float Brightness(float x, float z)
    {
        if (!ShaderValues.Global.Textures.TryGetValue("_FogTex", out Texture? texture)) return 1;
        Vec4 place = ShaderValues.Global.Vectors["_Params"];
        int column = (int)((x * place.Z + place.X) * texture.Width), row = (int)((z * place.Z + place.Y) * texture.Height);
        return MathF.Round(Colour.FromPacked(texture.Pixels![row * texture.Width + column]).A, 2);
    }
}
