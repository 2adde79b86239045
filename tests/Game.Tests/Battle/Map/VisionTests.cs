using System;
using DravGame;
using Engine.Basics;
using Xunit;
using static Game.Tests.Battle.MapOf;

namespace Game.Tests.Battle.Map;

/// <summary>Whether a viewer at the origin, who sees ten units far, sees an enemy.</summary>
public sealed class VisionTests
{
    [Theory]
    [InlineData(9.9f, 0, "", true), InlineData(10, 0, "", false)]
    [InlineData(5, 3, "", true), InlineData(5, 3.1f, "", false), InlineData(5, -1, "", true)]
    [InlineData(5, 0, "grass", false), InlineData(5, 0, "grass bothInGrass", true)]
    [InlineData(5, 0, "transparent", false), InlineData(5, 0, "transparent sharpEyes", true)]
    [InlineData(5, 0, "wall", false), InlineData(5, 0, "bush", false), InlineData(5, 0, "glass", true)]
    [InlineData(30, 9, "grass wall exposed", true), InlineData(30.1f, 0, "exposed", false)]
    [InlineData(99, 0, "wall forced", true), InlineData(5, 0, "blind forced", false)]
    public void DistanceHeightAndStatesDecideWhoIsSeen(float distance, float height, string circumstances, bool isSeen)
    {
        using var match = Heroes.Start(1, 2);
        match.Engine.MapConfig.InvisibleDeltaHeight = VFixedPoint.Create(3);
        (Character viewer, Character target) = (Heroes.Of(match, 0), Heroes.Of(match, 1));
        viewer.SetPosition(VInt3.zero);
        target.SetPosition(At(0, distance, height));
        foreach (string circumstance in circumstances.Split(' ', StringSplitOptions.RemoveEmptyEntries)) Apply(circumstance, viewer, target);
        match.Engine.VisionMgr.OnUpdate(match.Engine.Dt);
        Assert.Equal(isSeen, match.Engine.IsInSight(viewer, target));
        Assert.True(match.Engine.IsInSight(target, target));
        Assert.True(match.Engine.VisionMgr.IsInSight(-1, target));
    }

    /// <summary>
    /// The rows hold: the height of the viewer, an obstacle between viewer and enemy, and whether the enemy can be aimed at. The range counts on the ground:
    /// a higher viewer aims as far.
    /// </summary>
    [Theory]
    [InlineData(0, "", true), InlineData(8, "", true), InlineData(-8, "", false), InlineData(0, "wall", false), InlineData(0, "glass", false)]
    [InlineData(0, "bush", true)]
    public void ObstaclesDecideWhoCanBeAimedAt(float height, string between, bool isAimable)
    {
        using var match = Heroes.Start(1, 2);
        (Character viewer, Character target) = (Heroes.Of(match, 0), Heroes.Of(match, 1));
        viewer.SetPosition(At(0, 0, height));
        target.SetPosition(At(0, 6));
        if (between != "") Apply(between, viewer, target);
        Assert.Equal(isAimable, match.Engine.CalcCanCharacterAimAnother(viewer, target, VFixedPoint.Create(7), false));
        if (height == 0) Assert.True(match.Engine.CalcCanCharacterAimAnother(viewer, target, VFixedPoint.Create(7), true));
    }

    [Fact]
    public void ASummonIsSeenWithItsOwnerAndTheDeadSeeNobody()
    {
        using var match = Heroes.Start(1, 2);
        (Character viewer, Character owner) = (Heroes.Of(match, 0), Heroes.Of(match, 1));
        Character summon = owner.CreateSummon<Character>(Heroes.Summon, CharacterType.Summon, true)!;
        viewer.SetPosition(VInt3.zero);
        owner.SetPosition(At(0, 5));
        summon.SetPosition(At(0, 50));
        match.Step();
        Assert.True(match.Engine.IsInSight(viewer, summon));
        viewer.Alive = false;
        match.Step();
        Assert.False(match.Engine.IsInSight(viewer, summon));
    }

    static void Apply(string circumstance, Character viewer, Character target)
    {
        switch (circumstance)
        {
            case "grass": target.grassBuffState!.EnterGrass(4); break;
            case "bothInGrass": viewer.grassBuffState!.EnterGrass(4); break;
            case "transparent": target.TurnOnState(CharacterStateType.Transparent, VFixedPoint.One); break;
            case "sharpEyes": viewer.TurnOnState(CharacterStateType.AntiTransparent, VFixedPoint.One); break;
            case "blind": viewer.VRange = VFixedPoint.Zero; break;
            case "exposed":
                target.TurnOnState(CharacterStateType.Expose, VFixedPoint.One);
                target.GetBuffState<ExposeState>(CharacterStateType.Expose)!.SetExposeDist(VFixedPoint.Create(30));
                break;
            case "forced":
                target.TurnOnState(CharacterStateType.ForceVisible, VFixedPoint.One);
                target.GetBuffState<ForceVisibleState>(CharacterStateType.ForceVisible)!.CampMask = BattleUtilities.GetCampMask(viewer.Camp);
                break;
            case "wall": Put(LayerManager.ID.OpaqueCollider); break;
            case "glass": Put(LayerManager.ID.TransparentCollider); break;
            case "bush": Put(LayerManager.ID.SoftVisionBlock); break;
        }
    }

    static void Put(int layer) => SolidBox.Put(new Vec3(0, 1.5f, 3), new Vec3(4, 3, 1), layer: layer);
}
