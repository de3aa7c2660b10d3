namespace Common;

/// <summary>The first byte of every message from the client.</summary>
public static class GlobalClineMsgId
{
    /// <summary>Answers the server's verification parameters.</summary>
    public const int CLIENT_RET_ENCODE = 1;

    /// <summary>
    /// Logs in. Values: the client's version, a block for the verification library, account, password, ticket, <see
    /// cref="LoginWay"/>, whether the player is in a battle room, device, hashes of the property and record tables that
    /// the client knows, name and description of the role after a reconnect, platform.
    /// </summary>
    public const int CLIENT_LOGIN = 2;

    /// <summary>Enters the game with a role. Values: its name, a block for the verification library.</summary>
    public const int CLIENT_CHOOSE_ROLE = 4;

    /// <summary>
    /// Creates the account's role. Values: its place in the list of roles, its name, and a list of typed values, which
    /// contains only the portrait.
    /// </summary>
    public const int CLIENT_CREATE_ROLE = 5;

    public const int CLIENT_READY = 9;

    /// <summary>A custom message, whose first value is its number. All features use these messages.</summary>
    public const int CLIENT_CUSTOM = 10;

    /// <summary>Shows that the connection still works.</summary>
    public const int CLIENT_BEAT = 25;

    /// <summary>Measures how long a message needs to the server and back.</summary>
    public const int CLIENT_TRACERT = 26;

    // ---------- not in use

    public const int CLIENT_GET_VERIFY = 0;
    public const int CLIENT_WORLD_INFO = 3;
    public const int CLIENT_DELETE_ROLE = 6;
    public const int CLIENT_SELECT = 7;
    public const int CLIENT_REQUEST_MOVE = 11;
    public const int CLIENT_REVIVE_ROLE = 12;
    public const int CLIENT_SECURITY_LOGIN = 20;
    public const int CLIENT_REQ_OUTLINE_STAT = 21;
    public const int CLIENT_REQ_DETAIL_STAT = 22;
    public const int CLIENT_REQ_REMOTE_CTRL = 23;
    public const int CLIENT_UDP_OPEN = 27;
    public const int CLIENT_UDP_CLOSE = 28;

    /// <summary>Not in use by this server: a line of chat.</summary>
    public const int CLIENT_SPEECH = 8;
}
