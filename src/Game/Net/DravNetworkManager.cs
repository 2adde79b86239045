using System.Buffers;
using System.Collections.Generic;
using DravGame.Framework;
using DravGame.Record;
using DravNet;
using Engine.Running;

namespace DravGame;

/// <summary>
/// State of the client's session: who is signed in, the progress in the tutorial, the other players, and the delay of messages. It also sends the player's
/// operations to the battle server.
/// </summary>
public sealed partial class DravNetworkManager : Singleton<DravNetworkManager>
{
    public const int TeachingFinishBaseValue = 10000;
    public const int FirstUplinkMessageSEQ = 1;

    const int UplinkBuffer = 1024, SampleNum = 50;
    const int DamagedRecord = 10445, StrangeRecord = 10446;

    /// <summary>Name of the distribution channel whose players stay signed in at the account service when they log out of the game.</summary>
    const string ChannelThatStaysSignedIn = "none";

    readonly HeapList<int> largePart = new(Comparer<int>.Create(static (a, b) => b.CompareTo(a)), 64);
    readonly HeapList<int> smallPart = new(Comparer<int>.Default, 64);
    int uplinkMessageSEQ = FirstUplinkMessageSEQ;

    /// <summary>The signed-in player; null before the log-in and after the log-out.</summary>
    public SocketPlayer? MainSocketPlayer { get; private set; }

    public bool IsTrainLevel { get; set; }

    /// <summary>Id of the map of the current or next match.</summary>
    public int LevelID { get; set; }

    /// <summary>Number of matches that the player has begun.</summary>
    public int BattleCount { get; set; }

    /// <summary>Median delay to the battle server in milliseconds.</summary>
    public int MediumPing { get; set; }

    /// <summary>Latest delay to the game server in milliseconds.</summary>
    public int TcpPing { get; set; }

    public void SetMainSocketPlayer(SocketPlayer? player) => MainSocketPlayer = player;

    /// <summary>Returns the signed-in player, or makes a guest if there is none.</summary>
    public SocketPlayer PlayerOrGuest(long id, string name)
    {
        if (MainSocketPlayer is null) SetMainSocketPlayer(new SocketPlayer(id, StringMgr.GetWord(name), 1, 1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0) { IsGuest = true });
        return MainSocketPlayer!;
    }

    /// <summary>Takes over the player whom the server has sent after a log-in or a reconnection.</summary>
    public SocketPlayer SignIn(pb_player role)
    {
        pb_currency_info money = role.currency_info ?? new pb_currency_info();
        var player = new SocketPlayer(role.player_id, role.name ?? "", role.facelook == 0 ? 1 : role.facelook, role.level, role.exp, role.praise_count,
            money.gold, money.diamond, money.ticket, role.mask, role.stage, role.tag, role.star, role.testmode);
        player.ResetCharacterGrowth(role.character_list);
        player.TakeFormerHero();
        SetMainSocketPlayer(player);
        VoiceManager.Instance?.Init();
        return player;
    }

    /// <summary>
    /// Sends an operation of the player to the battle server, or in an offline match to the client's own source of frames. It is lost when there is no
    /// connection.
    /// </summary>
    public static void SendPlayerOpersPbFromLocal(PlayerOper oper)
    {
        if (Lockstep.Instance.IsOffline) MessageManager.ExecuteMessage(MessageLocal.DispatchLocalOp, Lockstep.Instance.CopyOper(oper));
        else if (NetManager.IsUdpSessionAlive()) Instance.SendUplink(oper);
    }

    public void ResetUplinkSeq() => uplinkMessageSEQ = FirstUplinkMessageSEQ;

    void SendUplink(PlayerOper oper)
    {
        byte[] buffer = ArrayPool<byte>.Shared.Rent(UplinkBuffer);
        using (var writer = RecyclableStreamWriter.Create(buffer))
        {
            writer.Write(uplinkMessageSEQ++);
            oper.Serialize(writer);
            NetManager.UdpSend(OpCode.REQ_LOCKSTEP_UPLINK_TOS, buffer, writer.Position, false);
        }
        ArrayPool<byte>.Shared.Return(buffer);
    }

    /// <summary>Adds a delay in milliseconds to <see cref="MediumPing"/>, the median since the samples were last cleared.</summary>
    public void AddPing(int ping)
    {
        if (ping < MediumPing) Balance(ping, smallPart, largePart);
        else Balance(ping, largePart, smallPart);
        if (smallPart.Count + largePart.Count < SampleNum - 1) return;
        smallPart.Clear();
        largePart.Clear();
    }

    void Balance(int ping, HeapList<int> grown, HeapList<int> other)
    {
        grown.Push(ping);
        if (grown.Count < other.Count + 2) return;
        other.Push(MediumPing);
        MediumPing = grown.Pop();
    }

    public int TeachingStage => MainSocketPlayer?.stage ?? 0;
    public bool IsNoviceTeachingFinish => TeachingStage >= TeachingFinishBaseValue;
    public bool NeedStartNoviceTeaching => !IsNoviceTeachingFinish;
    public bool IsMaskGuideTeachingFinish => MainSocketPlayer is null || CheckMaskGuideTeachingFinish(TeachingStage);

    /// <summary>
    /// Returns whether a player who has reached this step has finished the guide to the lobby's buttons. The steps of the novice tutorial come first, followed
    /// by one for each button.
    /// </summary>
    public bool CheckMaskGuideTeachingFinish(int step) =>
        step >= TeachingFinishBaseValue + (TableGuideButtonNodeCfgScriptable.Get()?.Count ?? 0);

    public void SetNoviceTeachingFinish() => SetNoviceTeachingStep(TeachingFinishBaseValue);

    /// <summary>Reports a step of the novice tutorial. The player's own stage changes when the server answers.</summary>
    public void SetNoviceTeachingStep(int step)
    {
        if (MainSocketPlayer is null || IsNoviceTeachingFinish) return;
        if (step >= TeachingFinishBaseValue || TeachingStage < step) SetServerTeachingStep(step);
    }

    public void SetServerTeachingStep(int step)
    {
        if (MainSocketPlayer is { } player) player.ReportedStage = step;
        NetManager.TcpSend(OpCode.REQ_UPDATE_STAGE_TOS, ProtoUtil.SerializeProto(new update_stage_tos { stage = step }));
    }

    /// <summary>Returns whether the player has begun so few matches that lessons and hints are shown.</summary>
    /// <param name="excludeEquality">Whether the greatest number of matches with hints already counts as too many.</param>
    public bool BattleCountWithinTeachingLimit(bool excludeEquality)
    {
        int limit = GameConst.TeachingLimit.Whole;
        return excludeEquality ? BattleCount < limit : BattleCount <= limit;
    }

    /// <summary>Plays a recording from the folder of saved data.</summary>
    public void PlayRecord(string videoName) =>
        PlayRecordFile($"{Loop.BackEnd.Facts.SavedFolder}/{videoName}.txt", 0, 0, false);

    /// <summary>Plays a recording. When that is not possible, shows the player a message and returns false.</summary>
    public bool PlayRecordFile(string filePath, long viewPlayerId, int pauseAtframeNo, bool showLoading)
    {
        BattleSetupInfo? info = ReplayModule.Instance.OpenRecord(filePath, viewPlayerId);
        if (info is null || !Lockstep.Instance.LoadBattle(info, offline: true, reconnectLoading: showLoading))
        {
            DravUIManager.Instance.OpenPopupPanelBase("", StringMgr.GetStrByID(eStringTypeEnum.UI, info is null ? DamagedRecord : StrangeRecord));
            // The server has noted that the player is busy, and would refuse invitations for them.
            MiscValues.ReportClientEvent(Lockstep.OfflineBattleEnded);
            return false;
        }
        DravUIManager.Instance.DestroyModelOnLoadUI();
        return true;
    }

    public void Logout()
    {
        MDebug.Log("logout");
        NetManager.TcpSend(OpCode.REQ_PLAYER_LOGOUT_TOS, ProtoUtil.SerializeProto(new player_logout_tos()));
    }

    public void OnLogout(MsgObject msg) => SignOut();

    /// <summary>Signs the player out and returns to the entrance screen, without a message to the server.</summary>
    public static void SignOut()
    {
        if (!SDK.Instance.CheckChannel(ChannelThatStaysSignedIn)) SDK.Instance.QuitLogin();
        MainLoop.Instance?.ChangeProcState(E_ProcType.PROC_LOGOUT);
    }
}
