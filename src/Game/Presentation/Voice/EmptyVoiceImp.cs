using System;

namespace DravGame;

/// <summary>A voice chat that does nothing.</summary>
public sealed class EmptyVoiceImp : IVoiceImp
{
    public void Init() { }
    public void Update() { }
    public void JoinTeamRoom(string roomName) { }
    public void JoinNationalRoot(string roomName) { }
    public bool IsVoiceEngineOk() => false;
    public void QuitRoom() { }
    public bool IsInRoom() => false;
    public void OpenMic() { }
    public void CloseMic() { }
    public void OpenSpeaker() { }
    public void CloseSpeaker() { }
    public void OnApplicationPause(bool pauseStatus) { }
    public void OnEvent(string strParam) => throw new NotImplementedException();
    public void Reset() { }
    public bool IsMicOpen() => false;
    public bool IsSpeakerOpen() => false;
}
