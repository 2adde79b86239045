using System.Linq;
using DravGame;
using DravNet;
using Engine.Basics;
using Engine.Scenes;
using Engine.Ui;
using Game.Tests.Shell;
using Kessbar;
using Wendar;
using Xunit;

namespace Game.Tests.Lobby;

public sealed class RoomMatchPanelTests
{
    const string Panel = "GuiCamera/RoomMatchPanel/Canvas/";

    [Fact]
    public void AddBringsAnOpponentWhereNeighboursFormATeam()
    {
        using var client = new ClientRun();
        client.Enter();
        client.Until(ClientRun.Home + "Modes/Keys/Room");
        Util.CallMethod("ProtoConst", "SendCreateRoom", [1]);
        client.Until(Panel + "Seats/Teams");
        NetManager.Instance.sendChangeMapId(8);
        client.Until(Panel + "Seats/Last/Everybody/Heads");
        client.Until(static () => DravNetworkManager.Instance.MainSocketPlayer!.slot > 0, "the player's seat");
        client.Run.Frames(15);
        Assert.Equal(["Team: 1", "Team: 2", "Team: 3", "Team: 4"], World.Find(Panel + "Computers/Team")!.Get<DropDown>()!.Options);
        // The three seats of each team stand below each other.
        Vec2[] seats = [.. World.All<UIRoomMatchSurvivalPanel>().Single().SurvivalSeats.Select(static seat => ((RectPlacement)seat.Placement).AnchoredPosition)];
        Assert.Equal(12, seats.Distinct().Count());
        Assert.All(seats.Chunk(3), static team => Assert.Single(team.Select(static seat => seat.X).Distinct()));
        client.Run.Sounds.Clear();
        // The fourth computer hero finds the opponents' team full.
        for (int players = 2; players <= 5; players++)
        {
            client.Run.Tap(Panel + "Computers/Add");
            client.Until(() => DravNetworkManager.Instance.RoomInfomation!.RoomMemInfoList.Count == players, "the computer hero");
        }
        Assert.Equal(4, client.Run.Sounds.Count(static sound => sound is { Path: SoundAdaptor.ClickSoundPath, Action: "start" }));
        client.Run.Tap(Panel + "Start/Begin");
        client.Until("GuiCamera/SelectHeroPanel/Canvas/Strip/Ready");
    }

    /// <summary>Half a screen, a monitor of 32:9, one of 5:3, and the designed shape.</summary>
    [Fact]
    public void TheSeatsStandBetweenTheOtherPanelsInWindowsOfEveryShape()
    {
        using var client = new ClientRun();
        client.Enter();
        client.Until(ClientRun.Home + "Modes/Keys/Room");
        Util.CallMethod("ProtoConst", "SendCreateRoom", [1]);
        client.Until(Panel + "Seats/Teams");
        foreach (var (width, height) in new[] { (960, 1080), (3840, 1080), (1280, 768), (1334, 750) })
        {
            client.Run.ResizeWindow(width, height);
            client.Run.Frames(2);
            Vec3 low = Corner("Seats/Teams", 0), high = Corner("Seats/Teams", 2);
            Assert.InRange(low.X, Corner("Map", 2).X, high.X);
            Assert.InRange(high.X, low.X, Corner("Computers", 0).X);
            Assert.InRange(low.Y, 0, high.Y);
        }

        static Vec3 Corner(string part, int number) => ((RectPlacement)World.Find(Panel + part)!.Placement).WorldCorner(number);
    }

    [Fact]
    public void TheChoiceOfPairsOutlivesThePanelButNotTheMap()
    {
        using var client = new ClientRun();
        client.Enter();
        client.Until(ClientRun.Home + "Modes/Keys/Room");
        Util.CallMethod("ProtoConst", "SendCreateRoom", [3]);
        client.Until(Panel + "Seats");
        ShowMap(3);
        Pairs.Value = 1;
        World.Find("GuiCamera/RoomMatchPanel")!.Destroy();
        client.Run.Frames(2);
        // Whoever has watched the match of a room returns to the room.
        LiveModule.Instance.Startup();
        client.Until(Panel + "Seats/All");
        Assert.Equal(1, Pairs.Value);
        ShowMap(7);
        Assert.Equal(0, Pairs.Value);

        void ShowMap(int map)
        {
            NetManager.Instance.sendChangeMapId(map);
            client.Until(() => DravNetworkManager.Instance.LevelID == map, "the map");
        }
    }

    /// <summary>
    /// The map chosen last on this machine may be that of another room: of a player who leads the room since another one has left, or of somebody who has played
    /// here before the leader logged in again. The server then sends the room unasked.
    /// </summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void TheRoomKeepsItsMapWhenItsLeaderReturns(bool afterLogin)
    {
        const int Pinwheel = 4;
        using var client = new ClientRun();
        client.Enter();
        client.Until(ClientRun.Home + "Modes/Keys/Room");
        Util.CallMethod("ProtoConst", "SendCreateRoom", [1]);
        client.Until(Panel + "Seats");
        NetManager.Instance.sendChangeMapId(Pinwheel);
        client.Until(static () => DravNetworkManager.Instance.LevelID == Pinwheel, "the map");
        World.Find("GuiCamera/RoomMatchPanel")!.Destroy();
        client.Run.Frames(2);
        if (afterLogin) Util.CallMethod("ProtoConst", "SendJoinTeam", [DravNetworkManager.Instance.RoomInfomation!.RoomKey]);
        else UIRoomMatchPanel.OpenAgain();
        client.Until(Panel + "Seats");
        int frames = 0;
        client.Until(() => ++frames > 60, "messages about the room");
        Assert.Equal(Pinwheel, DravNetworkManager.Instance.LevelID);

        // Guests who return from a match learn the new map only from the answer of the server, which comes when the panel is open.
        Assert.Null(World.Find(Panel + "Seats/All"));
        DravNetworkManager.Instance.LevelID = 3;
        MessageManager.DispatchMessage(MessageLocal.RoomInfoRefresh);
        Assert.NotNull(World.Find(Panel + "Seats/All"));
    }

    /// <summary>The answer to a player's last click in the room, or the leader's new map, may arrive together with the question for a hero.</summary>
    [Fact]
    public void TheRoomChangesNothingOnceItsPlayersChooseHeroes()
    {
        using var client = new ClientRun();
        client.Enter();
        client.Until(ClientRun.Home + "Modes/Keys/Room");
        Util.CallMethod("ProtoConst", "SendCreateRoom", [1]);
        client.Until(Panel + "Seats/Teams");
        client.Run.Frames(30);
        var choice = new start_choose_character_toc { map_id = 1, surplus_time = 20, players = { new pb_choose_character_player { player_id = 1, camp = 2 } } };
        LocalPlayer player = client.Lobby.Find(1)!;
        player.Send(OpCode.REP_START_CHOOSE_CHARACTER_TOC, choice);
        player.Send(OpCode.REP_BECOME_AUDIENCE_TOC, new become_audience_toc { player_id = 1 });
        player.Send(OpCode.REP_NOTIFY_CHANGE_ROOM_MAP_TOC, new notify_change_room_map_toc { map_id = 4 });
        client.Until("GuiCamera/SelectHeroPanel/Canvas/Strip/Ready");
        Assert.Equal((2, 1), (DravNetworkManager.Instance.MainSocketPlayer!.faction, DravNetworkManager.Instance.LevelID));
    }

    [Fact]
    public void TheFirstClickAfterLeavingTheRoomCounts()
    {
        using var client = new ClientRun();
        client.Enter();
        client.Until(ClientRun.Home + "Keys/Heroes");
        Util.CallMethod("ProtoConst", "SendCreateRoom", [1]);
        client.Until(Panel + "Seats");
        client.Run.Tap(Panel + "Head/Back");
        client.Until(ClientRun.Home + "Keys/Heroes");
        client.Run.Tap(ClientRun.Home + "Keys/Heroes");
        client.Until("GuiCamera/HeroOverviewPanel");
    }

    static OptionSwitch Pairs => World.Find(Panel + "Computers/Mode/Switch")!.Get<OptionSwitch>()!;
}
