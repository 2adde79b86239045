using System.Collections.Generic;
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

    /// <summary>In each team, as the map has room for them. Where everybody fights alone they all sit together.</summary>
    int Places => TableMapScriptable.Get()?.GetData(DravNetworkManager.Instance.LevelID) is not { } map ? int.MaxValue
        : Teams.Count == 1 ? map.MaxPlayerPerCamp * map.CampCount : map.MaxPlayerPerCamp;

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
        foreach (UIRoomSeat seat in SeatList)
        {
            seat.Object.Active = seat.Index <= Places;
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

/// <summary>All against all in the survival mode.</summary>
public sealed class UIRoomMatchSurvivalPanel : UIRoomMatchSubPanel
{
    public SceneObject[] SurvivalSeats = [];
    protected override IReadOnlyList<SceneObject[]> Teams => [SurvivalSeats];
}
