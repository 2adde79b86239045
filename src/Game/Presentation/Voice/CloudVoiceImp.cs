using System;
using System.Globalization;

namespace DravGame;

/// <summary>
/// Voice chat through the machine's voice engine. A room is only joined when the player opens the microphone or the speaker. They are
/// switched on as soon as the service has let the player in.
/// </summary>
public sealed class CloudVoiceImp(IVoiceEngine? engine) : IVoiceImp
{
    /// <summary>Milliseconds that joining or leaving a room of the voice chat may take.</summary>
    public const int Timeout = 15000;

    const int Done = 0, AlreadyRealTime = 8193, Joined = 1, Anchor = 1;

    VoiceInitState inited;
    string joinedRoomName = "", pendingRoomName = "";

    /// <summary>Name of the voice-chat room that was requested last; empty after the player has left.</summary>
    string wantedRoomName = "";

    bool isMicOpen, isSpeakerOpen, openMicAfterEnterRoom, openSpeakerAfterEnterRoom;

    public void Init()
    {
        if (inited != VoiceInitState.Uninited || DravNetworkManager.Instance.MainSocketPlayer is not { } player) return;
        if (engine is null)
        {
            inited = VoiceInitState.Failed;
            MDebug.Log("#Voice# There is no voice chat on this machine");
            return;
        }
        Deployment release = Deployment.Current;
        engine.SetServer(release.VoiceServer);
        bool isReady = Succeeds("SetAppInfo", engine.SetPlayer(release.VoiceAppId, release.VoiceAppKey, player.playerID.ToString(CultureInfo.InvariantCulture)))
            && Succeeds("Init", engine.Init()) && Succeeds("SetMode RealTime", engine.SetRealTimeMode());
        inited = isReady ? VoiceInitState.Success : VoiceInitState.Failed;
        if (isReady) engine.RoomJoined += OnRoomJoined;
    }

    public bool IsVoiceEngineOk() => engine is not null && inited == VoiceInitState.Success;
    public bool IsInRoom() => joinedRoomName != "";
    public bool IsMicOpen() => isMicOpen;
    public bool IsSpeakerOpen() => isSpeakerOpen;

    public void Update() => WhenReady(static engine => engine.Poll());

    public void JoinTeamRoom(string roomName) => wantedRoomName = pendingRoomName = roomName;

    public void JoinNationalRoot(string roomName)
    {
        wantedRoomName = roomName;
        WhenReady(engine => Succeeds("JoinNationalRoot", engine.JoinNationalRoom(roomName, Anchor, Timeout)));
    }

    /// <summary>Leaves the room of the voice chat. Also gives up a room that the player is still joining.</summary>
    public void QuitRoom()
    {
        wantedRoomName = pendingRoomName = "";
        openMicAfterEnterRoom = openSpeakerAfterEnterRoom = false;
        if (!IsInRoom()) return;
        WhenReady(engine => engine.QuitRoom(joinedRoomName, Timeout));
        joinedRoomName = "";
    }

    public void OpenMic()
    {
        if (IsInRoom()) DoOpenMic();
        else Join(ref openMicAfterEnterRoom);
    }

    public void OpenSpeaker()
    {
        if (IsInRoom()) DoOpenSpeaker();
        else Join(ref openSpeakerAfterEnterRoom);
    }

    public void CloseMic()
    {
        openMicAfterEnterRoom = false;
        if (IsInRoom()) WhenReady(engine => isMicOpen = !Succeeds("close mic", engine.CloseMic()));
    }

    public void CloseSpeaker()
    {
        openSpeakerAfterEnterRoom = false;
        if (IsInRoom()) WhenReady(engine => isSpeakerOpen = !Succeeds("close speaker", engine.CloseSpeaker()));
    }

    public void OnApplicationPause(bool pauseStatus) => WhenReady(engine =>
    {
        if (pauseStatus) engine.Pause();
        else engine.Resume();
    });

    public void OnEvent(string strParam) => throw new NotImplementedException();

    public void Reset()
    {
        wantedRoomName = pendingRoomName = joinedRoomName = "";
        isMicOpen = isSpeakerOpen = openMicAfterEnterRoom = openSpeakerAfterEnterRoom = false;
    }

    static bool Succeeds(string what, int code)
    {
        if (code != Done) MDebug.LogError($"#Voice# {what} ret={code}");
        return code == Done;
    }

    void Join(ref bool afterwards)
    {
        afterwards = true;
        if (pendingRoomName == "") return;
        WhenReady(engine =>
        {
            int code = engine.JoinTeamRoom(pendingRoomName, Timeout);
            if (code != AlreadyRealTime) Succeeds("JoinTeamRoom", code);
        });
    }

    void OnRoomJoined(int code, string room, int member)
    {
        if (code != Joined) return;
        if (room != wantedRoomName)
        {
            // The player has left the voice-chat room before the service let them in.
            WhenReady(engine => engine.QuitRoom(room, Timeout));
            return;
        }
        (joinedRoomName, pendingRoomName) = (room, "");
        if (openMicAfterEnterRoom) DoOpenMic();
        if (openSpeakerAfterEnterRoom) DoOpenSpeaker();
        openMicAfterEnterRoom = openSpeakerAfterEnterRoom = false;
    }

    void DoOpenMic() => WhenReady(engine =>
    {
        int code = engine.OpenMic();
        isMicOpen = code == Done;
        if (!isMicOpen) MessageManager.ExecuteMessage(MessageLocal.OpenMicError, code);
    });

    void DoOpenSpeaker() => WhenReady(engine => isSpeakerOpen = Succeeds("open speaker", engine.OpenSpeaker()));

    void WhenReady(Action<IVoiceEngine> act)
    {
        if (IsVoiceEngineOk()) act(engine!);
    }
}

public enum VoiceInitState { Uninited, Failed, Success }
