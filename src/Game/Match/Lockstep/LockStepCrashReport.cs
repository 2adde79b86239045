using System;
using System.Buffers.Binary;
using System.Collections.Generic;
using System.IO;
using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Threading;
using DravGame;
using DravGame.Framework;
using DravNet;

namespace Assets.Scripts;

/// <summary>Uploads the journal of a match to the crash report server after the match's clients have computed different results.</summary>
public static class LockStepCrashReport
{
    const int ConnectTimeout = 5000, WriteTimeout = 10000;

    /// <summary>Longest message body in bytes. The length of a message is sent as two bytes, and includes the op code.</summary>
    const int LongestBody = ushort.MaxValue - GameConst.OpCodeSize;

    /// <summary>
    /// Starts the upload on a thread of its own and returns at once. The caller must not use <paramref name="logs"/> after that.
    /// </summary>
    /// <param name="size">Journal entries per page.</param>
    public static void LogsReportTask(Queue<string> logs, int totalPages, int size, int frameNo, int battleId, battle_crash_toc toc) =>
        new Thread(() => Report(logs, totalPages, size, frameNo, battleId, toc)) { IsBackground = true, Name = "crash report" }.Start();

    public static void Login(NetworkStream ns, List<int> key, int frameNo, int battleId, bool isCrasher)
    {
        var login = new connect_crash_report_server_tos { battle_id = battleId, frame_number = frameNo, is_crasher = isCrasher };
        login.key.AddRange(key);
        DoSend((int)OpCode.REQ_CONNECT_CRASH_REPORT_SERVER_TOS, ProtoUtil.SerializeProto(login), ns);
    }

    public static void SendPages(NetworkStream ns, Queue<string> logs, int totalPages, int size)
    {
        var text = new StringBuilder();
        for (int page = 1; page <= totalPages; page++)
        {
            text.Clear();
            if (page == 1) text.Append(AssetsMgtConst.CurrentVersion).Append(" Build:").Append(AssetsMgtConst.BuildNum).AppendLine();
            for (int i = 0; i < size && logs.TryDequeue(out string? log); i++) text.Append(log);
            var message = new battle_crash_tos { crash_report = text.ToString(), total_page = totalPages, cur_page = page };
            DoSend((int)OpCode.REQ_BATTLE_CRASH_TOS, ProtoUtil.SerializeProto(message), ns);
        }
    }

    public static void DoSend(int opCode, byte[] data, NetworkStream ns)
    {
        if (data.Length > LongestBody) throw new InvalidDataException($"a message of {data.Length} bytes is too long");
        var message = new byte[GameConst.LengthBitSize + GameConst.OpCodeSize + data.Length];
        BinaryPrimitives.WriteUInt16BigEndian(message, (ushort)(data.Length + GameConst.OpCodeSize));
        BinaryPrimitives.WriteInt32BigEndian(message.AsSpan(GameConst.LengthBitSize), opCode);
        data.CopyTo(message, GameConst.LengthBitSize + GameConst.OpCodeSize);
        ns.Write(message);
    }

    static void Report(Queue<string> logs, int totalPages, int size, int frameNo, int battleId, battle_crash_toc toc)
    {
        try
        {
            using var client = new TcpClient { SendTimeout = WriteTimeout };
            using var patience = new CancellationTokenSource(ConnectTimeout);
            client.ConnectAsync(IPAddress.Parse(toc.ip), toc.port, patience.Token).AsTask().GetAwaiter().GetResult();
            using NetworkStream stream = client.GetStream();
            Login(stream, toc.key, frameNo, battleId, toc.is_crasher);
            SendPages(stream, logs, totalPages, size);
        }
        catch (Exception failure)
        {
            MDebug.LogError($"CrashTcpSend: {failure.Message}, {failure.InnerException}");
        }
    }
}
