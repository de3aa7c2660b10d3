using System.Net;

namespace Ordovan.Core.Net;

public static class IPEndPointTool
{
    /// <summary>Null for anything but a numeric address and a usable port: a server names no hosts to look up.</summary>
    public static IPEndPoint? GetIPEndPoint(string address, int port) =>
        IPAddress.TryParse(address, out var ip) && port is > 0 and <= IPEndPoint.MaxPort ? new(ip, port) : null;
}
