using System;
using System.IO;
using System.Linq;
using DravGame;
using DravNet;
using Engine.Input;
using Engine.Scenes;
using Xunit;

namespace Game.Tests.Shell;

/// <summary>From the entrance into a match, and what stands in the way.</summary>
public sealed class StartTests
{
    const string Ready = "GuiCamera/SelectHeroPanel/Canvas/Strip/Ready", Trouble = "GuiCamera/ScriptTrouble/Canvas/",
        Name = "GuiCamera/PlayerNameEditPanel/Canvas/Question/Panel/",
        Leave = "Root-UI/Canvas-MainUI/BattleSettingPanel/Panel/Leave";

    /// <summary>Also while the line to the server breaks: before the lobby is there, in the choice of a hero, and while the match is loaded.</summary>
    [Theory]
    [InlineData(false, false), InlineData(true, false), InlineData(false, true)]
    public void TwoClicksLeadFromTheLobbyIntoAMatch(bool byKeys, bool isCutOff)
    {
        using var client = new ClientRun();
        client.Enter();
        if (isCutOff)
        {
            client.Until(static () => MainLoop.Instance?.ctrl.CurrProcType == E_ProcType.PROC_GAME, "the way into the lobby");
            NetManager.TcpClose();
        }
        foreach (string key in new[] { ClientRun.Home + "Modes/Play", Ready })
        {
            client.Until(key);
            if (isCutOff && key == Ready)
            {
                SocketPlayer? before = DravNetworkManager.Instance.MainSocketPlayer;
                SceneObject choice = World.Find(key)!;
                NetManager.TcpClose();
                client.Until(() => DravNetworkManager.Instance.MainSocketPlayer != before, "the new line");
                Assert.Same(choice, World.Find(key));
            }
            client.Run.Frames(15);
            if (byKeys) client.Run.Hit(Key.Enter);
            else client.Run.Tap(key);
        }
        if (isCutOff)
        {
            client.Until(static () => SceneLoader.hasRecvStartLoading, "the loading");
            NetManager.TcpClose();
        }
        client.Until(() => BattleEngine.Current?.State == BattleEngine.EState.Running, "the match");
    }

    [Fact]
    public void ANewPlayerBeginsWithTheFirstLessonAndCanLeaveItForGood()
    {
        using var client = new ClientRun(isNew: true);
        client.Enter();
        client.Until(Name + "Main");
        client.Run.Frames(2);
        // Finding a name takes its time, and the line may break meanwhile.
        NetManager.TcpClose();
        client.Run.Tap(Name + "Main");
        client.Until(static () => BattleEngine.Current is { State: BattleEngine.EState.Running, MapScript: TeachingModeNewAccount }
            && !DravUIManager.Instance.IsLoading, "the lesson");
        client.Run.Hit(Key.Back);
        client.Until(Leave);
        client.Run.Frames(30);
        client.Run.Tap(Leave);
        client.Until(ClientRun.Home + "Modes/Play");
        client.Until(static () => DravNetworkManager.Instance.IsNoviceTeachingFinish, "the server");
        // From there the guide leads into the first match: nothing else can be pressed.
        Assert.Throws<InvalidOperationException>(() => client.Run.Tap(ClientRun.Home + "Keys/Heroes"));
        client.Run.Tap(ClientRun.Home + "Modes/Play");
        Assert.True(DravNetworkManager.Instance.IsMaskGuideTeachingFinish);
    }

    [Fact]
    public void EscapeClosesWhatLiesOverTheLobbyBeforeItAsksWhetherToQuit()
    {
        using var client = new ClientRun();
        client.Enter();
        client.Until(ClientRun.Home + "Modes");
        DravUIManager.Instance.OpenPanel("HeroOverview");
        DravUIManager.Instance.OpenPanel("Setting");
        string[] names = ["IntroUIPanel", "HeroOverviewPanel", "SettingPanel", "QuitGamePanel"];
        foreach (string open in new[] { "HeroOverviewPanel", "IntroUIPanel", "IntroUIPanel, QuitGamePanel", "IntroUIPanel" })
        {
            client.Run.Hit(Key.Back);
            client.Run.Frames(5);
            Assert.Equal(open, string.Join(", ", names.Where(DravUIManager.Instance.IExistPanel)));
        }
    }

    [Fact]
    public void WhoHasLeftCanEnterAgain()
    {
        using var client = new ClientRun();
        client.Enter();
        // The list knows where the player has a role.
        Assert.Equal(0, ServerListModule.Instance.GetSelectServerInfo().last_timestamp);
        client.Until(ClientRun.Home + "Modes");
        MessageManager.DispatchMessage(MessageLocal.SwitchAccount);
        client.Until(() => !DravUIManager.Instance.IExistPanel("IntroUIPanel"), "the end of the lobby");
        client.Enter();
        client.Until(ClientRun.Home + "Modes");
    }

    [Fact]
    public void AMatchWithoutTheServerGoesOnWhenTheLineToItBreaks()
    {
        using var client = new ClientRun();
        client.Enter();
        client.Until(ClientRun.Home + "Modes");
        ProcessDebugLevel.Play(1, 1);
        client.Until(static () => BattleEngine.Current?.State == BattleEngine.EState.Running, "the match");
        SocketPlayer before = DravNetworkManager.Instance.MainSocketPlayer!;
        NetManager.TcpClose();
        client.Until(() => DravNetworkManager.Instance.MainSocketPlayer != before, "the new line");
        client.Run.Frames(10);
        Assert.Equal(BattleEngine.EState.Running, BattleEngine.Current?.State);
    }

    [Fact]
    public void WithoutMenusAMatchCanBePlayed()
    {
        using var client = new ClientRun(static content => File.WriteAllText(Path.Combine(content, "lua/Panels/IntroUI.lua"), "local panel = = 1"));
        client.Run.Expect("Panels/IntroUI.lua:1: unexpected symbol near '='");
        client.Enter();
        client.Until(Trouble + "Question");
        Assert.Contains("Panels/IntroUI.lua:1:", client.Run.Picture.ToText());
        client.Run.Tap(Trouble + "Question/Panel/Main");
        client.Until(() => BattleEngine.Current?.State == BattleEngine.EState.Running, "the match");
    }

    [Fact]
    public void APanelThatFailsIsToldAndLeavesThePlayerWhereHeIs()
    {
        using var client = new ClientRun(static content =>
            File.AppendAllText(Path.Combine(content, "lua/Panels/HeroOverview.lua"), "\nfunction panel.OnFirstCreate() nothing.x = 1 end"));
        client.Run.Expect("attempt to index global 'nothing'");
        client.Enter();
        client.Until(ClientRun.Home + "Keys/Heroes");
        client.Run.Frames(5);
        client.Run.Tap(ClientRun.Home + "Keys/Heroes");
        client.Until(Trouble + "Notice");
        client.Until(() => World.Find(Trouble + "Notice") is null, "the end of the notice");
        Assert.True(World.Find(ClientRun.Home + "Modes")!.ActiveInScene);
    }
}
