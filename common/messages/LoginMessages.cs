namespace Common;

/// <summary>How a client logs in. With a ticket, another server vouches for the player.</summary>
public enum LoginWay
{
    /// <summary>
    /// The player logs in with their account and a password, or with the session of a partner's platform.
    /// </summary>
    Password = 1,

    /// <summary>Another server vouches for the player with a ticket.</summary>
    Ticket = 2,

    /// <summary>Not in use: the player logs in with a password and the code of a security device.</summary>
    Shield = 4,

    /// <summary>Not in use: the player scans a QR code.</summary>
    QrCode = 7,

    /// <summary>The client continues a session after the connection was lost.</summary>
    Reconnect = 100,
}

/// <summary>The version that a client sends when it logs in.</summary>
public static class LoginVersion
{
    /// <summary>The version of clients without a verification library.</summary>
    public const int Usual = 768;
}

/// <summary>Fields that have the same size in several messages about logins and roles.</summary>
public static class LoginFields
{
    /// <summary>The maximum number of characters in the name of a role.</summary>
    public const int MaxRoleNameLength = 32;

    /// <summary>
    /// The size of a role's name in bytes: two for each character, and two for the terminating 0.
    /// </summary>
    public const int RoleNameBytes = (MaxRoleNameLength + 1) * 2;

    /// <summary>
    /// The size of the block with which a verification library proves that it has written a message. Without a library,
    /// all its bytes are 0.
    /// </summary>
    public const int VerificationBytes = 16;
}

/// <summary>How the client shows the server that it is still connected.</summary>
public enum BeatType
{
    /// <summary>The client sends nothing for this purpose.</summary>
    None = 0,

    /// <summary>The client sends a message when it has received nothing for a while.</summary>
    Beat = 1,

    /// <summary>
    /// The client also measures how long its messages take, and tells the player when the connection is slow.
    /// </summary>
    Trace = 2,
}

/// <summary>
/// The reason why a login or the creation of a role failed, or why a session has ended. The text for it has the key
/// "ErrorCode" and this number.
/// </summary>
public enum EnumErrorCode
{
    /// <summary>No error.</summary>
    GS_NONE = 0,

    /// <summary>The session has ended, and the client returns to the login. This server doesn't send it.</summary>
    GS_KICK_ASSEMBLY_LINE = 20116,

    /// <summary>Not in use: an error for which the client has no text.</summary>
    GS_ZENIT = 20125,

    /// <summary>Another player has a role with this name, or one that looks the same.</summary>
    GS_NAME_TAKEN = 21107,

    /// <summary>The name of the account or the role is not allowed.</summary>
    GS_BAD_NAME = 21109,

    /// <summary>Another client has logged in to the same account.</summary>
    GS_REPLACE_ERROR = 21130,

    /// <summary>The player's account at a platform couldn't be confirmed.</summary>
    GS_PLATFORM_ERROR = 21138,

    /// <summary>The account belongs to another platform. The server doesn't send this yet.</summary>
    GS_OTHER_PLATFORM = 21139,

    /// <summary>Too many accounts were created from the same address within an hour.</summary>
    GS_TOO_MANY_ACCOUNTS = 21140,

    /// <summary>The battle server is closed. The server doesn't send this yet.</summary>
    GS_FIGHT_SERVER_CLOSE = 22004,

    /// <summary>The account and the password don't match.</summary>
    GS_LOGIN_PASSWORD_ERROR = 51002,

    /// <summary>
    /// The client must return to the login, which offers newer programs. It is too old, it doesn't have the server's
    /// verification library, or its key for logging in again is no longer valid.
    /// </summary>
    GS_LOGIN_EXPIRED = 55012,
}
