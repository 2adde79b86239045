namespace DravGame;

/// <summary>A voice chat as the client uses it.</summary>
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
