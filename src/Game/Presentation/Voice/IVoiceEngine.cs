using System;

namespace DravGame;

/// <summary>
/// The voice-chat service of the machine. Its methods return 0 for success, else an error code. Its events are raised during
/// <see cref="Poll"/>.
/// </summary>
public interface IVoiceEngine
{
    /// <summary>Raised after an attempt to join a room, with the completion code, the room and the member.</summary>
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
