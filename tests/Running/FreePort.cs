using System.Collections.Generic;
using System.Net;
using System.Net.Sockets;

namespace Testing;

/// <summary>TCP ports for the servers of tests.</summary>
static class FreePort
{
    /// <summary>Sockets that keep the ports of this process.</summary>
    static readonly List<Socket> marks = [];

    /// <summary>
    /// Finds a free TCP port below the range for outgoing connections, which could take it before the servers do. Tests in other processes do not get it until
    /// this process ends.
    /// </summary>
    public static int Find()
    {
        while (true)
        {
            int port = System.Random.Shared.Next(20000, 32000);
            var mark = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
            try
            {
                // The UDP port of the same number shows other processes that this one uses the TCP port.
                mark.Bind(new IPEndPoint(IPAddress.Loopback, port));
                using var free = new TcpListener(IPAddress.Loopback, port);
                free.Start();
            }
            catch (SocketException)
            {
                mark.Dispose();
                continue;
            }
            marks.Add(mark);
            return port;
        }
    }
}
