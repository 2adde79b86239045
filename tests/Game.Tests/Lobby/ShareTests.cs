using System.IO;
using System.Linq;
using DravGame;
using Engine.Content;
using Engine.Scenes;
using Engine.Ui;
using Xunit;

namespace Game.Tests.Lobby;

public sealed class ShareTests : LobbyRun
{
    [Fact]
    public void ATeamOfThreeStandsOnItsCard()
    {
        SceneObject.Copy(Store.Load<SceneObject>("Prefabs/UI/ShareCards")!);
        SharePanelManager cards = SharePanelManager.instance!;
        DravNetworkManager.Instance.InitBattleInfo();
        foreach (var (id, camp, kills) in new[] { (30, 1, 4), (20, 1, 1), (10, 1, 2), (40, 2, 5) })
            DravNetworkManager.Instance.OnBattlePlayerAdd(new DravBattlePlayer(id, "P" + id, id == 10 ? 99 : 1, 0, 0, 0)
            { PlayerIndex = id, Camp = camp, KillCount = kills, IsSelf = id == 30 });
        DravNetworkManager.Instance.BattleInfomation!.CharacterMainCharIndex = 30;

        cards.SwitchToPanel(SharePanelType.TeamWork);
        cards.SetTeamWork();
        Assert.Equal(("7", "5", true), (Text("Cards/TeamWork/KillNumber"), Text("Cards/TeamWork/DeadNumber"), Find("Cards/TeamWork/Detail").Active));
        cards.SetThreeBattle();
        Assert.Equal(["P10", "P30", "P20"], Enumerable.Range(0, 3).Select(row => Text($"Cards/Players/PlayerInfo_{row}/ID")));
        // The card's first row of players showed the icon of player P30 before. Player P10, who has the row now, has no icon.
        Assert.Equal([false, true], Enumerable.Range(0, 2).Select(row => Find($"Cards/Players/PlayerInfo_{row}/Icon").Get<Image>()!.Draws));
        Assert.False(Find("Cards/Players/PlayerInfo_3").Active);
        Assert.False(Find("Cards/TeamWork/KillNumber").Active);
        cards.CloseAllPanels(true);
        Assert.False(Find("Common").Active || Find("Cards/TeamWork").Active || Find("Cards/Players").Active);

        SceneObject Find(string path) => cards.Placement.Find(path)!.Object;
        string Text(string path) => Find(path).Get<Text>()!.Content;
    }

    [Fact]
    public void ScreenshotsToShareAreSavedWithThePlayersFiles()
    {
        ShareSystem.Instance.OnSaveScreenShoot();
        ShareSystem.Instance.ScreenShot();
        Assert.All(["Share.png", "ScreenShot/ScreenShotImage.png"], file => Assert.True(File.Exists(Path.Combine(run.Facts.SavedFolder, file)), file));
    }
}
