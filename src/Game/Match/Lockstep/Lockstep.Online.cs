using DravNet;

namespace DravGame;

// Starts a match on a battle server, played or watched, and passes on the messages of that server. Whoever comes back into a running match starts it anew.
public sealed partial class Lockstep
{
    public static readonly ILockstepProtoHandler EmptyProtoHandler = new EmptyLockstepProtoHandler();

    /// <summary>Address and session of the battle server; null in offline matches.</summary>
    public pb_battle? ServerInfo { get; set; }

    /// <summary>Number of frames between two reports of the simulation's checksum to the server; 0 for no reports.</summary>
    public int VerifyInterval { get; set; }

    ILockstepProtoHandler ProtoHandler => IsOffline || Looper is null ? EmptyProtoHandler : Looper;

    /// <summary>Starts the match that the game server has announced. Returns null when the message describes no playable match.</summary>
    public pb_battle_params? CreateNetBattle(MsgObject message)
    {
        pb_battle_params? battleParams = null;
        pb_battle? serverInfo = null;
        BattleSetupInfo? info = null;
        if (message.msgID == OpCode.REP_ENTER_WATCH_TOC)
            HandleStartLive(ProtoUtil.DeserializeProto<enter_watch_toc>(message), out battleParams, out serverInfo, out info);
        else if (message.msgID == OpCode.REP_START_BATTLE_TOC)
            HandleStartBattle(ProtoUtil.DeserializeProto<start_battle_toc>(message), out battleParams, out serverInfo, out info);
        if (info is null) return null;

        if (!LoadBattle(info, offline: false, reconnectLoading: true))
        {
            StopRecord();
            return null;
        }
        ServerInfo = serverInfo;
        OnReceiveStartBattle(null);
        return battleParams;
    }

    public void HandleStartBattle(start_battle_toc toc, out pb_battle_params @params, out pb_battle serverInfo, out BattleSetupInfo? battleInfo)
    {
        serverInfo = toc.battle_info ?? new pb_battle();
        @params = toc.@params ?? new pb_battle_params();
        battleInfo = null;
        VerifyInterval = @params.verify_interval;
        IsDebugMode = @params.debug;
        DravNetworkManager network = DravNetworkManager.Instance;
        network.BattleCount = toc.battle_count;
        network.ResetUplinkSeq();
        if (network.MainSocketPlayer is not { } player)
        {
            MDebug.LogError("[locksetp] player is null");
            return;
        }
        battleInfo = new BattleSetupInfo();
        battleInfo.Init(@params, serverInfo, LevelType.Normal, player.playerID);
        if (IsDebugMode) Record(battleInfo.BattleID, player, toc);
    }

    public void HandleStartLive(enter_watch_toc toc, out pb_battle_params @params, out pb_battle serverInfo, out BattleSetupInfo? battleInfo)
    {
        serverInfo = toc.watch_server_info ?? new pb_battle();
        @params = toc.@params ?? new pb_battle_params();
        battleInfo = null;
        VerifyInterval = 0;
        IsDebugMode = false;
        IsOffline = false;
        if (@params.player_list.Count == 0)
        {
            MDebug.LogError("[live] enter live failed, players is empty");
            return;
        }
        battleInfo = new BattleSetupInfo { SettleByServer = true };
        battleInfo.Init(@params, serverInfo, LevelType.Watching, LiveModule.Instance.CurrentLivePlayerId);
    }

    public void OnReceiveStartBattle(MsgObject? msg) => ProtoHandler.OnReceiveStartBattle(msg);
    public void OnReceiveEnterBattle(MsgObject msg) => ProtoHandler.OnReceiveEnterBattle(msg);
    public void OnReceiveEnterBattleFrames(MsgObject msg) => ProtoHandler.OnReceiveEnterBattleFrames(msg);
    public void OnRecevedLockstepFrame(MsgObject msg) => ProtoHandler.OnRecevedLockstepFrame(msg);
}
