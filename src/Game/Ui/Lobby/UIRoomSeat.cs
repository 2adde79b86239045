using System.Globalization;
using DravNet;
using Engine.Ui;
using Wendar;

namespace DravGame;

/// <summary>A seat in a room for a match. Players press a free seat to take it.</summary>
public sealed class UIRoomSeat : SceneComponent
{
    public Image Head = null!;
    public new Text Name = null!;
    public Button SelectButton = null!;

    /// <summary>Frame around the player's own seat in the room.</summary>
    public SceneObject? Own;
    /// <summary>Hint on a free seat of the room.</summary>
    public SceneObject? Free;

    /// <summary>Number of the seat's team, from 1.</summary>
    [NotSaved] public int Camp;
    /// <summary>Number of the seat within its team, from 1.</summary>
    [NotSaved] public int Index;

    bool isWired;

    public override void OnEnabled()
    {
        if (isWired) return;
        isWired = true;
        SelectButton.OnClick.Add(Sit);
        SoundAdaptor.LetKeysClick(Object);
    }

    public void SetSeatInfo(int camp, int index) => (Camp, Index) = (camp, index);

    public void SetSeatInfo(int spriteId, string playerName)
    {
        Head.IsEnabled = true;
        Head.Sprite = DravUIUtility.GetSpriteFromSheet("Images/StarAvatars/Lobby_head_" + spriteId.ToString(CultureInfo.InvariantCulture));
        Name.Content = playerName;
    }

    public void SetSeatEmpty()
    {
        Head.IsEnabled = false;
        Name.Content = "";
    }

    internal void Show(DravRoomPlayer? player)
    {
        if (player is null) SetSeatEmpty();
        else SetSeatInfo(player.DravPlayerBase.FacelookID, player.DravPlayerBase.PlayerName);
        if (Own.Live() is { } frame)
            frame.Active = player is not null && player.DravPlayerBase.PlayerID == DravNetworkManager.Instance.MainSocketPlayer?.playerID;
        if (Free.Live() is { } hint) hint.Active = player is null;
    }

    void Sit()
    {
        if (DravNetworkManager.Instance.RoomInfomation?.RoomMemInfoList.Exists(player => player.Camp == Camp && player.CampSlot == Index) != true)
            NetManager.Instance.sendChooseFaction(Camp, Index);
    }
}
