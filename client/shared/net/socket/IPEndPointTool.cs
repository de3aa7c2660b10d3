using System.Net;

namespace Ordovan.Core.Net;

/// <summary>Reads the addresses of servers.</summary>
public static class IPEndPointTool
{
    /// <summary>
    /// Returns null unless the address is numeric and the port is valid, because host names from a server must not be
    /// looked up.
    /// </summary>
    public static IPEndPoint? GetIPEndPoint(string address, int port) =>
        IPAddress.TryParse(address, out var ip) && port is > 0 and <= IPEndPoint.MaxPort ? new(ip, port) : null;
}
