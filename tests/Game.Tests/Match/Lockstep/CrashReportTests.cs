using System.Collections.Generic;
using System.IO;
using System.Net;
using System.Net.Sockets;
using System.Threading;
using Assets.Scripts;
using DravGame;
using DravNet;
using Xunit;

namespace Game.Tests;

public sealed class CrashReportTests
{
    [Fact]
    public void TheJournalGoesInPagesToTheServerThatTheNoticeNames()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        using var match = new DrivenMatch();
        match.Announce(DrivenMatch.Announcement(debug: true));
        match.Play(40);
        Notify(((IPEndPoint)listener.LocalEndpoint).Port, frame: 25);

        using TcpClient client = listener.AcceptTcpClient();
        using NetworkStream stream = client.GetStream();
        stream.ReadTimeout = 30_000;
        var login = Read<connect_crash_report_server_tos>(stream, OpCode.REQ_CONNECT_CRASH_REPORT_SERVER_TOS);
        Assert.Equal((77, 25, true), (login.battle_id, login.frame_number, login.is_crasher));
        Assert.Equal([3, 4], login.key);
        for (int page = 1; page <= 3; page++)
        {
            var sent = Read<battle_crash_tos>(stream, OpCode.REQ_BATTLE_CRASH_TOS);
            Assert.Equal((3, page), (sent.total_page, sent.cur_page));
            Assert.Equal(page == 1, sent.crash_report.Contains(" Build:"));
            Assert.NotEqual("", sent.crash_report);
        }
        Assert.Equal(-1, stream.ReadByte());
    }

    [Fact]
    public void AServerThatIsNotThereCostsOneLine()
    {
        using var log = new LogLines();
        var notice = new battle_crash_toc { ip = "127.0.0.1", port = 1 };
        LockStepCrashReport.LogsReportTask(new Queue<string>(), 1, 10, 1, 1, notice);
        Assert.True(SpinWait.SpinUntil(() => log.Count > 0, 30_000));
        Assert.StartsWith("CrashTcpSend: ", Assert.Single(log));
    }

    static void Notify(int port, int frame)
    {
        byte[] body = ProtoUtil.SerializeProto(new battle_crash_toc { ip = "127.0.0.1", port = port, frame_number = frame, is_crasher = true, key = { 3, 4 } });
        using MsgObject notice = MsgObject.Create(OpCode.REP_BATTLE_CRASH_TOC, body, 0, body.Length);
        Lockstep.Instance.OnReceiveBattleCrashNotify(notice);
    }

    static T Read<T>(Stream stream, OpCode code)
    {
        var header = new byte[6];
        stream.ReadExactly(header);
        Assert.Equal((int)code, (header[2] << 24) + (header[3] << 16) + (header[4] << 8) + header[5]);
        var body = new byte[(header[0] << 8) + header[1] - 4];
        stream.ReadExactly(body);
        return ProtoUtil.DeserializeProto<T>(body);
    }
}
