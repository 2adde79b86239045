using System.Collections.Generic;
using System.Linq;
using DravGame;
using Engine.Content;
using Engine.Input;
using Engine.Scenes;
using Engine.Ui;
using Xunit;

namespace Game.Tests.Ui.Battle;

public class TipTests
{
    const string Hud = "Root-UI/Canvas-MainUI/";

    static string Shown(string panel) =>
        string.Join("|", World.Find(Hud + panel)?.AllBelow<Text>().Where(text => text.Object.ActiveInScene).Select(text => text.Content) ?? []);

    [Fact]
    public void TipsFollowOneAnother()
    {
        using var arena = new PlayedArena();
        // Viewers of a match get no hints about what to do.
        LevelType played = arena.Engine.Info.Type;
        arena.Engine.Info.Type = LevelType.Watching;
        BattleEvents.ShowBattleTips.Trigger(TipsType.LeftHint, "hint", 1);
        arena.Engine.Info.Type = played;
        foreach (string tip in new[] { "one", "two", "three" }) BattleEvents.ShowBattleTips.Trigger(TipsType.common, tip, 1);
        BattleEvents.ShowBattleTips.Trigger(TipsType.LeftHint, "goal", null);
        List<string> seen = [];
        for (int i = 0; i < 5; i++)
        {
            arena.Run.Frames();
            seen.Add(Shown("Tips/BattleTipsPanel"));
            arena.Run.Frames(19);
        }
        Assert.Equal(["one", "two", "three", "goal", "goal"], seen);
    }

    /// <summary>A client runs old frames when its player comes back into a match, but also after a slow start or a short break of the line.</summary>
    [Theory]
    [InlineData(4, "tip")]
    [InlineData(8, "")]
    public void TipsAreLeftOutWhenTheirTimeIsOver(int secondsBehind, string expected)
    {
        using var arena = new PlayedArena();
        Lockstep.Instance.Looper!.OnReceiveLocalFrame(new FrameOpers { FrameNum = arena.Engine.Ticks + secondsBehind * 15 });
        BattleEvents.ShowBattleTips.Trigger(TipsType.common, "tip", 6);
        arena.Run.Frames();
        Assert.Equal(expected, Shown("Tips/BattleTipsPanel"));
    }

    [Fact]
    public void AStoneThatIsPutOnTellsWhatItDoes()
    {
        using var arena = new PlayedArena(map: 16);
        var stone = new Item(arena.Engine, TableItemInBattleScriptable.Get()!.GetData(21011)!, default, arena.Engine.ItemMgr, null);
        arena.Engine.MapScript.GetLogicComponent<GameLogicItemSystem>()!.PickItem(arena.Engine.MyPlayerIndex, stone);
        arena.Run.Frames(2);
        Assert.Equal("Speed +2% (new)", Shown("Tips/PopupTipPanel"));
    }

    [Fact]
    public void AMatchBeginsWithItsGoalAndACountDown()
    {
        using var arena = new PlayedArena(map: 1);
        List<string> seen = [];
        for (int i = 0; i < 450; i++)
        {
            arena.Run.Frames();
            string now = Shown("Canvas-BattleCeremony/Shown");
            if (seen.Count == 0 || seen[^1] != now) seen.Add(now);
        }
        string goal = string.Join("|", new[] { 190, 191, 192 }.Select(id => StringMgr.GetStrByID(eStringTypeEnum.Map, id)));
        string[] last = [.. new[] { "3", "2", "1" }.Select(static left => left + "|The point opens in")];
        Assert.Equal(["Hold the point!", goal + "|Hold the point!", goal, "", .. last, "Go!", ""], seen);
    }

    /// <summary>In the growth mode, these three share the upper left corner. New players see another panel with the goal than others.</summary>
    [Theory]
    [InlineData(0), InlineData(50)]
    public void TheGoalLiesBelowTheRankingAndAHintBelowTheGoal(int battles)
    {
        using var arena = new PlayedArena(map: 3, battles: battles);
        arena.Run.Frames(80);
        BattleEvents.ShowBattleTips.Trigger(TipsType.LeftHint, "hint", null);
        arena.Run.Frames(2);
        MainUI hud = arena.Hud!;
        Placement goal = battles == 0 ? hud.Object.Below<Ceremony_MapTeach>()!.Placement : hud.Object.Below<BattleTargest>()!.TipRoot.Placement;
        RectPlacement[] panels = [hud.CanvasRank!.Image_Bg, (RectPlacement)goal, (RectPlacement)World.Find(Hud + "Tips/BattleTipsPanel/Hint")!.Placement];
        void AreInOrder() =>
            Assert.All(panels.Zip(panels.Skip(1)), static pair => Assert.InRange(pair.First.WorldCorner(0).Y - pair.Second.WorldCorner(2).Y, 5, 10));
        AreInOrder();
        hud.CanvasRank.OnClickSpread();
        arena.Run.Frames(2);
        AreInOrder();
    }

    [Fact]
    public void AQuestionIsAnsweredOnce()
    {
        using var arena = new PlayedArena();
        int answers = 0;
        ConfirmPanel.Show("Slow", "Draw less?", () => answers++, null);
        arena.Run.Frames();
        Assert.Null(World.Find("Root-UI/ConfirmPanel/Ask/Panel/Other"));
        arena.Run.Tap("Root-UI/ConfirmPanel/Ask/Panel/Main");
        arena.Run.Frames();
        Assert.Equal((1, null), (answers, World.Find("Root-UI/ConfirmPanel")));
    }

    [Fact]
    public void AQuestionThatNobodyAnswersTakesANoAndGoes()
    {
        using var arena = new PlayedArena();
        var answers = new List<string>();
        ConfirmPanel.Show("", "Draw less?", () => answers.Add("yes"), () => answers.Add("no"));
        arena.Run.Frames(10 * 30, 1 / 30f);
        Assert.NotNull(World.Find("Root-UI/ConfirmPanel"));
        arena.Run.Frames(5 * 30, 1 / 30f);
        Assert.Equal(("no", null), (string.Join(",", answers), World.Find("Root-UI/ConfirmPanel")));
    }

    /// <summary>Escape closes what was opened last. With nothing open, it opens the menu.</summary>
    [Fact]
    public void EscapeTakesOneStepBack()
    {
        using var arena = new PlayedArena(map: 16);
        foreach (Key key in new[] { Key.B, Key.M }) arena.Run.Hit(key);
        var list = SceneObject.Copy(Store.Load<SceneObject>("Ui/DropDown")!, arena.Hud!.Placement).Get<DropDown>()!;
        list.SetOptions(["one"]);
        list.OnPointerClick(new PointerEvent());
        List<string> seen = [];
        for (int i = 0; i < 6; i++)
        {
            seen.Add(string.Join(" ",
                new[] { "Bag", "Panel_BigMap", "DropDown/List", "BattleSettingPanel" }.Where(static panel => World.Find(Hud + panel) is not null)));
            arena.Run.Hit(Key.Back);
            arena.Run.Frames();
        }
        Assert.Equal(["Bag Panel_BigMap DropDown/List", "Bag Panel_BigMap", "Bag", "", "BattleSettingPanel", ""], seen);
    }
}
