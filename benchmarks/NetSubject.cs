using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;
using System.Threading;
using DravGame;
using DravNet;
using LiteNetLib;
using NetManager = LiteNetLib.NetManager;

namespace Benchmarks;

/// <summary>
/// Measures how long a small message takes from a server to its clients when one is sent every 66 ms, on a line that loses a tenth of
/// all datagrams and takes 80 ms there and back: with our protocol and with a well-known library, at the same time on the same line.
/// </summary>
static class NetSubject
{
    const int Clients = 30, Interval = 66, Size = 60, Seconds = 12, WarmUp = 2;
    const double Loss = 0.1, OneWay = 40;

    [Subject("net")]
    static void Measure(Bench bench)
    {
        if (!bench.Wants("net.delay") && !bench.Wants("net.delay.litenetlib")) return;
        using var line = new BadLine(Loss, OneWay);
        using var ours = new Ours(line);
        using var theirs = new Theirs(line);
        line.Start();
        ours.Connect();
        theirs.Connect();

        var clock = Stopwatch.StartNew();
        var body = new byte[Size];
        for (int sent = 0; clock.Elapsed.TotalSeconds < Seconds; Thread.Sleep(1))
        {
            ours.Take();
            // Spreads the messages to the clients evenly over the interval, instead of sending all at once.
            for (; sent < clock.Elapsed.TotalMilliseconds * Clients / Interval; sent++)
            {
                BitConverter.TryWriteBytes(body, Stopwatch.GetTimestamp());
                ours.Send(sent % Clients, body);
                theirs.Send(sent % Clients, body);
            }
            if (clock.Elapsed.TotalSeconds > WarmUp) continue;
            ours.Delays.Clear();
            theirs.Forget();
        }
        PrintDelays("net.delay", ours.Delays);
        PrintDelays("net.delay.litenetlib", theirs.Delays);

        void PrintDelays(string name, IEnumerable<double> delays)
        {
            double[] sorted = [.. delays.Order()];
            bench.Print(name, sorted.Average(), "ms");
            bench.Print(name + ".99", sorted[sorted.Length * 99 / 100], "ms at the 99th percentile");
        }
    }

    static double DelayOf(ReadOnlySpan<byte> body) => Stopwatch.GetElapsedTime(BitConverter.ToInt64(body)).TotalMilliseconds;

    /// <summary>Sends and receives messages as the battle server and the client of the game do.</summary>
    sealed class Ours : IDisposable
    {
        readonly RUDPListener server = new();
        readonly RUDP[] lines;
        readonly RUDPConnection[] clients = new RUDPConnection[Clients];
        readonly int[] ports;
        readonly Thread thread;
        volatile bool isClosed;

        public Ours(BadLine line)
        {
            lines = [.. Enumerable.Range(1, Clients).Select(session => server.Admit((uint)session))];
            ports = [.. lines.Select(_ => line.Open(server.Port))];
            thread = new Thread(Run) { IsBackground = true };
        }

        public List<double> Delays { get; } = [];

        public void Connect()
        {
            thread.Start();
            for (int i = 0; i < Clients; i++) (clients[i] = new RUDPConnection()).Connect("127.0.0.1", ports[i], (uint)i + 1);
        }

        public void Send(int client, byte[] body) => lines[client].SendMessage(OpCode.REP_ENTER_BATTLE_TOC, body, true);

        public void Take()
        {
            foreach (RUDPConnection client in clients)
            {
                while (client.GetMsg() is { } message)
                {
                    using (message) if (message.msgID == OpCode.REP_ENTER_BATTLE_TOC) Delays.Add(DelayOf(message.msgBody));
                }
            }
        }

        public void Dispose()
        {
            isClosed = true;
            thread.Join();
            Array.ForEach(clients, static client => client.Close());
            server.Dispose();
        }

        void Run()
        {
            long last = Stopwatch.GetTimestamp();
            while (!isClosed)
            {
                long now = Stopwatch.GetTimestamp();
                server.Update((float)Stopwatch.GetElapsedTime(last, now).TotalSeconds);
                last = now;
                Thread.Sleep(LocalServers.MatchPass);
            }
        }
    }

    sealed class Theirs : IDisposable
    {
        const string Key = "bench";

        readonly NetManager server;
        readonly NetManager[] clients = new NetManager[Clients];
        readonly NetPeer[] peers = new NetPeer[Clients];
        readonly int[] ports;
        int connected;

        public Theirs(BadLine line)
        {
            var listener = new EventBasedNetListener();
            listener.ConnectionRequestEvent += static request => request.AcceptIfKey(Key);
            listener.PeerConnectedEvent += peer => peers[connected++] = peer;
            server = new NetManager(listener) { UnsyncedEvents = true };
            server.Start();
            ports = [.. peers.Select(_ => line.Open(server.LocalPort))];
        }

        public List<double> Delays { get; } = [];

        public void Forget()
        {
            lock (Delays) Delays.Clear();
        }

        public void Connect()
        {
            for (int i = 0; i < Clients; i++)
            {
                var listener = new EventBasedNetListener();
                listener.NetworkReceiveEvent += (_, reader, _, _) => { lock (Delays) Delays.Add(DelayOf(reader.GetRemainingBytes())); };
                clients[i] = new NetManager(listener) { UnsyncedEvents = true };
                clients[i].Start();
                clients[i].Connect("127.0.0.1", ports[i], Key);
            }
            SpinWait.SpinUntil(() => connected == Clients, 10_000);
        }

        public void Send(int client, byte[] body) => peers[client].Send(body, DeliveryMethod.ReliableOrdered);

        public void Dispose()
        {
            Array.ForEach(clients, static client => client.Stop());
            server.Stop();
        }
    }
}
