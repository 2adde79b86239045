using System;
using System.IO;
using DravGame.Framework;
using Kessbar;

namespace DravGame.Record;

/// <summary>Opens the recording of a match to watch, and holds the viewer's settings: speed, pause, single steps.</summary>
public sealed class ReplayModule : Singleton<ReplayModule>
{
    public const float MaxSpeed = 16, MinSpeed = 0.25f;

    float replaySpeed = 1;

    public bool IsPause;

    /// <summary>Number of single frames still to play during a pause.</summary>
    public int NumTriggerFrame;

    /// <summary>Reader of the open recording, positioned at the next frame; null when none is open.</summary>
    public RecyclableStreamReader? Stream { get; set; }

    public int TotalFrames { get; set; }

    public float ReplaySpeed
    {
        get => replaySpeed;
        set => Clock.Scale = replaySpeed = Math.Clamp(value, MinSpeed, MaxSpeed);
    }

    /// <summary>Opens a recording and returns the settings of its match; null when the file is missing or invalid.</summary>
    public BattleSetupInfo? OpenRecord(string filename, long viewerId)
    {
        // Pause and speed are still those with which the viewer left the last replay.
        (IsPause, ReplaySpeed) = (false, 1);
        CloseStream();
        if (!File.Exists(filename)) return null;
        try
        {
            return Read(File.ReadAllBytes(filename), viewerId);
        }
        catch (Exception failure)
        {
            MDebug.LogError($"{filename} is not a valid recording: {failure.Message}");
            CloseStream();
            return null;
        }
    }

    /// <summary>Ends the replay; called by scripts.</summary>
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

    /// <summary>Returns to the lobby.</summary>
    public void TransToIntoScene() => SceneLoader.Instance.Live()?.LoadSceneTransitLoading(static () =>
    {
        GameStateRoot.Instance.GotoState(GameStateRoot.LobbyState);
        Util.CallMethod("IntroUICtrl", "Awake", []);
    }, "Intro");

    BattleSetupInfo Read(byte[] file, long viewer)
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
