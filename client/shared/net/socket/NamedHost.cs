using System.Net;
using System.Net.Sockets;

namespace ClientNet;

/// <summary>
/// A server behind a router that forwards its ports knows only its address in its own network, and tells that one. Whoever named the
/// server from outside finds all of it at the address that he named.
/// </summary>
public static class NamedHost
{
    const byte UniqueLocal = 0xFC, UniqueLocalMask = 0xFE;

    /// <summary>The host that the player named, as a number or a name; empty when he named none.</summary>
    public static string Name { get; set; } = "";

    /// <summary>On one computer, or behind one router, it tells the servers of several people apart.</summary>
    public static int Port { get; set; }

    /// <summary>By which the game knows a server again; empty when the player named none.</summary>
    public static string Server => Name.Length == 0 ? "" : $"{Name.Replace(':', '-')}-{Port}";

    /// <summary>
    /// Where the game keeps what a server may write or read: its updates, its list of servers, its land, what players wrote to each other there, the
    /// errors that arose there. Each that the player named has a folder of its own, so that it changes nothing on others and hears nothing of them.
    /// </summary>
    public static string Folder => Name.Length == 0 ? Host.UserFolder : $"{Host.UserFolder}/servers/{Server}";

    static bool IsOutside => Name.Length > 0 && !(IPAddress.TryParse(Name, out var ip) && IsInner(ip));

    /// <summary>Where to connect, when a server tells this place.</summary>
    public static async Task<IPEndPoint> Reach(IPEndPoint told)
    {
        if (!IsOutside || !IsInner(told.Address)) return told;
        // The player chose this name: none that a server tells is ever looked up.
        var all = IPAddress.TryParse(Name, out var ip) ? [ip] : await Dns.GetHostAddressesAsync(Name);
        return Array.Find(all, one => one.AddressFamily == told.AddressFamily && !IsInner(one)) is { } found ? new(found, told.Port) : told;
    }

    /// <summary>The same for the address of a page.</summary>
    public static string Reach(string page) =>
        IsOutside && Uri.TryCreate(page, UriKind.Absolute, out var told) && IPAddress.TryParse(told.Host, out var ip) && IsInner(ip)
            ? new UriBuilder(told) { Host = Name }.Uri.ToString() : page;

    /// <summary>Only machines of the same network can reach it.</summary>
    static bool IsInner(IPAddress ip)
    {
        if (IPAddress.IsLoopback(ip) || ip.IsIPv6LinkLocal) return true;
        var bytes = ip.GetAddressBytes();
        return ip.AddressFamily == AddressFamily.InterNetworkV6 ? (bytes[0] & UniqueLocalMask) == UniqueLocal
            : (bytes[0], bytes[1]) is (10, _) or (192, 168) or (169, 254) or (172, >= 16 and < 32);
    }
}
