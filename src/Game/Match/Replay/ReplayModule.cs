using System;
using System.IO;
using DravGame.Framework;
using DravNet;
using Kessbar;

namespace DravGame.Record;

/// <summary>The record that is being watched, and what its viewer set: speed, pause, single steps.</summary>
public sealed class ReplayModule : Singleton<ReplayModule>
{
    public const float MaxSpeed = 16, MinSpeed = 0.25f;

    float replaySpeed = 1;

    public bool IsPause;

    /// <summary>Single frames still to play during a pause.</summary>
    public int NumTriggerFrame;

    /// <summary>Stands at the next frame of the open record.</summary>
    public RecyclableStreamReader? Stream { get; set; }

    /// <summary>0 when the recording was cut short.</summary>
    public int TotalFrames { get; set; }

    public float ReplaySpeed
    {
        get => replaySpeed;
        set => Clock.Scale = replaySpeed = Math.Clamp(value, MinSpeed, MaxSpeed);
    }

    /// <summary>Nothing when there is no such file or it is no record.</summary>
    public BattleSetupInfo? OpenRecord(string filename, long viewerId)
    {
        CloseStream();
        if (!File.Exists(filename)) return null;
        try
        {
            return Open(File.ReadAllBytes(filename), viewerId);
        }
        catch (Exception failure)
        {
            MDebug.LogError($"{filename} is no record of a match: {failure.Message}");
            CloseStream();
            return null;
        }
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

    BattleSetupInfo Open(byte[] file, long viewerId)
    {
        Stream = RecyclableStreamReader.Create(file);
        if (Stream.LeftSize < 2 * sizeof(int)) throw new InvalidDataException("it is too short");
        TotalFrames = Stream.ReadInt32();
        int length = Stream.ReadInt32();
        if (length < 0 || length > Stream.LeftSize) throw new InvalidDataException("its start message is cut off");
        var start = ProtoUtil.DeserializeProto<start_battle_toc>(Stream.ReadBytes(length)!);
        if (start.@params is null || start.battle_info is null) throw new InvalidDataException("its start message tells of no battle");
        var info = new BattleSetupInfo();
        info.Init(start.@params, start.battle_info, LevelType.Replay, viewerId);
        return info;
    }

    void CloseStream()
    {
        Stream?.Close();
        Stream = null;
    }
}
