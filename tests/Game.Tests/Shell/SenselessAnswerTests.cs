using System;
using System.Linq;
using DravGame;
using DravNet;
using Engine.Scenes;
using Game.Tests.Net;
using Xunit;

namespace Game.Tests.Shell;

public sealed class SenselessAnswerTests
{
    /// <summary>High bytes of the message codes for the session and for running matches: these messages lead away from the lobby.</summary>
    static readonly int[] elsewhere = [0x10, 0x30, 0x31, 0x32, 0x33, 0xFF];

    [Fact]
    public void TheLobbyStaysUsableWhateverTheServerSays()
    {
        using var client = new ClientRun();
        client.Run.Expect("");
        client.Enter();
        client.Until(ClientRun.Home + "Friends/All");
        var server = new GameServer();
        NetManager.Instance.tcp = server;
        OpCode[] answers = [.. Enum.GetValues<OpCode>()
            .Where(static code => code.ToString().StartsWith("REP_") && !elsewhere.Contains((int)code >> 8) && code != OpCode.REP_PLAYER_LOGOUT_TOC)];
        byte[][] bodies = [[], [0x08, 0xFF, 0xFF], [0x0A, 0x02, 0x08, 0x01], [0x08, 0x01, 0x12, 0x01, 0x3C]];
        foreach (byte[] body in bodies)
            foreach (OpCode answer in answers)
            {
                server.Say(answer, body);
                server.Say(answer, body);
                client.Run.Frames();
            }
        client.Run.Frames(100);
        foreach (string panel in new[] { "PopupPanel", "MatchConfirmPanel", "QuestionPanel" }) DravUIManager.Instance.ClosePanel(panel);
        if (World.Find("GuiCamera/RoomMatchPanel") is not null) Kessbar.Util.CallMethod("IntroUICtrl", "Awake", []);
        Kessbar.Util.CallMethod("FriendCtrl", "Awake", []);
        client.Run.Frames(5);
        Assert.True(World.Find("GuiCamera/FriendPanel/Canvas/Panel/Ask")!.ActiveInScene);
    }
}
