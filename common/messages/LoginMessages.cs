namespace Common;

/// <summary>How a client logs in. With a ticket, another server vouches for the player.</summary>
public enum LoginWay
{
    Password = 1,
    Ticket = 2,
    Shield = 4,
    QrCode = 7,
    Reconnect = 100,
}

/// <summary>The version that a client sends when it logs in.</summary>
public static class LoginVersion
{
    /// <summary>The version of clients without a verification library.</summary>
    public const int Usual = 768;
}

/// <summary>How the client shows the server that it is still connected.</summary>
public enum BeatType
{
    None = 0,

    /// <summary>The client sends a message from time to time.</summary>
    Beat = 1,

    /// <summary>
    /// The client also measures how long its messages take, and tells the player when the connection is slow.
    /// </summary>
    Trace = 2,
}

/// <summary>The error codes of the game server that the client uses by name.</summary>
public enum EnumErrorCode
{
    GS_NONE = 0,
    GS_KICK_ASSEMBLY_LINE = 20116,
    GS_ZENIT = 20125,
    GS_REPLACE_ERROR = 21130,
    GS_PLATFORM_ERROR = 21138,
    GS_OTHER_PLATFORM = 21139,
    GS_FIGHT_SERVER_CLOSE = 22004,
    GS_LOGIN_PASSWORD_ERROR = 51002,
}
