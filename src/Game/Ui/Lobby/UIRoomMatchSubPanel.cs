using System;
using System.Collections.Generic;
using Engine.Ui;
using Kessbar;
using Pellmar;

namespace DravGame;

/// <summary>
/// Base class of the panels that show the seats of a room, one for each type of map. The panel's template has an element at the place of each seat.
/// </summary>
public abstract class UIRoomMatchSubPanel : SceneComponent
{
    const string Template = AppConst.UIPerfabName + "RoomSeat";

    /// <summary>Distance in units of the canvas by which the two seats of a pair move towards each other.</summary>
    const float Closeness = 3;

    [NotSaved] public List<UIRoomSeat> SeatList = [];

    bool isBuilt;

    /// <summary>For each team, the elements at which its seats in the room are placed.</summary>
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

    /// <summary>Arranges the seats of the room for a map. Called before they are filled.</summary>
    protected virtual void Arrange(TableMap map) { }

    /// <summary>Number of seats to show in each team of the room. If the panel has only one team, all players of the map sit in it.</summary>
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
            seat.Placement.LocalPosition = new Vec3(!UIRoomMatchPanel.HasPairs ? 0 : seat.Index % 2 == 1 ? Closeness : -Closeness, 0, 0);
            seat.Show(players?.Find(player => player.Camp == seat.Camp && player.CampSlot == seat.Index));
        }
    }
}

/// <summary>Seats of a room for two teams.</summary>
public sealed class UIRoomMatchTeamPanel : UIRoomMatchSubPanel
{
    public SceneObject[] TeamOneSeats = [], TeamTwoSeats = [];
    protected override IReadOnlyList<SceneObject[]> Teams => [TeamOneSeats, TeamTwoSeats];
}

/// <summary>Seats of a room for three teams.</summary>
public sealed class UIRoomMatchOBPanel : UIRoomMatchSubPanel
{
    public SceneObject[] TeamOneSeats = [], TeamTwoSeats = [], TeamThreeSeats = [];
    protected override IReadOnlyList<SceneObject[]> Teams => [TeamOneSeats, TeamTwoSeats, TeamThreeSeats];
}

/// <summary>Seats of a room for the growth mode, where every player fights alone.</summary>
public sealed class UIRoomMatchIOPanel : UIRoomMatchSubPanel
{
    public SceneObject[] IOSeats = [];
    protected override IReadOnlyList<SceneObject[]> Teams => [IOSeats];
}

/// <summary>Seats of a room for the survival mode. On a map for teams, neighbouring seats form a team, and each team has a column.</summary>
public sealed class UIRoomMatchSurvivalPanel : UIRoomMatchSubPanel
{
    public SceneObject[] SurvivalSeats = [];

    /// <summary>Heading above the seats of a room on a map for teams.</summary>
    public SceneObject TeamHeads = null!;
    /// <summary>Heading above the seats of a room on a map without teams.</summary>
    public SceneObject HeadOfAll = null!;

    /// <summary>Positions of the room's seats in the template, row by row.</summary>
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
