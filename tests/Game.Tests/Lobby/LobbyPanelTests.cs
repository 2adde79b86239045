using System;
using System.IO;
using System.Linq;
using DravGame;
using DravNet;
using Engine.Basics;
using Engine.Content;
using Engine.Scenes;
using Engine.Ui;
using Game.Tests.Net;
using Pellmar;
using Xunit;

namespace Game.Tests.Lobby;

public sealed class LobbyPanelTests : LobbyRun
{
    [Fact]
    public void InvitationsAreShownOneAfterAnotherAndAnsweredBeforeThePlayerJoins()
    {
        var sent = new GameServer();
        NetManager.Instance.tcp = sent;
        SceneObject panel = SceneObject.Copy(Store.Load<SceneObject>("Prefabs/UI/FriendInvitePanel")!);
        foreach (string name in new[] { "Ada", "Bert" })
            FriendModule.Instance.HandleMessage(Said(OpCode.REP_RECEIVE_FRIEND_JOIN_TEAM_TOC,
                new receive_friend_join_team_toc { friend = new pb_friend { id = name.Length, name = name, nickname = "" }, teamkey = "key of " + name }));
        Assert.Equal("Ada", ShownAfter(0.2f));
        Assert.Equal("Ada", ShownAfter(9.5f));
        Assert.Null(ShownAfter(0.6f));
        Assert.Equal("Bert", ShownAfter(1));
        panel.Placement.Find("Canvas/Invite/Join")!.Object.Get<Button>()!.OnClick.Call();
        Assert.Equal([OpCode.REQ_REPLY_FRIEND_INVITE_JOIN_TEAM_TOS, OpCode.REQ_JOIN_TEAM_TOS], sent.Asked.ConvertAll(static wish => wish.Code));
        Assert.Null(ShownAfter(2));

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
        run.Expect("is no record of a match");
        Directory.CreateDirectory(run.Facts.SavedFolder + "/Records");
        File.WriteAllBytes(run.Facts.SavedFolder + "/Records/5_1_Record_1231044611_Ada_7_..dump", new byte[20]);
        TemplateHelper.InstantiateAndReset(GameConst.UIRecordList, null);
        run.Frames(2);
        run.Tap(List + "Foot/Button_Play");
        Assert.Contains(Calls, static call => call.StartsWith("PopupCtrl.Refresh") && call.Contains("damaged"));
        run.Tap(List + "Close");
        run.Frames();
        Assert.Null(World.Find("Canvas-Record-List"));
    }

    [Fact]
    public void TheRecordingClickedLastIsPlayedWhileAllChosenOnesAreDeleted()
    {
        const string List = "Canvas-Record-List/Canvas/Main/";
        string folder = Directory.CreateDirectory(run.Facts.SavedFolder + "/Records").FullName;
        for (int day = 1; day <= 3; day++)
        {
            string file = $"{folder}/{day}_1_Record_1231044{day}00_Ada_7_..dump";
            File.WriteAllBytes(file, new byte[20]);
            File.SetLastWriteTime(file, new DateTime(2026, 1, day));
        }
        TemplateHelper.InstantiateAndReset(GameConst.UIRecordList, null);
        run.Frames(2);
        var rows = World.Find(List + "Records/View/Rows")!.Placement.Children;
        Assert.Equal("12-31 04:43", Next());
        foreach (int row in new[] { 1, 0, 1, 2 }) rows[row].Object.Get<Toggle>()!.OnPointerClick(new PointerEvent());
        Assert.Equal("12-31 04:41", Next());
        run.Tap(List + "Foot/Button_Delete");
        run.Frames();
        Assert.Equal("12-31 04:42", Next());
        Assert.Single(Directory.GetFiles(folder));

        string Next() => rows.Single(static row => row.Find("Next")!.Object.ActiveInScene).Find("Group_Date/Text_Date")!.Object.Get<Text>()!.Content;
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
