using System;
using System.Collections.Generic;
using Engine.Ui;
using Kessbar;
using Pellmar;

namespace DravGame;

/// <summary>The seats of a room, as the kind of its map needs them. Each stands below an anchor of the template.</summary>
public abstract class UIRoomMatchSubPanel : SceneComponent
{
    const string Template = AppConst.UIPerfabName + "RoomSeat";

    [NotSaved] public List<UIRoomSeat> SeatList = [];

    bool isBuilt;

    /// <summary>The anchors of each team.</summary>
    protected abstract IReadOnlyList<SceneObject[]> Teams { get; }

    public override void OnEnabled()
    {
        MessageManager.RegistMessage(MessageLocal.RoomPlayerInfoRefresh, Refresh);
        if (isBuilt) return;
        isBuilt = true;
        Build();
        RefreshSeats();
    }

    public override void OnDisabled() => MessageManager.UnRegistMessage(MessageLocal.RoomPlayerInfoRefresh, Refresh);

    /// <summary>Called before the seats are filled.</summary>
    protected virtual void Arrange(TableMap map) { }

    /// <summary>Seats in each team. Where everybody fights alone they all sit together.</summary>
    int PlacesOn(TableMap map) => Teams.Count == 1 ? map.MaxPlayerPerCamp * map.CampCount : map.MaxPlayerPerCamp;

    void Refresh(Message message) => RefreshSeats();

    void Build()
    {
        SeatList.Clear();
        if (TemplateHelper.RMResourcesLoad<SceneObject>(Template) is not { } template) return;
        for (int team = 0; team < Teams.Count; team++)
            for (int place = 0; place < Teams[team].Length; place++)
            {
                SceneObject seat = SceneObject.Copy(template, Teams[team][place].Placement);
                seat.Placement.LocalPosition = Vec3.Zero;
                seat.Placement.LocalScale = Vec3.One;
                if (seat.Get<UIRoomSeat>() is not { } listed) continue;
                listed.SetSeatInfo(team + 1, place + 1);
                SeatList.Add(listed);
            }
    }

    void RefreshSeats()
    {
        List<DravRoomPlayer>? players = DravNetworkManager.Instance.RoomInfomation?.RoomMemInfoList;
        TableMap? map = TableMapScriptable.Get()?.GetData(DravNetworkManager.Instance.LevelID);
        if (map is not null) Arrange(map);
        foreach (UIRoomSeat seat in SeatList)
        {
            seat.Object.Active = map is null || seat.Index <= PlacesOn(map);
            seat.Show(players?.Find(player => player.Camp == seat.Camp && player.CampSlot == seat.Index));
        }
    }
}

/// <summary>Two teams.</summary>
public sealed class UIRoomMatchTeamPanel : UIRoomMatchSubPanel
{
    public SceneObject[] TeamOneSeats = [], TeamTwoSeats = [];
    protected override IReadOnlyList<SceneObject[]> Teams => [TeamOneSeats, TeamTwoSeats];
}

/// <summary>Three teams.</summary>
public sealed class UIRoomMatchOBPanel : UIRoomMatchSubPanel
{
    public SceneObject[] TeamOneSeats = [], TeamTwoSeats = [], TeamThreeSeats = [];
    protected override IReadOnlyList<SceneObject[]> Teams => [TeamOneSeats, TeamTwoSeats, TeamThreeSeats];
}

/// <summary>All against all in the growth mode.</summary>
public sealed class UIRoomMatchIOPanel : UIRoomMatchSubPanel
{
    public SceneObject[] IOSeats = [];
    protected override IReadOnlyList<SceneObject[]> Teams => [IOSeats];
}

/// <summary>All against all in the survival mode. On a map for teams, neighbours form a team, and each team has a column.</summary>
public sealed class UIRoomMatchSurvivalPanel : UIRoomMatchSubPanel
{
    public SceneObject[] SurvivalSeats = [];

    /// <summary>Above the seats: one of them is shown.</summary>
    public SceneObject TeamHeads = null!, HeadOfAll = null!;

    /// <summary>Of the seats as the template has them: row by row.</summary>
    Vec2[] places = [];

    protected override IReadOnlyList<SceneObject[]> Teams => [SurvivalSeats];

    protected override void Arrange(TableMap map)
    {
        if (places.Length == 0) places = Array.ConvertAll(SurvivalSeats, static seat => RectOf(seat).AnchoredPosition);
        int size = map.MaxPlayerPerCamp, columns = places.Length / size;
        TeamHeads.Active = size > 1;
        HeadOfAll.Active = size == 1;
        for (int i = 0; i < places.Length; i++) RectOf(SurvivalSeats[i]).AnchoredPosition = places[size > 1 ? i % size * columns + i / size : i];
    }

    static RectPlacement RectOf(SceneObject seat) => (RectPlacement)seat.Placement;
}
