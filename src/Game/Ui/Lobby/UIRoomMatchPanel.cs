using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using DravGame.Framework;
using DravNet;
using Engine.Platform;
using Engine.Ui;
using Kessbar;
using Wendar;

namespace DravGame;

/// <summary>
/// A room for a match among players who know its code. Its leader chooses the map, adds computer players and starts the match. All players take a seat or
/// watch.
/// </summary>
public sealed partial class UIRoomMatchPanel : SceneComponent
{
    const string MapPreference = "LevelIndex", OfRoom = "的房间", CloseRoom = "关闭房间", LeaveRoom = "退出房间";
    const int NoSeats = -1, Watching = 10325, OnlyTheLeader = 315, NobodySeated = 321;

    /// <summary>
    /// For each type of map (a value of <see cref="LevelMode"/>): the index in <see cref="SubPanelObjs"/> of the panel that shows its seats, and the number of
    /// teams on that panel.
    /// </summary>
    static readonly Dictionary<int, (int Seats, int Teams)> mapTypeToIndex = new()
    {
        [(int)LevelMode.Team] = (0, 2),
        [(int)LevelMode.IO] = (1, 1),
        [(int)LevelMode.OverThrowBattle] = (2, 3),
        [(int)LevelMode.Rank] = (0, 2),
        [(int)LevelMode.Survival] = (3, 1),
    };

    public Canvas Canvas_Chind = null!;
    public Text Text_RoomName = null!;

    /// <summary>Labels of the room code, one for each character.</summary>
    public Text[] Text_RoomCode = [];

    public DropDown DropDown_Level = null!, DropDown_TeamSelect = null!;
    public SceneObject[] SubPanelObjs = [];
    public OptionSwitch IsTeamMode = null!;
    public Button AddAI = null!, DelAI = null!, Button_Close = null!, Button_BeginGame = null!, Button_Audience = null!;

    /// <summary>Elements that only the leader of the room sees.</summary>
    public SceneObject[] OfLeader = [];

    /// <summary>Elements that all players but the leader of the room see.</summary>
    public SceneObject[] OfOthers = [];

    public Text? AboutMap;
    public Image? MapPicture;

    /// <summary>Label with the names of all players in the room without a seat.</summary>
    public Text? Watchers;

    /// <summary>
    /// Key of the room, and ID of the map, for which the leader has chosen that players on neighbouring seats form teams of two. Static, because the panel is
    /// built anew after each match.
    /// </summary>
    static (string Key, int Map) pairedRoom;

    readonly List<int> mapIdList = [];

    /// <summary>The maps that rooms can have, in the order of the leader's list.</summary>
    static TableMap[] OpenMaps => [.. TableMapScriptable.Get()?.GetAllData().Values.Where(static map => map.isOpen) ?? []];

    static DravNetworkManager Network => DravNetworkManager.Instance;
    static DravRoomInfo? Room => Network.RoomInfomation;
    static bool IsSomebodySeated => Room?.RoomMemInfoList.Exists(static player => player is { Camp: not 0, CampSlot: > 0 }) == true;
    static bool IsLeader => Room is { } room && room.RoomLeaderId == Network.MainSocketPlayer?.playerID;

    static UIRoomMatchPanel() => StaticState.OnReset(static () => pairedRoom = default);

    /// <summary>True when the player leads the room, and has chosen for its present map that players on neighbouring seats form teams of two.</summary>
    internal static bool HasPairs => IsLeader && pairedRoom == (Room!.RoomKey, Network.LevelID);

    public override void OnCreated()
    {
        // Before the seats are made, whose keys click by themselves.
        SoundAdaptor.LetKeysClick(Object);
        Canvas_Chind.Camera = World.Find("GuiCamera")?.Get<Engine.Visuals.CameraView>();
        ShowTeams(TeamsOf(Network.LevelID));
        OnRefreshPanel();
        DropDown_Level.SetOptions([]);
        DoDataInitialize();
        Button_Audience.OnClick.Add(static () => NetManager.Instance.sendBecomeAudience());
        Button_Close.OnClick.Add(Leave);
        Button_BeginGame.OnClick.Add(Begin);
        Button_BeginGame.OnRefused.Add(static () => ShowError(NobodySeated));
        DropDown_Level.Object.Get<KeyButton>()?.OnRefused.Add(static () => ShowError(OnlyTheLeader));
        IsTeamMode.OnChanged.Add(ChoosePairs);
        AddAI.OnClick.Add(() => Send(OpCode.REQ_ADD_ROBOT_TOS, new add_robot_tos { camp = DropDown_TeamSelect.Value + 1 }));
        DelAI.OnClick.Add(() => Send(OpCode.REQ_DEL_ROBOT_TOS, new del_robot_tos { camp = DropDown_TeamSelect.Value + 1 }));
    }

    /// <summary>Opens the panel again after a match, and joins the room anew: players may have come, gone or changed seats meanwhile.</summary>
    public static void OpenAgain()
    {
        if (Room is not { } room) return;
        // Opens the lobby's main panel first, because that panel brings the camera that shows the scene behind all panels.
        Util.CallMethod("IntroUICtrl", "Awake", []);
        LuaHelper.GetPanelManager()?.CreateRoomMatchPanel();
        Util.CallMethod("ProtoConst", "SendJoinTeam", [room.RoomKey]);
    }

    /// <summary>
    /// Called before the panel is created, because that sets the room's map to the one that was chosen last on this machine. That may have been for another room,
    /// or by another player.
    /// </summary>
    internal static void KeepMap()
    {
        if (IsLeader) Preferences.SetInt(MapPreference, Math.Max(0, Array.FindIndex(OpenMaps, static map => map.ID == Room!.RoomMapId)));
    }

    /// <summary>Shows the room for a match. Called when the panel has just been opened.</summary>
    public void OnEnterRoom()
    {
        ShowSeats(Network.LevelID);
        OnRefreshPanel();
    }

    public override void OnEnabled()
    {
        foreach (Route route in Routes) route.Open();
        MessageManager.RegistMessage(MessageLocal.RoomInfoRefresh, OnRoomChange);
    }

    /// <summary>Removes all handlers of the room's messages, also those of scripts.</summary>
    public override void OnDisabled()
    {
        foreach (Route route in Routes) route.CloseForAll();
        MessageManager.UnRegistMessage(MessageLocal.RoomInfoRefresh, OnRoomChange);
    }

    public override void OnDestroyed()
    {
        if (LuaHelper.GetPanelManager() is { } panels && panels.IExistPanel("RoomMatch")) panels.CloseRoomPanel();
    }

    /// <summary>Handles the back key by leaving the room. A leader who presses it by accident does not close the room for the others.</summary>
    public void GoBack() => NetManager.Instance.sendLeaveRoom();

    void Leave()
    {
        if (IsLeader) NetManager.Instance.sendDismissRoom();
        else NetManager.Instance.sendLeaveRoom();
    }

    static void ShowError(int error) => Util.CallMethod("SmallPopupCtrl", "Show", [StringMgr.GetStrByID(eStringTypeEnum.Error, error)]);

    static void Send<T>(OpCode code, T wish) => NetManager.TcpSend(code, ProtoUtil.SerializeProto(wish));

    void Begin()
    {
        if (IsSomebodySeated) NetManager.Instance.sendStartTournament(IsTeamMode.Value == 1 ? 1 : 0, 0);
    }

    void ChoosePairs(int option)
    {
        pairedRoom = option == 1 && Room is { } room ? (room.RoomKey, Network.LevelID) : default;
        OnRefreshPanel();
    }

    /// <summary>Fills the list of the room's maps. For the leader it starts with the map that was played last.</summary>
    void DoDataInitialize()
    {
        TableMap[] maps = OpenMaps;
        mapIdList.Clear();
        mapIdList.AddRange(maps.Select(static map => map.ID));
        if (maps.Length == 0)
        {
            MDebug.LogError("No Fitness Map!!!");
            return;
        }
        int index = Preferences.GetInt(MapPreference);
        if (index < 0 || index >= maps.Length) Preferences.SetInt(MapPreference, index = 0);
        DropDown_Level.SetOptions([.. maps.Select(static map => StringMgr.GetStrByID(eStringTypeEnum.Map, map.Description))]);
        DropDown_Level.SetQuietly(IsLeader ? index : Math.Max(0, mapIdList.IndexOf(Network.LevelID)));
        DropDown_Level.OnChanged.Add(option => OnLevelSelect(option, mapIdList[option]));
        OnLevelSelect(index, mapIdList[index]);
    }

    static void OnLevelSelect(int option, int map)
    {
        if (!IsLeader) return;
        NetManager.Instance.sendChangeMapId(map);
        Preferences.SetInt(MapPreference, option);
    }

    void OnRefreshPanel()
    {
        if (Room is not { } room || Network.MainSocketPlayer is not { } me) return;
        for (int i = 0; i < Text_RoomCode.Length && room.RoomKey != ""; i++)
            Text_RoomCode[i].Content = i < room.RoomKey.Length ? room.RoomKey[i].ToString() : "";
        bool isLeader = IsLeader;
        Button_BeginGame.Object.Active = isLeader;
        if (Button_BeginGame is KeyButton begin) begin.IsLocked = !IsSomebodySeated;
        foreach (SceneObject part in OfLeader) part.Active = isLeader;
        foreach (SceneObject part in OfOthers) part.Active = !isLeader;
        DropDown_Level.IsLocked = !isLeader;
        if (DropDown_Level.Object.Get<KeyButton>() is { } key) key.IsLocked = !isLeader;
        if (Button_Audience is KeyButton watch) watch.IsChosen = Network.GetRoomPlayer(me.playerID) is { Camp: < 1 };
        if (Button_Close.Object.Below<Text>() is { } close) close.Content = StringMgr.GetWord(isLeader ? CloseRoom : LeaveRoom);
        if (Watchers.Live() is { } watchers) watchers.Content = WatchersOf(room);
        if (Network.GetRoomPlayer(room.RoomLeaderId) is { } leader) Text_RoomName.Content = leader.DravPlayerBase.PlayerName + StringMgr.GetWord(OfRoom);
        MessageManager.DispatchMessage(MessageLocal.RoomPlayerInfoRefresh);
    }

    static string WatchersOf(DravRoomInfo room)
    {
        string[] names = [.. room.RoomMemInfoList.Where(static player => player.Camp < 1).Select(static player => player.DravPlayerBase.PlayerName)];
        return names.Length == 0 ? ""
            : string.Format(CultureInfo.InvariantCulture, StringMgr.GetStrByID(eStringTypeEnum.UI, Watching), string.Join(", ", names));
    }

    /// <summary>Called when players have come or gone, and when the player has joined the room anew, whose map the leader may have changed meanwhile.</summary>
    void OnRoomChange(Message message)
    {
        if (DropDown_Level.Value != mapIdList.IndexOf(Network.LevelID)) ShowMap();
        OnRefreshPanel();
    }

    /// <summary>Number of neighbouring seats that form a team, on maps that show all seats in one group; 0 on maps without such teams.</summary>
    static int NeighboursOn(TableMap map) => mapTypeToIndex.TryGetValue(map.Type, out var kind) && kind.Teams == 1 && map.MaxPlayerPerCamp > 1
        ? map.MaxPlayerPerCamp : 0;

    static int TeamsOf(int map) => TableMapScriptable.Get()?.GetData(map) is not { } row ? 1
        : NeighboursOn(row) > 0 ? row.CampCount : mapTypeToIndex.TryGetValue(row.Type, out var kind) ? kind.Teams : 1;

    /// <summary>The team of a player in the room, from 1; 0 for a player who watches.</summary>
    static int TeamOf(DravRoomPlayer player) =>
        player.Camp > 0 && TableMapScriptable.Get()?.GetData(Network.LevelID) is { } map && NeighboursOn(map) is > 0 and var size
            ? (player.CampSlot - 1) / size + 1 : player.Camp;

    void ShowSeats(int map)
    {
        if (TableMapScriptable.Get()?.GetData(map) is not { } row) return;
        int seats = mapTypeToIndex.TryGetValue(row.Type, out var kind) ? kind.Seats : NoSeats;
        for (int i = 0; i < SubPanelObjs.Length; i++) SubPanelObjs[i].Active = i == seats;
        IsTeamMode.Placement.Parent!.Object.Active = IsLeader && kind.Teams == 1 && row.MaxPlayerPerCamp == 1;
        IsTeamMode.SetQuietly(HasPairs ? 1 : 0);
        if (AboutMap.Live() is { } about)
            about.Content = string.Join("\n", row.ModeTeachID.Select(static text => StringMgr.GetStrByID(eStringTypeEnum.Map, text)));
        if (MapPicture.Live() is { } picture) picture.Sprite = Util.GetSprite("Maps/" + row.LogicScene);
    }

    void ShowTeams(int teams)
    {
        DropDown_TeamSelect.SetOptions([.. Enumerable.Range(1, teams).Select(static team => "Team: " + team)]);
        DropDown_TeamSelect.SetQuietly(0);
        ChooseOpponents();
    }

    /// <summary>Selects another team than the player's own as the one that gets new computer players. The player can change the choice.</summary>
    void ChooseOpponents()
    {
        if (Network.MainSocketPlayer is { } me && Network.GetRoomPlayer(me.playerID) is { } player && TeamOf(player) == DropDown_TeamSelect.Value + 1)
            DropDown_TeamSelect.SetQuietly(TeamOf(player) % DropDown_TeamSelect.Options.Count);
    }
}
