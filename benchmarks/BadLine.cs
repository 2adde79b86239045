using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;
using System.Net;
using System.Net.Sockets;
using System.Threading;

namespace Benchmarks;

/// <summary>Simulates a bad connection between clients and servers of this machine: it loses some datagrams and delays the others.</summary>
sealed class BadLine : IDisposable
{
    readonly record struct Travelling(Socket By, EndPoint To, byte[] Bytes);

    /// <summary>The connection of one client: a socket for the side of the client and one for that of the server.</summary>
    sealed class Lane
    {
        public readonly Socket Near = Open(), Far = Open();
        public required EndPoint Server;
        public EndPoint? Client;
    }

    readonly double loss, delay;
    readonly Random chance = new(5);
    readonly List<Lane> lanes = [];
    readonly PriorityQueue<Travelling, double> under = new();
    readonly Stopwatch clock = Stopwatch.StartNew();
    readonly byte[] buffer = new byte[4096];
    Thread? thread;
    volatile bool isClosed;

    /// <param name="loss">Fraction of the datagrams that are lost.</param>
    /// <param name="delay">Delay of each datagram in milliseconds, one way.</param>
    public BadLine(double loss, double delay) => (this.loss, this.delay) = (loss, delay);

    /// <summary>Opens a port that leads to a port of the server. All ports must be opened before <see cref="Start"/>.</summary>
    public int Open(int serverPort)
    {
        var lane = new Lane { Server = new IPEndPoint(IPAddress.Loopback, serverPort) };
        lanes.Add(lane);
        return ((IPEndPoint)lane.Near.LocalEndPoint!).Port;
    }

    public void Start()
    {
        thread = new Thread(Run) { IsBackground = true, Priority = ThreadPriority.AboveNormal };
        thread.Start();
    }

    public void Dispose()
    {
        isClosed = true;
        thread?.Join();
        foreach (Lane lane in lanes)
        {
            lane.Near.Dispose();
            lane.Far.Dispose();
        }
    }

    static Socket Open()
    {
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        socket.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        return socket;
    }

    void Run()
    {
        var ends = lanes.SelectMany(static lane => new[] { (Socket: lane.Near, lane), (Socket: lane.Far, lane) })
            .ToDictionary(static end => end.Socket, static end => end.lane);
        while (!isClosed)
        {
            var ready = ends.Keys.ToList();
            Socket.Select(ready, null, null, 500);
            foreach (Socket end in ready) Take(end, ends[end]);
            while (under.TryPeek(out Travelling datagram, out double due) && due <= clock.Elapsed.TotalMilliseconds)
            {
                under.Dequeue();
                datagram.By.SendTo(datagram.Bytes, datagram.To);
            }
        }
    }

    void Take(Socket end, Lane lane)
    {
        EndPoint from = new IPEndPoint(IPAddress.Any, 0);
        int length = end.ReceiveFrom(buffer, ref from);
        bool isClient = end == lane.Near;
        if (isClient) lane.Client = from;
        if (chance.NextDouble() < loss || lane.Client is null) return;
        under.Enqueue(new Travelling(isClient ? lane.Far : lane.Near, isClient ? lane.Server : lane.Client, buffer[..length]),
            clock.Elapsed.TotalMilliseconds + delay);
    }
}
