using DravGame;
using DravNet;
using Xunit;

namespace Game.Tests.Net;

/// <summary>A client in a match over a connection that loses a tenth of all datagrams, with a round trip of about 80 ms.</summary>
public sealed class RoughLineTests
{
    const float Rendered = 0.03f, FrameTime = 0.066f;

    /// <summary>Seconds after which the client has to be close behind the server again.</summary>
    const float Patience = 3;

    const int NotFarBehind = 10;

    readonly MemoryLine line = NewLine();
    readonly RelayedBattle battle;
    DrivenMatch match;
    float sinceFrame;

    public RoughLineTests()
    {
        battle = new RelayedBattle([line.Server]);
        match = Join(line);
    }

    static MemoryLine NewLine() => new() { Loss = 0.1, Delay = 0.03, Jitter = 0.02 };

    [Fact]
    public void LostLinesAndSleepingMachinesPutNoPlayerOutOfStep()
    {
        Play(10);
        Assert.InRange(battle.CurrentFrame - match.Engine.Ticks, 0, NotFarBehind);

        line.IsCut = true;
        Play(5);
        line.IsCut = false;
        CatchUp();

        // The machine of the client sleeps while the server continues.
        for (double end = line.Now + 60; line.Now < end;) Serve(line, clientSleeps: true);
        match.Run.Frames(1, 60);
        CatchUp();

        // A client that was killed starts again with a new connection.
        match.Dispose();
        MemoryLine other = NewLine();
        battle.Reseat(0, other.Server);
        match = Join(other);
        Play(Patience, other);
        Assert.InRange(battle.CurrentFrame - match.Engine.Ticks, 0, NotFarBehind);
        Assert.True(match.Engine.Ticks > 80 / FrameTime);
        Assert.Null(battle.FrameOutOfStep);
        match.Dispose();

        void CatchUp()
        {
            Play(Patience);
            Assert.InRange(battle.CurrentFrame - match.Engine.Ticks, 0, NotFarBehind);
        }
    }

    static DrivenMatch Join(MemoryLine line)
    {
        var match = new DrivenMatch(line: new Connection(line.Client));
        new ProcGame().RegistMsg();
        // The client has sent its request to enter the match twice while the connection was interrupted, and gets two answers.
        match.Run.Expect("rep_enter_battle");
        start_battle_toc start = DrivenMatch.Announcement();
        start.@params.verify_interval = 1;
        match.Announce(start);
        return match;
    }

    void Play(float seconds, MemoryLine? on = null)
    {
        for (float now = 0; now < seconds; now += Rendered)
        {
            if ((int)(now / Rendered) % 7 == 0) DravNetworkManager.SendPlayerOpersPbFromLocal(new PlayerOper
            {
                MovementOper = new MovementOper { MoveDir = now % 2 < 1 ? VInt3.forward : VInt3.right, InputType = (int)InputType.Drag, IsValidDrag = true },
            });
            Serve(on ?? line);
            Serve(on ?? line);
            match.Run.Frames(1, Rendered);
        }
    }

    void Serve(MemoryLine on, bool clientSleeps = false)
    {
        on.Step(clientSleeps);
        battle.Receive();
        sinceFrame += MemoryLine.Pass;
        if (sinceFrame < FrameTime) return;
        sinceFrame -= FrameTime;
        battle.MakeFrame();
    }

    internal sealed class Connection(RUDP line) : RUDPConnection
    {
        public override void Connect(string hostNameOrIp, int port, uint session) { }
        public override void Close() { }
        public override bool IsConnected() => true;
        public override MsgObject? GetMsg() => line.GetUnpackedMessage();
        public override void SendMessage(OpCode opCode, byte[] bytes, int length, bool isReliable) => line.SendMessage(opCode, bytes, length, isReliable);
    }
}
