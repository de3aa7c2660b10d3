namespace Common;

/// <summary>
/// The first byte of every message from the server. A name with CP stands for the compressed form of another message.
/// </summary>
public static class GlobalServerMsg
{
    public const int SERVER_SET_ENCODE = 2;
    public const int SERVER_ERROR_CODE = 3;

    /// <summary>
    /// Answers a login. Values: whether the account plays for free, its points, the server's date and time from year to
    /// second, a number without a meaning, and the account's roles. Each role is a list of typed values: place in the
    /// list of roles, flags, name and description.
    /// </summary>
    public const int SERVER_LOGIN_SUCCEED = 4;

    /// <summary>Answers a message that checks the connection.</summary>
    public const int SERVER_IDLE = 6;

    // The names and types of all properties and records, which the client needs to read later messages.
    public const int SERVER_PROPERTY_TABLE = 9;
    public const int SERVER_RECORD_TABLE = 10;

    public const int SERVER_ENTRY_SCENE = 11;
    public const int SERVER_ADD_OBJECT = 13;
    public const int SERVER_OBJECT_PROPERTY = 16;
    public const int SERVER_RECORD_ADDROW = 17;
    public const int SERVER_RECORD_DELROW = 18;
    public const int SERVER_RECORD_GRID = 19;
    public const int SERVER_RECORD_CLEAR = 20;

    // A view lists objects that belong to the player, such as heroes or armies.
    public const int SERVER_CREATE_VIEW = 21;
    public const int SERVER_VIEW_ADD = 24;
    public const int SERVER_VIEW_REMOVE = 25;

    /// <summary>A custom message, which carries the answers of all features.</summary>
    public const int SERVER_CUSTOM = 30;

    /// <summary>The key with which the client can log in again after a lost connection.</summary>
    public const int SERVER_CHARGE_VALIDSTRING = 50;
    public const int SERVER_MSG_VERSION = 66;

    /// <summary>Returns the client's own time, so that it can measure the delay.</summary>
    public const int SERVER_MSG_TRACERT = 68;

    /// <summary>The number of possible messages.</summary>
    public const int SERVER_MESSAGE_MAX = 256;

    // ---------- not in use

    // This server doesn't send these messages, but the client can read them.
    public const int SERVER_SET_VERIFY = 1;
    public const int SERVER_WORLD_INFO = 5;
    public const int SERVER_QUEUE = 7;
    public const int SERVER_TERMINATE = 8;
    public const int SERVER_EXIT_SCENE = 12;
    public const int SERVER_REMOVE_OBJECT = 14;
    public const int SERVER_SCENE_PROPERTY = 15;
    public const int SERVER_DELETE_VIEW = 22;
    public const int SERVER_VIEW_PROPERTY = 23;
    public const int SERVER_SPEECH = 26;
    public const int SERVER_SYSTEM_INFO = 27;
    public const int SERVER_MENU = 28;
    public const int SERVER_CLEAR_MENU = 29;
    public const int SERVER_LOCATION = 31;
    public const int SERVER_MOVING = 32;
    public const int SERVER_ALL_DEST = 33;
    public const int SERVER_WARNING = 34;
    public const int SERVER_FROM_GMCC = 35;
    public const int SERVER_LINK_TO = 36;
    public const int SERVER_UNLINK = 37;
    public const int SERVER_LINK_MOVE = 38;
    public const int SERVER_CP_CUSTOM = 39;
    public const int SERVER_CP_ADD_OBJECT = 40;
    public const int SERVER_CP_RECORD_ADDROW = 41;
    public const int SERVER_CP_VIEW_ADD = 42;
    public const int SERVER_VIEW_CHANGE = 43;
    public const int SERVER_CP_ALL_DEST = 44;
    public const int SERVER_ALL_PROP = 45;
    public const int SERVER_CP_ALL_PROP = 46;
    public const int SERVER_ADD_MORE_OBJECT = 47;
    public const int SERVER_CP_ADD_MORE_OBJECT = 48;
    public const int SERVER_REMOVE_MORE_OBJECT = 49;
    public const int SERVER_ALL_DEST_EX = 56;
    public const int SERVER_CP_ALL_DEST_EX = 57;
    public const int SERVER_CP_RECORD_TABLE = 69;
    public const int SERVER_CP_PROPERTY_TABLE = 70;
    public const int SERVER_CP_LOGIN_SUCCEED = 71;
    public const int SERVER_LOCATION_GRID = 72;
    public const int SERVER_MOVING_GRID = 73;
    public const int SERVER_ALL_DEST_GRID = 74;
    public const int SERVER_CP_LOCATION_GRID = 75;
    public const int SERVER_CP_MOVING_GRID = 76;
    public const int SERVER_CP_ALL_DEST_GRID = 77;
    public const int SERVER_MSG_VOICE_KEY = 78;
    public const int SERVER_MSG_BATCH_COMPRESS = 79;

    // Neither the server nor the client knows these messages.
    public const int SERVER_SERVER_INFO = 0;
    public const int SERVER_SECURITY_LOGIN = 51;
    public const int SERVER_REP_OUTLINE_STAT = 52;
    public const int SERVER_REP_DETAIL_STAT = 53;
    public const int SERVER_REP_REMOTE_CTRL = 54;
    public const int SERVER_MOVING_EX = 55;
    public const int SERVER_ENTRY_SCENE_EX = 58;
    public const int SERVER_MEASURE_DELAY = 59;
    public const int SERVER_FRAME_UPDATE = 60;
    public const int SERVER_FRAME_MOVING = 61;
    public const int SERVER_FRAME_MOVING_DIFF = 62;
    public const int SERVER_MSG_ENTRY_STUB = 63;
    public const int SERVER_MSG_EXIT_STUB = 64;
    public const int SERVER_MSG_TO_STUB = 65;
    public const int SERVER_MSG_BEAT = 67;
    public const int SERVER_CUSTOM_MERGE = 80;
    public const int SERVER_BIND = 81;
    public const int SERVER_UNBIND = 82;
    public const int SERVER_RESET_SCENE = 83;
    public const int SERVER_ENTRY_LINE = 84;
    public const int SERVER_ENTRY_LINE_FINISH = 85;
    public const int SERVER_MSG_STUB_TO_CLIENT = 200;
}
