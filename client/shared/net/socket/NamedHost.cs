using System.Net;
using System.Net.Sockets;

namespace ClientNet;

/// <summary>
/// The server that the player has entered by its address. A server behind a router only knows its address in the local
/// network and sends that one to its clients. If the player has entered the server's public address, the client uses it
/// instead.
/// </summary>
public static class NamedHost
{
    const byte UniqueLocal = 0xFC;
    const byte UniqueLocalMask = 0xFE;

    /// <summary>The IP address or host name that the player has entered, or an empty text if there is none.</summary>
    public static string Name { get; set; } = "";

    /// <summary>
    /// The port of the server. It distinguishes the servers of several people on one computer or behind one router.
    /// </summary>
    public static int Port { get; set; }

    /// <summary>
    /// The name under which the client stores data about this server. Empty if the player hasn't entered a server.
    /// </summary>
    public static string Server => Name.Length == 0 ? "" : $"{Name.Replace(':', '-')}-{Port}";

    /// <summary>
    /// The folder for everything that a server can write or read: updates, the server list, its land, the players'
    /// chats and error reports. Each server that the player has entered has its own folder, so that it can neither
    /// change nor read the data of other servers.
    /// </summary>
    public static string Folder => Name.Length == 0 ? Host.UserFolder : $"{Host.UserFolder}/servers/{Server}";

    /// <summary>
    /// Whether the player has entered a server that can be outside of the local network. This is also the case for
    /// every host name.
    /// </summary>
    static bool IsOutside => Name.Length > 0 && !(IPAddress.TryParse(Name, out var ip) && IsInLocalNetwork(ip));

    /// <summary>
    /// Returns the address at which the client can reach a server, for an address that a server has sent. It differs if
    /// the sent address is only valid in the server's local network.
    /// </summary>
    public static async Task<IPEndPoint> FindReachable(IPEndPoint sentAddress)
    {
        if (!IsOutside || !IsInLocalNetwork(sentAddress.Address))
            return sentAddress;
        // This name may be looked up because the player has entered it. Names from a server are never looked up.
        var addresses = IPAddress.TryParse(Name, out var ip) ? [ip] : await Dns.GetHostAddressesAsync(Name);
        var publicAddress = Array.Find(addresses, address =>
            address.AddressFamily == sentAddress.AddressFamily && !IsInLocalNetwork(address)
        );
        return publicAddress == null ? sentAddress : new(publicAddress, sentAddress.Port);
    }

    /// <summary>
    /// Returns the address at which the client can reach a web page, for an address that a server has sent. It differs
    /// if the sent address is only valid in the server's local network.
    /// </summary>
    public static string FindReachable(string page)
    {
        if (!IsOutside || !Uri.TryCreate(page, UriKind.Absolute, out var sentAddress))
            return page;
        if (!IPAddress.TryParse(sentAddress.Host, out var ip) || !IsInLocalNetwork(ip))
            return page;
        return new UriBuilder(sentAddress) { Host = Name }.Uri.ToString();
    }

    /// <summary>Returns whether an address can only be reached from within the same network.</summary>
    static bool IsInLocalNetwork(IPAddress ip)
    {
        if (IPAddress.IsLoopback(ip) || ip.IsIPv6LinkLocal)
            return true;
        var bytes = ip.GetAddressBytes();
        return ip.AddressFamily == AddressFamily.InterNetworkV6
            ? (bytes[0] & UniqueLocalMask) == UniqueLocal
            : (bytes[0], bytes[1]) is (10, _) or (192, 168) or (169, 254) or (172, >= 16 and < 32);
    }
}
