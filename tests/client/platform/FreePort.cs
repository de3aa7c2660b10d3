using System.Net;
using System.Net.Sockets;

namespace ClientTests.Platform;

static class FreePort
{
    /// <summary>Returns a local port that no program uses.</summary>
    public static int Find()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        return ((IPEndPoint)listener.LocalEndpoint).Port;
    }
}
