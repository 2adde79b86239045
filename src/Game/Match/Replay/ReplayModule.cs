using System;
using System.IO;
using DravGame.Framework;
using Kessbar;

namespace DravGame.Record;

/// <summary>The record that is being watched, and what its viewer set: speed, pause, single steps.</summary>
public sealed class ReplayModule : Singleton<ReplayModule>
{
    public const float MaxSpeed = 16, MinSpeed = 0.25f;

    float replaySpeed = 1;
    string record = "";
    long viewer;

    public bool IsPause;

    /// <summary>Single frames still to play during a pause.</summary>
    public int NumTriggerFrame;

    /// <summary>Stands at the next frame of the open record.</summary>
    public RecyclableStreamReader? Stream { get; set; }

    public int TotalFrames { get; set; }

    /// <summary>The frame that the viewer wound to. Those before it run unseen.</summary>
    public int WoundTo { get; private set; }

    public float ReplaySpeed
    {
        get => replaySpeed;
        set => Clock.Scale = replaySpeed = Math.Clamp(value, MinSpeed, MaxSpeed);
    }

    /// <summary>Nothing when there is no such file or it is no record.</summary>
    public BattleSetupInfo? OpenRecord(string filename, long viewerId)
    {
        // The last viewer may have left in the middle of a pause.
        (IsPause, ReplaySpeed) = (false, 1);
        (record, viewer) = (filename, viewerId);
        return Open();
    }

    /// <summary>Winds on or back; what is past can only be played anew.</summary>
    public void WindTo(int frame)
    {
        if (BattleEngine.Current is not { State: BattleEngine.EState.Ready or BattleEngine.EState.Running, Type: LevelType.Replay } match) return;
        // A match that has not begun is not shown.
        frame = Math.Clamp(frame, 1, Math.Max(TotalFrames, 1));
        if (frame < match.Ticks) PlayAnew(match);
        WoundTo = frame;
    }

    /// <summary>Called by scripts.</summary>
    public void QuitReplay()
    {
        TransToIntoScene();
        if (Stream is null) MDebug.LogError("[replay] stop replay : no record is playing");
        else
        {
            CloseStream();
            ReplaySpeed = 1;
        }
        DravNetworkManager.Instance.ReleaseBattleInfo();
    }

    /// <summary>Back to the lobby.</summary>
    public void TransToIntoScene() => SceneLoader.Instance.Live()?.LoadSceneTransitLoading(static () =>
    {
        GameStateRoot.Instance.GotoState(GameStateRoot.LobbyState);
        Util.CallMethod("IntroUICtrl", "Awake", []);
    }, "Intro");

    /// <summary>Seen by the player whom the viewer follows now.</summary>
    void PlayAnew(BattleEngine match)
    {
        int followed = match.MyPlayerIndex;
        match.Exit(true);
        // Before the scene is cleared away, which does not ask the pools.
        SceneLoader.ResetPool();
        GameStateRoot.Instance.GotoState(GameStateRoot.SettleState);
        LockstepManager.Instance = null;
        if (Open() is not { } info)
        {
            TransToIntoScene();
            return;
        }
        info.FirstView = followed;
        Lockstep.Instance.LoadBattle(info, true, true);
    }

    BattleSetupInfo? Open()
    {
        CloseStream();
        WoundTo = 0;
        if (!File.Exists(record)) return null;
        try
        {
            return Read(File.ReadAllBytes(record));
        }
        catch (Exception failure)
        {
            MDebug.LogError($"{record} is no record of a match: {failure.Message}");
            CloseStream();
            return null;
        }
    }

    BattleSetupInfo Read(byte[] file)
    {
        RecordHead head = RecordHead.Read(new MemoryStream(file));
        Stream = RecyclableStreamReader.Create(file, head.Size, file.Length);
        TotalFrames = head.Frames;
        var info = new BattleSetupInfo();
        info.Init(head.Start.@params, head.Start.battle_info, LevelType.Replay, viewer);
        return info;
    }

    void CloseStream()
    {
        Stream?.Close();
        Stream = null;
    }
}
