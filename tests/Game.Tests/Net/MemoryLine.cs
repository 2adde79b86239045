using System;
using System.Collections.Generic;
using DravNet;

namespace Game.Tests.Net;

/// <summary>Both sides of the battle protocol in one process, with simulated faults and time. The same seed causes the same faults.</summary>
public sealed class MemoryLine
{
    const uint Session = 7;

    /// <summary>Simulated seconds between two updates of client and server.</summary>
    public const float Pass = 0.015f;

    readonly PriorityQueue<(RUDP To, byte[] Bytes), double> under = new();
    readonly Random chance = new(3);

    public MemoryLine(RUDP.RecvCallback? arrived = null)
    {
        Client = new RUDP(Session, (bytes, length) => Carry(Server!, bytes, length), arrived);
        Server = new RUDP(Session, (bytes, length) => Carry(Client!, bytes, length));
    }

    public RUDP Client { get; }
    public RUDP Server { get; }

    /// <summary>Share of the datagrams that are lost, from 0 to 1.</summary>
    public double Loss;

    /// <summary>Share of the datagrams that arrive twice, from 0 to 1.</summary>
    public double Doubled;

    /// <summary>Share of the datagrams that are damaged, from 0 to 1.</summary>
    public double Damaged;

    /// <summary>Seconds that a datagram takes in one direction.</summary>
    public double Delay;

    /// <summary>Largest random addition to the delay, in seconds.</summary>
    public double Jitter;

    /// <summary>True while all datagrams are lost.</summary>
    public bool IsCut;

    public double Now { get; private set; }

    /// <summary>Delivers the datagrams that are due and updates client and server, or only the server while the client sleeps.</summary>
    public void Step(bool clientSleeps = false)
    {
        Now += Pass;
        while (under.TryPeek(out _, out double due) && due <= Now)
        {
            var (to, bytes) = under.Dequeue();
            if (!IsCut && !(clientSleeps && to == Client)) to.Recv(bytes, bytes.Length);
        }
        if (!clientSleeps) Client.Update(Pass);
        Server.Update(Pass);
    }

    bool Carry(RUDP to, byte[] bytes, int length)
    {
        for (int copies = chance.NextDouble() < Doubled ? 2 : 1; copies > 0; copies--)
        {
            if (IsCut || chance.NextDouble() < Loss) continue;
            byte[] datagram = bytes[..length];
            if (chance.NextDouble() < Damaged) datagram[chance.Next(length)] ^= (byte)(1 << chance.Next(8));
            under.Enqueue((to, datagram), Now + Delay + Jitter * chance.NextDouble());
        }
        return true;
    }
}
