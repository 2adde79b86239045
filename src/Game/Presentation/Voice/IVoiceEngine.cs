using System;

namespace DravGame;

/// <summary>
/// The voice-chat service of the machine. Calls answer with a code, 0 when all is well; what happens later is told during
/// <see cref="Poll"/>.
/// </summary>
public interface IVoiceEngine
{
    /// <summary>Completion code, room, member.</summary>
    event Action<int, string, int>? RoomJoined;

    void SetServer(string address);
    int SetPlayer(string appId, string appKey, string openId);
    int Init();
    int SetRealTimeMode();
    int JoinTeamRoom(string name, int timeout);
    int JoinNationalRoom(string name, int role, int timeout);
    int QuitRoom(string name, int timeout);
    int OpenMic();
    int CloseMic();
    int OpenSpeaker();
    int CloseSpeaker();
    void Pause();
    void Resume();
    void Poll();
}
