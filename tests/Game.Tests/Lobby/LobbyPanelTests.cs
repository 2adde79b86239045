using System;
using System.IO;
using System.Linq;
using DravGame;
using DravGame.Framework;
using DravNet;
using Engine.Basics;
using Engine.Content;
using Engine.Platform;
using Engine.Scenes;
using Engine.Ui;
using Game.Tests.Net;
using Pellmar;
using Xunit;

namespace Game.Tests.Lobby;

public sealed class LobbyPanelTests : LobbyRun
{
    [Fact]
    public void PlayAgainPressedTwiceSearchesForOneMatch()
    {
        var server = new GameServer();
        DravNetworkManager network = DravNetworkManager.Instance;
        NetManager.Instance.tcp = server;
        network.InitBattleInfo();
        var table = new SceneObject("Table").Add<UIFinishPanel>();
        for (int i = 0; i < 2; i++) table.PlayAgain();
        SettlementSystem.Instance.OnLeaveBattle(new leave_battle_toc { again = true });
        network.MainSocketPlayer!.MatchStatus = ENMATCHStatus.SINGLEMATCH;
        table.PlayAgain();
        network.MainSocketPlayer.MatchStatus = ENMATCHStatus.NONEMATCH;
        // The search has found the player's next match.
        network.InitBattleInfo();
        table.PlayAgain();
        Assert.Equal((1, 1), (server.Asked.Count, Calls.Count(static call => call.Contains("SendStartIOMatch"))));
    }

    [Fact]
    public void InvitationsAreShownOneAfterAnotherAndAnsweredBeforeThePlayerJoins()
    {
        var sent = new GameServer();
        NetManager.Instance.tcp = sent;
        SceneObject panel = SceneObject.Copy(Store.Load<SceneObject>("Prefabs/UI/FriendInvitePanel")!);
        foreach (string name in new[] { "Ada", "Bert" }) Invite(name);
        Assert.Equal("Ada", ShownAfter(0.2f));
        Assert.Equal("Ada", ShownAfter(9.5f));
        Assert.Null(ShownAfter(0.6f));
        Assert.Equal("Bert", ShownAfter(1));
        panel.Placement.Find("Canvas/Invite/Join")!.Object.Get<Button>()!.OnClick.Call();
        Assert.Equal([OpCode.REQ_REPLY_FRIEND_INVITE_JOIN_TEAM_TOS, OpCode.REQ_JOIN_TEAM_TOS], sent.Asked.ConvertAll(static wish => wish.Code));
        Assert.Null(ShownAfter(2));

        // An invitation waits until the player is back in the lobby.
        panel.Destroy();
        Invite("Ada");
        run.Frames(200, 0.1f);
        panel = SceneObject.Copy(Store.Load<SceneObject>("Prefabs/UI/FriendInvitePanel")!);
        Assert.Equal("Ada", ShownAfter(0.2f));

        static void Invite(string name) => FriendModule.Instance.HandleMessage(Said(OpCode.REP_RECEIVE_FRIEND_JOIN_TEAM_TOC,
            new receive_friend_join_team_toc { friend = new pb_friend { id = name.Length, name = name, nickname = "" }, teamkey = "key of " + name }));

        string? ShownAfter(float seconds)
        {
            run.Frames((int)Math.Round(seconds * 10), 0.1f);
            return panel.Placement.Find("Canvas/Invite")!.Object.ActiveInScene
                ? panel.Placement.Find("Canvas/Invite/heroName")!.Object.Get<Text>()!.Content : null;
        }
    }

    [Fact]
    public void ADamagedRecordingSaysSoAndItsListLeavesNothingBehind()
    {
        const string List = "Canvas-Record-List/Canvas/Main/";
        var server = new GameServer();
        NetManager.Instance.tcp = server;
        run.Expect("is not a valid recording");
        Directory.CreateDirectory(run.Facts.SavedFolder + "/Records");
        File.WriteAllBytes(run.Facts.SavedFolder + "/Records/5_1_Record_1231044611_Ada_7_..dump", new byte[20]);
        TemplateHelper.InstantiateAndReset(GameConst.UIRecordList, null);
        run.Frames(2);
        Placement row = World.Find(List + "Records/View/Rows")!.Placement.Children[0];
        Assert.Equal("Cannot be played", row.Find("Text_Map")!.Object.Get<Text>()!.Content);
        row.Object.Get<Toggle>()!.OnPointerClick(new PointerEvent());
        run.Tap(List + "Foot/Button_Play");
        Assert.Empty(Calls);
        Lockstep.Instance.OnOfflineRequestPromoted();
        Assert.Contains(Calls, static call => call.StartsWith("PopupCtrl.Refresh") && call.Contains("damaged"));
        Assert.Equal([Lockstep.OfflineBattleAsked, Lockstep.OfflineBattleEnded],
            server.Wishes<client_event_tos>(OpCode.REQ_CLIENT_EVENT_TOS).Select(static news => news.event_id));
        run.Tap(List + "Close");
        run.Frames();
        Assert.Null(World.Find("Canvas-Record-List"));
    }

    [Fact]
    public void TheListOfRecordingsTellsWhichAreOfAnotherBuild()
    {
        const string List = "Canvas-Record-List/Canvas/Main/";
        byte[] start = ProtoUtil.SerializeProto(new start_battle_toc { @params = new pb_battle_params { map_id = 1 }, battle_info = new pb_battle { ip = "" } });
        string folder = Directory.CreateDirectory(run.Facts.SavedFolder + "/Records").FullName;
        foreach (string build in new[] { AssetsMgtConst.BuildNum, "1" })
            File.WriteAllBytes($"{folder}/5_{build}_Record_1231044611_Ada_7_..dump", [0, 0, 0, 9, 0, 0, 0, (byte)start.Length, .. start]);
        TemplateHelper.InstantiateAndReset(GameConst.UIRecordList, null);
        run.Frames(2);
        foreach (Placement row in World.Find(List + "Records/View/Rows")!.Placement.Children.ToArray())
        {
            var toggle = row.Object.Get<Toggle>()!;
            toggle.OnPointerClick(new PointerEvent());
            bool isOther = row.Find("Group_Build/Text_Build")!.Object.Get<Text>()!.Content == "1";
            Assert.Equal(isOther, World.Find(List + "Foot")!.Placement.Find("Other build")!.Object.Active);
            toggle.OnPointerClick(new PointerEvent());
        }
    }

    /// <summary>All windows keep the results of their recordings in one file.</summary>
    [Fact]
    public void TheListOfRecordingsKnowsTheResultsOfOtherWindows()
    {
        const string Name = "7_Record_1231044100_Ada_9_..dump";
        File.WriteAllText(Directory.CreateDirectory(run.Facts.SavedFolder) + "/preferences.json", $"{{ \"{Name}\": 1 }}");
        Assert.False(Preferences.Has(Name));
        TemplateHelper.InstantiateAndReset(GameConst.UIRecordList, null);
        Assert.True(Preferences.Has(Name));
    }

    [Fact]
    public void ChosenRecordingsAreDeletedWithWhatIsKeptOfThem()
    {
        const string List = "Canvas-Record-List/Canvas/Main/";
        string folder = Directory.CreateDirectory(run.Facts.SavedFolder + "/Records").FullName;
        string[] names = ["12_1008_Record_1225163045_ann_42_.dump", "7_Record_1231044100_Ada_9_..dump", "3_1_Record_1231044200_A_da_9_..dump"];
        for (int i = 0; i < names.Length; i++)
        {
            File.WriteAllBytes($"{folder}/{names[i]}", new byte[20]);
            File.SetLastWriteTime($"{folder}/{names[i]}", new DateTime(2026, 1, 9 - i));
            Preferences.SetInt(names[i], 1);
        }
        File.WriteAllBytes($"{folder}/12_1008_Log_1225163045_ann_42_.dump", []);
        TemplateHelper.InstantiateAndReset(GameConst.UIRecordList, null);
        run.Frames(2);
        var rows = World.Find(List + "Records/View/Rows")!.Placement.Children;
        Assert.Equal(["12 1008 12/25/16:30 ann 42", "7 0 12/31/04:41 Ada 9", "3 1 12/31/04:42 A_da 9"], rows.Select(static row =>
            string.Join(' ', new[] { "Battle_ID", "Build", "Date", "Name", "ID" }.Select(part => row.Find($"Group_{part}/Text_{part}")!.Object.Get<Text>()!.Content))));
        var keys = new[] { "Play", "Delete" }.Select(static key => World.Find($"{List}Foot/Button_{key}")!.Get<Button>()!);
        Assert.All(keys, static key => Assert.True(key.IsLocked));
        foreach (int row in new[] { 0, 2 }) rows[row].Object.Get<Toggle>()!.OnPointerClick(new PointerEvent());
        run.Tap(List + "Foot/Button_Delete");
        Assert.Equal([$"{folder}/{names[1]}"], Directory.GetFiles(folder));
        Assert.Equal([false, true, false], names.Select(Preferences.Has));
        Assert.All(keys, static key => Assert.True(key.IsLocked));
    }

    [Theory]
    [InlineData(10, 0, "32:00:00")]
    [InlineData(23, 30, "18:30:00")]
    public void TheEveningOfTheNextDayIsCountedDownTo(int hour, int minute, string left)
    {
        var text = new SceneObject("Time", new RectPlacement()).Add<Text>();
        text.Object.Active = false;
        var panel = text.Object.Add<UITeamMatchPanel>();
        (panel.Text_CountTime, panel.Now) = (text, () => new DateTime(2026, 1, 1, hour, minute, 0));
        text.Object.Active = true;
        Assert.Equal(left, text.Content);
    }

    [Fact]
    public void TheCursorLiesOnTheChosenEntryAndLooksLikeIt()
    {
        SceneObject entry = Labelled("Entry", "Ranger"), cursor = Labelled("Cursor", "");
        cursor.Placement.LocalScale = new Vec3(2, 2, 2);
        var marks = cursor.Add<UISelectHeroCursor>();
        marks.SetSelectGameObj(entry);
        Assert.Equal((entry.Placement, new Vec3(2, 2, 2), "Ranger"), (cursor.Placement.Parent, cursor.Placement.LocalScale, cursor.Below<Text>()!.Content));

        static SceneObject Labelled(string name, string text)
        {
            var thing = new SceneObject(name, new RectPlacement());
            thing.Add<Image>();
            var label = new SceneObject("Text", new RectPlacement());
            label.Placement.SetParent(thing.Placement);
            label.Add<Text>().Content = text;
            return thing;
        }
    }
}
