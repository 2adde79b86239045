using System.Linq;
using DravGame;
using DravGame.UI;
using Engine.Basics;
using Engine.Content;
using Engine.Scenes;
using Engine.Ui;
using Pellmar;
using SmallMap;
using Xunit;

namespace Game.Tests.Ui.Battle;

public class WatchedMatchTests
{
    /// <summary>All others can be chosen, also of three teams, and each has the colour of the side on which the score has it.</summary>
    [Theory]
    [InlineData(1, "blue blue blue", "red red red"), InlineData(4, "blue blue", "orange orange purple purple"),
        InlineData(7, "blue", "red red red red red red red red red red red")]
    public void WhoeverIsWatchedStandsAtTheLeft(int map, string left, string right)
    {
        using var arena = new PlayedArena(map: map);
        SceneObject panel = TemplateHelper.InstantiateAndReset(GameConst.UILive, MapDataPresentation.Instance.RootUI!.Placement)!;
        UILive live = panel.Get<UILive>()!;
        arena.Run.Frames(3);
        UILivePlayerBrief[] Shown(bool isLeft) => [.. (isLeft ? live.TeamAItems : live.TeamBItems).Where(static item => item.Object.ActiveInScene)];
        string Colours(bool isLeft) => string.Join(' ', Shown(isLeft).Select(static item =>
            new[] { "blue", "red", "orange", "purple" }.First(name => Palette.Get(name) == item.Side.Colour)));
        for (int i = 0; i < 2; i++)
        {
            Assert.Equal((left, right), (Colours(true), Colours(false)));
            UILivePlayerBrief chosen = Shown(false)[^1];
            Character hero = chosen.Hero!;
            Vec2 at = Canvas.PixelsOf(chosen.Object);
            arena.Run.Press(at.X, at.Y);
            arena.Run.Release();
            arena.Run.Frames(3);
            Assert.Same(hero, arena.Hero);
            Assert.Equal([hero], World.All<UILivePlayerBrief>().Where(static item => item.Object.Get<Toggle>()!.Value).Select(static item => item.Hero));
            Assert.Contains(Shown(true), item => item.Hero == hero);
            Assert.All(World.All<OverBattleTeam>().Where(static team => team.Team == OverBattleTeam.TeamType.Self), team => Assert.Equal(hero.Camp, team.Camp));
        }
    }

    [Fact]
    public void BothMapsTurnWithTheViewer()
    {
        using var arena = new PlayedArena(map: 1);
        var small = World.All<SmallMapMgr>().Single();
        small.OpenBigMap();
        string Bases(bool isBig) => string.Join(' ', World.All<CampBaseIndicator>().Where(mark => mark.IsInBigMap == isBig).Select(static mark => mark.icon.Colour));
        string before = Bases(false);
        BattleEvents.InBattleMainPlayerSwitch.Trigger(arena.Engine.GetCharactersByCamp(2)![0].PlayerIndex);
        arena.Run.Frames(30);
        Assert.NotEqual(before, Bases(false));
        Assert.Equal(Bases(false), Bases(true));
    }
}
