namespace Ordovan.GameLogic.Net;

/// <summary>Data about the connection and the login that many features need.</summary>
public static class GameNetData
{
    static GameNetData() =>
        StaticState.OnReset(() =>
        {
            ChatAddr = RoleName = QuorlAccount = ValidateString = RoomValidateString = "";
            CreateRole = false;
            ChatPort = ServerId = 0;
        });

    public static string ChatAddr { get; set; } = "";
    public static int ChatPort { get; set; }

    /// <summary>The name of the account with which the player logs in.</summary>
    public static string User => NetServerInfo.GetCurrentServer().strUserName;

    /// <summary>
    /// The address of the gateway that the player has chosen, and after its answer that of the game server.
    /// </summary>
    public static string ServerIp => NetServerInfo.GetCurrentServer().strServerIP;
    public static int ServerId { get; set; }
    public static string RoleName { get; set; } = "";

    /// <summary>The account of the current role.</summary>
    public static string QuorlAccount { get; set; } = "";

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
