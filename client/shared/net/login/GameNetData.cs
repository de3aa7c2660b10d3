namespace Ordovan.GameLogic.Net;

public enum ServerType
{
    GameServer = 0,
    FightServer = 1,
}

/// <summary>The address of a server and the account to log in with.</summary>
public sealed class NetServerInfo
{
    static readonly Dictionary<ServerType, NetServerInfo> mServerList = [];
    static ServerType curConnectServerType;

    static NetServerInfo() =>
        StaticState.OnReset(() =>
        {
            mServerList.Clear();
            curConnectServerType = ServerType.GameServer;
        });

    public string strServerIP { get; set; } = "";
    public int iPort { get; set; }
    public string strUserName { get; set; } = "";

    /// <summary>The player's password. It is only kept in memory for the login and never saved.</summary>
    public string strPassword { get; set; } = "";

    public static NetServerInfo GetServer(ServerType type)
    {
        if (!mServerList.TryGetValue(type, out var server))
            mServerList.Add(type, server = new());
        return server;
    }

    public static NetServerInfo GetCurrentServer() => GetServer(curConnectServerType);

    public static NetServerInfo SetCurServer(ServerType type)
    {
        curConnectServerType = type;
        return GetCurrentServer();
    }
}

/// <summary>Data about the connection and the login that many features need.</summary>
public static class GameNetData
{
    static GameNetData() =>
        StaticState.OnReset(() =>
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

    /// <summary>The account of the current role.</summary>
    public static string QuorlAccount { get; set; } = "";

    /// <summary>
    /// The ticket from the server or the platform with which the client logs in instead of the password.
    /// </summary>
    public static string ValidateString { get; set; } = "";

    /// <summary>The ticket for a battle room while the player is in one, otherwise empty.</summary>
    public static string RoomValidateString { get; set; } = "";

    /// <summary>Whether the player is in a battle room, a server that is only for battles.</summary>
    public static bool FightState => RoomValidateString.Length > 0;

    public static bool CreateRole { get; set; }
}
