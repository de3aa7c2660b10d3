using System.Net;
using System.Net.Sockets;

namespace Ordovan.Lanuch.Utils;

/// <summary>
/// The connection to the log server from the remote configuration. While it is switched on, the server gets the
/// client's log messages as datagrams. Changed settings apply from the next start on.
/// </summary>
public static partial class LogSocket
{
    // The settings are stored per game server, so that no server receives the log of games on other servers.
    static string LOGSOCKET_ADDRESS => "LogSocket_Address" + NamedHost.Server;
    static string LOGSOCKET_PORT => "LogSocket_Port" + NamedHost.Server;
    static string LOGSOCKET_EXECUTE => "LogSocket_Execute" + NamedHost.Server;
    const string AllDevices = "*";

    /// <summary>The status that <see cref="SetRemoteLogStatus"/> needs to switch the connection on.</summary>
    public const int SwitchedOn = 1;

    static Socket? clientSocket;
    static string m_address = "";
    static bool m_isExecute;

    static LogSocket() => StaticState.OnReset(Reset);

    /// <summary>Connects to the log server, if the saved settings switch it on.</summary>
    public static void Init()
    {
        m_isExecute = Prefs.Get(LOGSOCKET_EXECUTE, 0) == SwitchedOn;
        LogHelper.LogWarning("RemoteLog Status : ", m_isExecute);
        if (!m_isExecute)
            return;
        m_address = Prefs.Get(LOGSOCKET_ADDRESS, "");
        var port = Prefs.Get(LOGSOCKET_PORT, 0);
        LogHelper.LogWarning("RemoteLog Address : ", m_address, " : ", port);
        if (port != 0 && m_address.Length > 0)
            Connect(m_address, port);
    }

    public static void Connect(string address, int port)
    {
        if (!m_isExecute)
            return;
        var target = IPAddress.Parse(address);
        try
        {
            clientSocket = new(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
            clientSocket.Connect(target, port);
        }
        catch (SocketException fault)
        {
            LogHelper.LogWarning("RemoteLog Connect SocketException : ", fault);
        }
    }

    /// <summary>Sends a message to the log server, if there is a connection. Errors also get a stack trace.</summary>
    public static void Send(int level, string time, string text)
    {
        if (!m_isExecute || clientSocket is not { Connected: true } socket)
            return;
        if (level == LogHelper.Error)
            text += "\n" + Environment.StackTrace;
        var datagram = new EncoderStruct();
        datagram.AddInt(level);
        datagram.AddString(time);
        datagram.AddString(text);
        try
        {
            socket.Send(datagram.Bytes);
        }
        catch (Exception fault) when (fault is SocketException or ObjectDisposedException)
        {
            LogHelper.TraceFile(LogHelper.Warning, "ServerIP cannot find");
            LogHelper.TraceFile(LogHelper.Warning, "Send catch:" + fault.StackTrace + fault.Message);
        }
    }

    /// <summary>Saves whether the log server gets messages from the next start on.</summary>
    /// <param name="status"><see cref="SwitchedOn"/> or another number.</param>
    public static void SetRemoteLogStatus(int status) => Prefs.Set(LOGSOCKET_EXECUTE, status);

    /// <summary>Saves the address of the log server for the next start.</summary>
    public static void SetAddressPort(string address, int port)
    {
        Prefs.Set(LOGSOCKET_ADDRESS, address);
        Prefs.Set(LOGSOCKET_PORT, port);
    }

    /// <summary>
    /// Selects the log server for this device from entries of the form "device address → host:port". The entry "*" is
    /// for all devices without their own.
    /// </summary>
    public static void AddConncetInfo(Dictionary<string, string> servers)
    {
        if (!TryFindServer(GetCurrentIPV4()?.ToString(), out var address, out var port))
            TryFindServer(AllDevices, out address, out port);
        SetAddressPort(address, port);

        bool TryFindServer(string? device, out string host, out int number)
        {
            host = "";
            number = 0;
            if (string.IsNullOrEmpty(device) || !servers.TryGetValue(device, out var server))
                return false;
            var pieces = server.Split(':', StringSplitOptions.RemoveEmptyEntries);
            if (pieces.Length != 2)
                return false;
            host = pieces[0];
            number = Tolerant.Int(pieces[1]);
            return true;
        }
    }

    /// <summary>Returns an IPv4 address of this device, or null if none is found.</summary>
    public static IPAddress? GetCurrentIPV4()
    {
        try
        {
            return Array.Find(Dns.GetHostAddresses(Dns.GetHostName()), a =>
                a.AddressFamily == AddressFamily.InterNetwork
            );
        }
        catch (SocketException)
        {
            return null;
        }
    }

    static void Reset()
    {
        clientSocket?.Dispose();
        clientSocket = null;
        m_address = "";
        m_isExecute = false;
    }
}
