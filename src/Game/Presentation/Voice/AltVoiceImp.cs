using System;

namespace DravGame;

/// <summary>Placeholder for a second voice-chat service, which the client does not support yet.</summary>
public sealed class AltVoiceImp : IVoiceImp
{
    public void Init() { }
    public void Update() => throw new NotImplementedException();
    public void JoinTeamRoom(string roomName) => throw new NotImplementedException();
    public void JoinNationalRoot(string roomName) => throw new NotImplementedException();
    public bool IsVoiceEngineOk() => throw new NotImplementedException();
    public void QuitRoom() => throw new NotImplementedException();
    public bool IsInRoom() => throw new NotImplementedException();
    public void OpenMic() => throw new NotImplementedException();
    public void CloseMic() => throw new NotImplementedException();
    public void OpenSpeaker() => throw new NotImplementedException();
    public void CloseSpeaker() => throw new NotImplementedException();
    public void OnApplicationPause(bool pauseStatus) => throw new NotImplementedException();
    public void OnEvent(string strParam) => MDebug.Log(strParam);
    public void Reset() => throw new NotImplementedException();
    public bool IsMicOpen() => throw new NotImplementedException();
    public bool IsSpeakerOpen() => throw new NotImplementedException();
}
