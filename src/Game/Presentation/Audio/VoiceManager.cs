using DravGame.Framework;

namespace DravGame;

/// <summary>Lets the members of a team talk to each other.</summary>
public partial class VoiceManager : SingletonBehaviour<VoiceManager>
{
    public bool IsVoiceEngineOk() => false;
    public void Reset() { }
    public void JoinTeamRoom(string roomName) { }
    public void QuitRoom() { }
    public void OpenMic() { }
    public void CloseMic() { }
    public void OpenSpeaker() { }
    public void CloseSpeaker() { }
    public bool IsMicOpen() => false;
    public bool IsSpeakerOpen() => false;
}
