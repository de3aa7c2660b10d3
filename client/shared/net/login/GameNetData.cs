namespace Ordovan.GameLogic.Net;

public enum ServerType { GameServer = 0, FightServer = 1 }

/// <summary>Where the client connects to, and as whom.</summary>
public sealed class NetServerInfo
{
    static readonly Dictionary<ServerType, NetServerInfo> mServerList = [];
    static ServerType curConnectServerType;

    static NetServerInfo() => StaticState.OnReset(() =>
    {
        mServerList.Clear();
        curConnectServerType = ServerType.GameServer;
    });

    public string strServerIP { get; set; } = "";
    public int iPort { get; set; }
    public string strUserName { get; set; } = "";
    /// <summary>Kept for the login only; never written out.</summary>
    public string strPassword { get; set; } = "";

    public static NetServerInfo GetServer(ServerType type)
    {
        if (!mServerList.TryGetValue(type, out var server)) mServerList.Add(type, server = new());
        return server;
    }

    public static NetServerInfo GetCurrentServer() => GetServer(curConnectServerType);

    public static NetServerInfo SetCurServer(ServerType type)
    {
        curConnectServerType = type;
        return GetCurrentServer();
    }
}

/// <summary>What many features want to know of the connection and the login.</summary>
public static class GameNetData
{
    static GameNetData() => StaticState.OnReset(() =>
    {
        ChatAddr = User = Password = ServerIp = RoleName = QuorlAccount = ValidateString = RoomValidateString = "";
        CreateRole = false;
        ChatPort = ServerId = Port = 0;
    });

    public static string ChatAddr { get; set; } = "";
    public static int ChatPort { get; set; }
    public static string User { get; set; } = "";
    public static string Password { get; set; } = "";
    public static string ServerIp { get; set; } = "";
    public static int ServerId { get; set; }
    public static int Port { get; set; }
    public static string RoleName { get; set; } = "";
    /// <summary>The account of the role in play.</summary>
    public static string QuorlAccount { get; set; } = "";
    /// <summary>A ticket from the server or the platform that stands in for the password.</summary>
    public static string ValidateString { get; set; } = "";
    /// <summary>The ticket for a room in which only battles are fought.</summary>
    public static string RoomValidateString { get; set; } = "";
    /// <summary>The player is in such a room.</summary>
    public static bool FightState => RoomValidateString.Length > 0;
    public static bool CreateRole { get; set; }
}
