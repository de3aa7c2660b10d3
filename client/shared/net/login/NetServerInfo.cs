namespace Ordovan.GameLogic.Net;

/// <summary>The servers to which the client can connect to play.</summary>
public enum ServerType
{
    GameServer = 0,

    /// <summary>Not in use: a server for battles.</summary>
    FightServer = 1,
}

/// <summary>
/// The address of a server and the account to log in with, as the current connection uses them. What the player chooses
/// for the next login is in <see cref="LoginDataManager"/>.
/// </summary>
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

    public string strPassword { get; set; } = "";

    /// <summary>Returns the address and account for a kind of server. They are empty until they are set.</summary>
    public static NetServerInfo GetServer(ServerType type)
    {
        if (!mServerList.TryGetValue(type, out var server))
            mServerList.Add(type, server = new());
        return server;
    }

    /// <summary>Returns the address and account for the server that was last selected.</summary>
    public static NetServerInfo GetCurrentServer() => GetServer(curConnectServerType);

    /// <summary>Selects the kind of server to connect to, and returns its address and account.</summary>
    public static NetServerInfo SetCurServer(ServerType type)
    {
        curConnectServerType = type;
        return GetCurrentServer();
    }
}
