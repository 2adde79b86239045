using System.Linq;
using DravGame;
using Engine.Scenes;
using Game.Tests.Battle;
using Kessbar;
using Xunit;

namespace Game.Tests;

/// <summary>The panels for rank and level, between the end of a match on a server and its table of players.</summary>
public sealed class RewardTests
{
    [Theory]
    [InlineData(2, 3, "110", "111"), InlineData(3, 2, "111", "110"), InlineData(3, 1, "111", "100"), InlineData(2, 2, "110", "110")]
    public void StarsComeAndGo(int before, int after, string shown, string then)
    {
        using var match = new Match();
        Util.Host = new ScriptCalls();
        UIRankFinishPanel panel = Open<UIRankFinishPanel>("Prefabs/UI/RankFinishPanel");
        panel.PlayRankAnimation("Rank_1", "Rank_2", before, 3, after, 3);
        Assert.Equal((shown, "1"), (Stars(panel), panel.Image_rank.Sprite!.Name));
        match.Run.Frames(60);
        Assert.Equal((then, "2"), (Stars(panel), panel.Image_rank.Sprite!.Name));
    }

    [Theory]
    [InlineData(false, 0), InlineData(true, 1)]
    public void TheBarRunsToTheNewLevelFirst(bool isNewLevel, int levels)
    {
        using var match = new Match();
        var scripts = new ScriptCalls();
        Util.Host = scripts;
        new SceneObject("MainLoop").Add<MainLoop>();
        SettlementSystem.Instance.PlayerLevelChange = isNewLevel;
        SettleLevelUpState bar = Open<SettleLevelUpState>("Prefabs/UI/FinishRewardPanel");
        bar.OnEnterState(0.5f, 0.6f);
        match.Run.Frames(20 * 20);
        Assert.False(bar.autoPlay);
        Assert.InRange(bar.param1, 0.6f, 0.62f);
        Assert.Equal(levels, scripts.Names.Count(static name => name == "ItemPopupCtrl.RefreshLevelUp"));
    }

    static T Open<T>(string template) where T : SceneComponent =>
        SceneObject.Copy(Engine.Content.Store.Load<SceneObject>(template)!, DravUIManager.Instance.UIRoot).Below<T>()!;

    static string Stars(UIRankFinishPanel panel) => string.Concat(panel.Image_Item.Select(static star => star.Placement.LocalScale.X > 0.1f ? 1 : 0));
}
