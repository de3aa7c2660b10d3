namespace Ordovan.GameLogic.Net;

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

    /// <summary>The name of the account with which the player logs in.</summary>
    public static string User { get; set; } = "";
    public static string Password { get; set; } = "";

    /// <summary>
    /// The address of the gateway that the player has chosen, and after its answer that of the game server.
    /// </summary>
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

    /// <summary>Not in use: the ticket for a battle room, or empty if the player isn't in one.</summary>
    public static string RoomValidateString { get; set; } = "";

    /// <summary>Not in use: whether the player is in a battle room, a server that is only for battles.</summary>
    public static bool FightState => RoomValidateString.Length > 0;

    /// <summary>Not in use.</summary>
    public static bool CreateRole { get; set; }
}
