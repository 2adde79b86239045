using System;
using System.Collections.Generic;
using DravGame;
using Xunit;

namespace Game.Tests.Presentation;

public sealed class VoiceTests : IDisposable
{
    readonly Service service = new();
    readonly CloudVoiceImp voice;
    readonly List<int> codes = [];

    public VoiceTests()
    {
        DravNetworkManager.Instance.SetMainSocketPlayer(new SocketPlayer(7, "Me", 1, 1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0));
        voice = new CloudVoiceImp(service);
        voice.Init();
    }

    public void Dispose()
    {
        DravNetworkManager.Instance.SetMainSocketPlayer(null);
        MessageManager.UnRegistMessage(MessageLocal.OpenMicError, Hear);
    }

    [Fact]
    public void AVoiceRoomIsJoinedWhenThePlayerOpensTheMicrophone()
    {
        voice.JoinTeamRoom("9_1");
        Assert.Empty(service.Calls);
        voice.OpenMic();
        voice.OpenSpeaker();
        voice.CloseSpeaker();
        Assert.False(voice.IsInRoom());
        service.Join(1, "9_1");
        Assert.True(voice is { } talking && talking.IsInRoom() && talking.IsMicOpen() && !talking.IsSpeakerOpen());
        voice.QuitRoom();
        Assert.Equal(["join 9_1", "join 9_1", "mic", "quit 9_1"], service.Calls);
    }

    [Fact]
    public void APlayerWhoLeavesAVoiceRoomBeforeItOpensIsNotHeard()
    {
        voice.JoinTeamRoom("9_1");
        voice.OpenMic();
        voice.QuitRoom();
        service.Join(1, "9_1");
        Assert.Equal(["join 9_1", "quit 9_1"], service.Calls);
        Assert.False(voice.IsInRoom() || voice.IsMicOpen());
    }

    [Fact]
    public void AMicrophoneThatDoesNotOpenIsTold()
    {
        MessageManager.RegistMessage(MessageLocal.OpenMicError, Hear);
        service.MicCode = 5;
        voice.JoinTeamRoom("9_1");
        voice.OpenMic();
        service.Join(1, "9_1");
        Assert.Equal([5], codes);
        Assert.False(voice.IsMicOpen());
    }

    [Fact]
    public void VoiceChatWithoutAServiceDoesNothing()
    {
        var silent = new CloudVoiceImp(null);
        silent.Init();
        silent.JoinTeamRoom("9_1");
        silent.OpenMic();
        silent.Update();
        silent.QuitRoom();
        Assert.False(silent.IsVoiceEngineOk() || silent.IsMicOpen());
    }

    void Hear(Message message) => codes.Add(message.GetParam<int>(0));

    sealed class Service : IVoiceEngine
    {
        public readonly List<string> Calls = [];
        public int MicCode;

        public event Action<int, string, int>? RoomJoined;

        public void Join(int code, string room) => RoomJoined!(code, room, 0);
        public void SetServer(string address) { }
        public int SetPlayer(string appId, string appKey, string openId) => openId == "7" ? 0 : 1;
        public int Init() => 0;
        public int SetRealTimeMode() => 0;
        public int JoinTeamRoom(string name, int timeout) => Note("join " + name);
        public int JoinNationalRoom(string name, int role, int timeout) => 0;
        public int QuitRoom(string name, int timeout) => Note("quit " + name);
        public int CloseMic() => 0;
        public int OpenSpeaker() => 0;
        public int CloseSpeaker() => 0;
        public void Pause() { }
        public void Resume() { }
        public void Poll() { }

        public int OpenMic()
        {
            if (MicCode == 0) Note("mic");
            return MicCode;
        }

        int Note(string call)
        {
            Calls.Add(call);
            return 0;
        }
    }
}
