namespace Ordovan.GameLogic.Net;

/// <summary>Data about the connection and the login that many features need.</summary>
public static class GameNetData
{
    static GameNetData() =>
        StaticState.OnReset(() =>
        {
            ChatAddr = ValidateString = RoomValidateString = "";
            CreateRole = false;
            ChatPort = 0;
        });

    public static string ChatAddr { get; set; } = "";
    public static int ChatPort { get; set; }

    /// <summary>The name of the account with which the player logs in.</summary>
    public static string User => NetServerInfo.GetCurrentServer().strUserName;

    /// <summary>
    /// The address of the gateway that the player has chosen, and after its answer that of the game server.
    /// </summary>
    public static string ServerIp => NetServerInfo.GetCurrentServer().strServerIP;

    /// <summary>The id of the game server. Before the player is in the game, it is that of the chosen one.</summary>
    public static int ServerId => API.Role.Inited ? API.Role.ServerID : Tolerant.Int(Config.serverId);

    public static string RoleName => API.Role.Name;

    /// <summary>The account of the current role.</summary>
    public static string QuorlAccount => API.Role.Account;

    /// <summary>
    /// The ticket from the server or the platform with which the client logs in instead of the password.
    /// </summary>
    public static string ValidateString { get; set; } = "";

    // ---------- not in use

    public static string Password => NetServerInfo.GetCurrentServer().strPassword;
    public static int Port => NetServerInfo.GetCurrentServer().iPort;

    /// <summary>The ticket for a battle room, or empty if the player isn't in one.</summary>
    public static string RoomValidateString { get; set; } = "";

    /// <summary>Whether the player is in a battle room, a server that is only for battles.</summary>
    public static bool FightState => RoomValidateString.Length > 0;

    public static bool CreateRole { get; set; }
}
