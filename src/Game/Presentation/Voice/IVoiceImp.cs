namespace DravGame;

/// <summary>Functions of the voice chat that the client uses. Each voice-chat service has its own implementation.</summary>
public interface IVoiceImp
{
    void Init();
    void Update();
    void JoinTeamRoom(string roomName);
    void JoinNationalRoot(string roomName);
    bool IsVoiceEngineOk();
    void QuitRoom();
    bool IsInRoom();
    void OpenMic();
    void CloseMic();
    void OpenSpeaker();
    void CloseSpeaker();
    void OnApplicationPause(bool pauseStatus);
    void OnEvent(string strParam);
    void Reset();
    bool IsMicOpen();
    bool IsSpeakerOpen();
}
