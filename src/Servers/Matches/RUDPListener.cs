using System;
using System.Buffers.Binary;
using System.Collections.Generic;
using System.Net;
using System.Net.Sockets;
using DravNet;

namespace DravGame;

/// <summary>Server side of the battle protocol: one UDP socket for the connections of all players.</summary>
sealed class RUDPListener : IDisposable
{
    /// <summary>Greatest number of datagrams that are read in one update, so that a flood does not keep the server from sending.</summary>
    const int MostDatagrams = 4096;

    const int MostUnread = 1024, SessionAt = 2, LargestDatagram = 4096;

    readonly Socket socket = new(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp) { Blocking = false };
    readonly Dictionary<uint, Peer> peers = [];
    readonly byte[] buffer = new byte[LargestDatagram];
    readonly SocketAddress sender = new(AddressFamily.InterNetwork);

    /// <param name="port">Number of the UDP port; 0 takes a free one.</param>
    public RUDPListener(int port = 0)
    {
        socket.ReceiveBufferSize = socket.SendBufferSize = 1 << 20;
        socket.Bind(new IPEndPoint(IPAddress.Loopback, port));
    }

    public int Port => ((IPEndPoint)socket.LocalEndPoint!).Port;

    /// <summary>Opens the connection of a session. Datagrams of unknown sessions are dropped.</summary>
    public RUDP Admit(uint session)
    {
        var peer = new Peer();
        peer.Line = new RUDP(session, (bytes, length) => Send(peer, bytes, length));
        peers.Add(session, peer);
        return peer.Line;
    }

    public void Dismiss(uint session)
    {
        if (peers.Remove(session, out Peer? peer)) peer.Line.Close();
    }

    public void Update(float seconds)
    {
        for (int i = 0; i < MostDatagrams && Receive(out int length); i++)
        {
            if (length < SessionAt + sizeof(uint) || !peers.TryGetValue(BinaryPrimitives.ReadUInt32BigEndian(buffer.AsSpan(SessionAt)), out Peer? peer))
                continue;
            if (peer.Line.Unread >= MostUnread || !peer.Line.Recv(buffer, length) || sender.Equals(peer.Address)) continue;
            // A client that was started anew sends from another port.
            peer.Address = new SocketAddress(AddressFamily.InterNetwork);
            sender.Buffer.CopyTo(peer.Address.Buffer);
        }
        foreach (Peer peer in peers.Values) peer.Line.Update(seconds);
    }

    public void Dispose() => socket.Dispose();

    bool Receive(out int length)
    {
        length = 0;
        try
        {
            if (!socket.Poll(0, SelectMode.SelectRead)) return false;
            length = socket.ReceiveFrom(buffer, SocketFlags.None, sender);
            return true;
        }
        catch (SocketException)
        {
            // Receiving fails after an earlier datagram went to a client that is gone, and for a datagram that is too long. Others may be waiting.
            return true;
        }
    }

    bool Send(Peer peer, byte[] bytes, int length)
    {
        if (peer.Address is not { } address) return false;
        try
        {
            return socket.SendTo(bytes.AsSpan(0, length), SocketFlags.None, address) == length;
        }
        catch (SocketException)
        {
            return false;
        }
    }

    sealed class Peer
    {
        public RUDP Line = null!;
        public SocketAddress? Address;
    }
}
