using DravGame.Framework;

namespace DravGame;

/// <summary>Lets the members of a team talk to each other.</summary>
public partial class VoiceManager : SingletonBehaviour<VoiceManager>
{
    public bool IsVoiceEngineOk() => false;
    public void Reset() { }
    public void JoinTeamRoom(string roomName) { }
    public void QuitRoom() { }
}
