using DravGame.Framework;
using Engine.Running;

namespace DravGame;

/// <summary>Lets the members of a team talk to each other.</summary>
public class VoiceManager : SingletonBehaviour<VoiceManager>
{
    /// <summary>The voice engine of this machine; null if there is none, as on all desktop systems.</summary>
    public static IVoiceEngine? Engine { get; set; }

    IVoiceImp voiceImp = null!;

    public override void OnCreated()
    {
        base.OnCreated();
        voiceImp = new CloudVoiceImp(Engine);
        Loop.Paused += OnApplicationPause;
    }

    public override void OnDestroyed()
    {
        Loop.Paused -= OnApplicationPause;
        base.OnDestroyed();
        voiceImp.QuitRoom();
    }

    public override void OnFrame() => voiceImp.Update();

    /// <summary>Starts the voice chat. Called as soon as the player is known.</summary>
    public void Init() => voiceImp.Init();
    public void Reset() => voiceImp.Reset();
    public void OnEvent(string strParam) => voiceImp.OnEvent(strParam);
    public bool IsVoiceEngineOk() => voiceImp.IsVoiceEngineOk();

    /// <summary>Chooses the team's room. It is only joined when the player opens the microphone or the speaker.</summary>
    public void JoinTeamRoom(string roomName) => voiceImp.JoinTeamRoom(roomName);
    public void JoinNationalRoot(string roomName) => voiceImp.JoinNationalRoot(roomName);
    public void QuitRoom() => voiceImp.QuitRoom();
    public bool IsInRoom() => voiceImp.IsInRoom();
    public void OpenMic() => voiceImp.OpenMic();
    public void CloseMic() => voiceImp.CloseMic();
    public void OpenSpeaker() => voiceImp.OpenSpeaker();
    public void CloseSpeaker() => voiceImp.CloseSpeaker();
    public bool IsMicOpen() => voiceImp.IsMicOpen();
    public bool IsSpeakerOpen() => voiceImp.IsSpeakerOpen();

    void OnApplicationPause(bool pauseStatus) => voiceImp.OnApplicationPause(pauseStatus);
}
