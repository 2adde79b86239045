using DravGame.Framework;
using DravGame.Record;
using DravNet;

namespace DravGame;

// Starts a match with its source of frames, and releases both at the end.
public sealed partial class Lockstep
{
    const int PlayerOperPoolSize = 600;

    CommonPool<FrameOpers>? pool;

    /// <summary>Pool of the operations in frames; a recycled frame returns its operations to it.</summary>
    CommonPool<PlayerOper>? operPool;

    /// <summary>Starts a match on a battle server, played or watched. Returns null when the message describes no playable match.</summary>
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

        if (!LoadBattle(info, false, true))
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

    /// <summary>Records the match from its first frame to its end.</summary>
    public void Record(int battle, SocketPlayer player, start_battle_toc toc)
    {
        StopRecord();
        Recorder = new Recorder();
        Recorder.Start(battle, player.playerName, (int)player.playerID, ProtoUtil.SerializeProto(toc));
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

    /// <summary>Loads a match. Returns false, without any change, for a match that cannot be played.</summary>
    /// <param name="reconnectLoading">Whether the loading panel shows the progress of catching up.</param>
    public bool LoadBattle(BattleSetupInfo? info, bool offline, bool reconnectLoading)
    {
        if (info is null)
        {
            MDebug.LogError("lockstep", "battle startup info is null");
            return false;
        }
        if (info.FindFault() is { } fault)
        {
            MDebug.LogError("lockstep", $"battle {info.BattleID} cannot be played: {fault}");
            return false;
        }
        BattleId = info.BattleID;
        LevelId = info.MapID;
        IsOffline = offline;
        IsShowProgress = reconnectLoading;
        // Only offline matches set the debug flag here: for a match on a server, the server's start message has already set it.
        if (offline) IsDebugMode = info.Type == LevelType.Replay;
        MiscValues.Clear(MiscValueType.LiveAudienceCount);
        Looper = new LockstepLooper();
        CreateServer(info.Type);
        CommonPool<PlayerOper> opers = operPool = CommonPool.Create(static () => new PlayerOper(), PlayerOperPoolSize);
        pool = CommonPool.Create(() => new FrameOpers(opers), InitialFramePoolSize);
        SceneLoader.Instance.Live()?.EnterBattle(info);
        return true;
    }

    public void CreateServer(LevelType type)
    {
        LockstepServer? server = type switch
        {
            LevelType.Normal when !IsOffline => new LockstepNetServer(),
            LevelType.Normal or LevelType.Teaching => new LockstepLocalServer(),
            LevelType.Replay => new LockstepReplayServer(),
            LevelType.Watching => new LockstepLiveServer(),
            _ => null,
        };
        if (server is null) return;
        Server?.Exit();
        Server = GameProcessManager.Instance.AttachProcess(server);
    }

    public FrameOpers CreateFrame()
    {
        if (pool is not null) return pool.Spawn();
        MDebug.LogError("pool == null!!!");
        return new FrameOpers();
    }

    /// <summary>Returns a pooled copy of an operation for a frame of this match. Recycling the frame recycles the copy.</summary>
    public PlayerOper CopyOper(PlayerOper oper)
    {
        PlayerOper copy = operPool?.Spawn() ?? new PlayerOper();
        copy.CopyFrom(oper);
        copy.RoundAsSent();
        return copy;
    }

    public void RecycleFrame(FrameOpers? frame) => pool?.Recycle(frame);

    /// <summary>Ends the match. May be called during a frame, while the caller still uses the source of frames.</summary>
    public void Close()
    {
        if (Server is { } server)
        {
            server.Exit();
            Server = null;
            if (IsOffline) MiscValues.ReportClientEvent(OfflineBattleEnded);
        }
        StopRecord();
        // The music is turned down until the client has caught up with the match, which may end before that.
        LockstepServer.RestoreMusic();
        ServerInfo = null;
        Looper?.TakeBackQuestion();
        Looper = null;
        pool = null;
        operPool = null;
        if (SceneLoader.Instance.Live() is { } loader) loader.CurrentBattleLoadingCoroutine = null;
    }

    void StopRecord()
    {
        Recorder?.Stop();
        Recorder = null;
    }
}
