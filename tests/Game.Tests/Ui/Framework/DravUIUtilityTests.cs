using System;
using System.Collections.Generic;
using System.Linq;
using DravGame;
using DravGame.Framework;
using Engine.Basics;
using Engine.Running;
using Engine.Scenes;
using Engine.Ui;
using Game.Tests.Content;
using Xunit;

namespace Game.Tests.Ui.Framework;

public sealed class DravUIUtilityTests : IDisposable
{
    readonly Headless run;

    public DravUIUtilityTests()
    {
        StaticState.Reset();
        run = Headless.Start(ContentFolder.Path);
    }

    public void Dispose()
    {
        StaticState.Reset();
        run.Dispose();
    }

    [Fact]
    public void ASpriteIsNamedByItsSheetAndItself()
    {
        Assert.Equal("121", DravUIUtility.GetSpriteFromSheet("Skill_121")!.Name);
        Assert.Null(DravUIUtility.GetSpriteFromSheet("Skill_NoSkill"));
        Assert.Null(DravUIUtility.GetSpriteFromSheet("Skill"));
        // A missing sprite sheet is looked for only once, until the caches are emptied.
        run.Expect("check route : No_Sheet  name:No_Sheet_1");
        foreach (int lines in new[] { 1, 1, 2 })
        {
            if (lines == 2) DravUIUtility.ClearSpriteFromSheet();
            Assert.Null(DravUIUtility.GetSpriteFromSheet("No_Sheet_1"));
            Assert.Equal(lines, run.Log.FindAll(line => line.Contains("check route")).Count);
        }
        var image = new SceneObject("Icon", new RectPlacement()).Add<Image>();
        DravUIUtility.SetImageFormAtlas(image.Object, "Skill_102");
        DravUIUtility.SetColor(image.Object, 255, -1, 0, 128);
        Assert.Equal(("102", new Colour(1, 1, 0, 128 / 255f)), (image.Sprite!.Name, image.Colour));
        DravUIUtility.SetImageFormAtlas(image.Object, "Skill_NoSkill");
        Assert.Null(image.Sprite);
        // Scripts pass nil for a name that a table does not have.
        run.Expect("SetImage : Icon , ");
        DravUIUtility.SetImageFormAtlas(image.Object, null!);
        Assert.Null(DravUIUtility.GetSpriteFromSheet(null));
    }

    [Theory]
    [InlineData("Deals #StdDamage# for #0-BuffTime# seconds", "Deals 50 for 2 seconds")]
    [InlineData("#Std Damage#, again #Std Damage#", "50, again 50")]
    [InlineData("a#x", "a#x")]
    [InlineData("#0-BuffType# #1-BuffTime# #x-BuffTime# #Nothing#", "#0-BuffType# #1-BuffTime# #x-BuffTime# #Nothing#")]
    public void ASkillsNumbersStandInItsDescription(string text, string shown)
    {
        TableSkillScriptable.Use(new TableSkill { ID = 5, StdDamage = VFixedPoint.Create(50), BuffID = [9] });
        TableSkillBuffScriptable.Use(new TableSkillBuff { ID = 9, BuffTime = VFixedPoint.Create(2.9f) });
        Assert.Equal(shown, DravUIUtility.ReplaceSkillDetail(text, 5));
    }

    [Fact]
    public void ARingIsARoundOfSegmentsAndEdgesFade()
    {
        var ring = new SceneObject("Ring", new RectPlacement()).Add<MeshDrawCircle>();
        ring.quality = 4;
        var points = new List<Vec3>();
        for (int k = 0; k <= 4; k++) points.Add(ring.At(k, ring.Radius).Point);
        foreach (var (expected, point) in new Vec3[] { new(-50, 0, 0), new(0, 50, 0), new(50, 0, 0), new(0, -50, 0), new(-50, 0, 0) }.Zip(points))
            Assert.True((expected - point).Length < 0.001f, $"{expected} {point}");
        Assert.Equal(0.02f, ring.At(0, ring.InnerRadius).TexturePlace.X, 0.0001f);

        foreach (var (distance, alpha) in new[] { (0, 255), (1, 255), (2, 128), (3, 85), (4, 64) })
            Assert.Equal(alpha / 255f, UGUISoftMask.Alpha(distance));
    }
}
