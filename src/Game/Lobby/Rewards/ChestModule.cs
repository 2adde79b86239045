using DravGame.Framework;
using DravNet;
using Kessbar;
using Ombe;

namespace DravGame;

/// <summary>Counts the seconds until the player can take the free chest of the shop, and requests the chest from the server.</summary>
public sealed class ChestModule : Singleton<ChestModule>
{
    const int ChestTime = 1, ChestBonus = 1, Endless = -1;

    public bool IsFreeChestReady;

    int CDTime;
    TimerEvent? timeEvent;

    /// <summary>Returns the seconds until the player can take the free chest of the shop.</summary>
    public int GetCDTime() => CDTime;

    public void RefreshCdTime()
    {
        var wish = new get_value_list_tos();
        wish.keys.Add(ChestTime);
        NetManager.TcpSend(OpCode.REQ_GET_VALUE_LIST_TOS, ProtoUtil.SerializeProto(wish));
    }

    // Handles an undecoded message of the server: decodes it and calls the overload that processes it.
    public void OnGetCdTime(MsgObject msg) => OnGetCdTime(ProtoUtil.DeserializeProto<get_value_list_toc>(msg));

    internal void OnGetCdTime(get_value_list_toc reply)
    {
        if (reply.list.Find(static entry => entry.key == ChestTime) is { } time) CDTime = time.value;
        OnRefreshCDTime();
    }

    public void OnRefreshCDTime()
    {
        StopClock();
        IsFreeChestReady = CDTime < 1;
        if (!IsFreeChestReady) Ombe.TimerMgr.Instance?.RegistTimer(timeEvent = new TimerEvent(CountDown, 1, Endless, 1));
        MessageManager.ExecuteMessageLua(MessageLocal.RefreshMallRedDotState);
    }

    public void GetChest() =>
        NetManager.TcpSend(OpCode.REQ_CLAIM_TIMER_BONUS_TOS, ProtoUtil.SerializeProto(new claim_timer_bonus_tos { timer_bonus_type = ChestBonus }));

    public void OnGetChestSuc()
    {
        IsFreeChestReady = false;
        MessageManager.ExecuteMessageLua(MessageLocal.RefreshMallRedDotState);
        Util.CallMethod("MallCtrl", "OnGetFreeChestSuc", []);
        RefreshCdTime();
    }

    /// <summary>Forgets the free chest of a player who logs out.</summary>
    internal void Clear()
    {
        StopClock();
        IsFreeChestReady = false;
    }

    /// <summary>Counts down one second of the wait for the free chest. At the end the server is asked again, since its clock decides.</summary>
    void CountDown()
    {
        if (--CDTime > 0) return;
        IsFreeChestReady = true;
        MessageManager.ExecuteMessageLua(MessageLocal.RefreshMallRedDotState);
        StopClock();
        RefreshCdTime();
    }

    void StopClock()
    {
        if (timeEvent is null) return;
        timeEvent.Stop();
        Ombe.TimerMgr.Instance?.RemoveTimer(timeEvent);
        timeEvent = null;
    }
}
