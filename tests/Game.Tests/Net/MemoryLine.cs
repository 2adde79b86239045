using System;
using System.Collections.Generic;
using DravNet;

namespace Game.Tests.Net;

/// <summary>
/// Two ends of the battle protocol in one process, on a line with faults and a clock of its own. The same seed gives the
/// same faults.
/// </summary>
public sealed class MemoryLine
{
    const uint Session = 7;

    /// <summary>Seconds of a pass.</summary>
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

    /// <summary>Shares of the datagrams.</summary>
    public double Loss, Doubled, Damaged;

    /// <summary>Seconds, one way. So much of it is by chance.</summary>
    public double Delay, Jitter;

    /// <summary>Nothing gets through.</summary>
    public bool IsCut;

    public double Now { get; private set; }

    /// <summary>One pass at both ends, or at one while the other sleeps.</summary>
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
