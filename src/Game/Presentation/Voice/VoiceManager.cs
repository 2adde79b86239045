using DravGame.Framework;
using Engine.Running;

namespace DravGame;

/// <summary>Lets the members of a team talk to each other.</summary>
public class VoiceManager : SingletonBehaviour<VoiceManager>
{
    /// <summary>Of this machine. None of the desktop systems brings one.</summary>
    public static IVoiceEngine? Engine { get; set; }

    IVoiceImp mVoiceImp = null!;

    public override void OnCreated()
    {
        base.OnCreated();
        mVoiceImp = new CloudVoiceImp(Engine);
        Loop.Paused += OnApplicationPause;
    }

    public override void OnDestroyed()
    {
        Loop.Paused -= OnApplicationPause;
        base.OnDestroyed();
        mVoiceImp.QuitRoom();
    }

    public override void OnFrame() => mVoiceImp.Update();

    /// <summary>As soon as it is known who plays.</summary>
    public void Init() => mVoiceImp.Init();
    public void Reset() => mVoiceImp.Reset();
    public bool IsVoiceEngineOk() => mVoiceImp.IsVoiceEngineOk();

    /// <summary>Nothing is heard or said before somebody opens the microphone or the speaker.</summary>
    public void JoinTeamRoom(string roomName) => mVoiceImp.JoinTeamRoom(roomName);
    public void JoinNationalRoot(string roomName) => mVoiceImp.JoinNationalRoot(roomName);
    public void QuitRoom() => mVoiceImp.QuitRoom();
    public bool IsInRoom() => mVoiceImp.IsInRoom();
    public void OpenMic() => mVoiceImp.OpenMic();
    public void CloseMic() => mVoiceImp.CloseMic();
    public void OpenSpeaker() => mVoiceImp.OpenSpeaker();
    public void CloseSpeaker() => mVoiceImp.CloseSpeaker();
    public bool IsMicOpen() => mVoiceImp.IsMicOpen();
    public bool IsSpeakerOpen() => mVoiceImp.IsSpeakerOpen();

    void OnApplicationPause(bool pauseStatus) => mVoiceImp.OnApplicationPause(pauseStatus);
}
