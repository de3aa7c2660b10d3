namespace Common;

/// <summary>
/// The numbers of the messages between a client and the chat server, which have a connection of their own. Times are
/// texts such as {"time":1700000000000}, in milliseconds since 1970.
/// </summary>
public static class ChatServerMessages
{
    /// <summary>Shows that the connection still works. The server answers with the same message.</summary>
    public const int Beat = 0xFF01;
    public const int Login = 0xFC01;
    public const int LoggedIn = 0xFC02;
    public const int EnterRoom = 0xFC03;
    public const int RoomEntered = 0xFC04;
    public const int LeaveRoom = 0xFC05;
    public const int RoomLeft = 0xFC06;

    /// <summary>
    /// Sends a private message. Values: channel, an empty text, the receiver's id and name, text, details about the
    /// sender. The server only uses the id and the text.
    /// </summary>
    public const int Whisper = 0xFC09;

    /// <summary>Brings a private message. Values: channel, the other player's name and details, text, time.</summary>
    public const int Whispered = 0xFC10;

    /// <summary>Sends a message to a room. Values: room, text.</summary>
    public const int Say = 0xFC11;

    /// <summary>
    /// Brings a message from a room. Values: room, channel, the sender's name and details, text, time.
    /// </summary>
    public const int Said = 0xFC12;

    /// <summary>Brings the last messages of a room to a player who has entered it.</summary>
    public const int SaidBefore = 0xFC14;
    public const int Version = 0xFC15;
    public const int VersionTold = 0xFC16;

    /// <summary>Not in use: tells the server about the player.</summary>
    public const int AboutMe = 0xFC17;
    public const int AboutSomebody = 0xFC18;
    public const int Error = 0xFC20;
    public const int NewRoom = 0xFC25;

    /// <summary>Brings the private messages that arrived while the player was offline.</summary>
    public const int WhisperedMeanwhile = 0xFC28;
    public const int LoggedOut = 0xFC29;
    public const int Translate = 0xFC31;
    public const int Translated = 0xFC32;

    /// <summary>The number of bytes in front of each message that say how long it is.</summary>
    public const int LengthBytes = 4;

    /// <summary>The error code that the chat server sends if it can't translate a chat message.</summary>
    public const int TranslationError = 760001;
}

/// <summary>
/// The chat server's reason for refusing a message. The text for it has the key "sys" and this number.
/// </summary>
public enum ChatRefusal
{
    /// <summary>The player writes too fast.</summary>
    TooFast = 1,

    /// <summary>The player is no longer in the channel.</summary>
    NotInRoom = 2,

    /// <summary>The message has no readable text.</summary>
    Unreadable = 3,

    /// <summary>The receiver doesn't exist, or the player writes to themselves.</summary>
    Nobody = 4,
    TooLong = 5,

    /// <summary>The player can't write there at the moment.</summary>
    NotAllowed = 6,

    /// <summary>The player wants to share something that isn't theirs.</summary>
    NotYours = 7,
}

/// <summary>The channels of the chat. Each room and each message names its channel by one of these numbers.</summary>
public enum ChatTypeData
{
    CHATROOMTYPE_INVALID = 0,

    /// <summary>The channel for all players of the realm.</summary>
    CHATROOMTYPE_WORLD = 1,

    /// <summary>Groups of an alliance. Their own numbers begin with CHATROOMTYPE_NEW_GROUP_BEGIN.</summary>
    CHATROOMTYPE_GROUP = 2,

    /// <summary>The player's alliance.</summary>
    CHATROOMTYPE_GUILD = 3,

    /// <summary>The players whose main cities are in the same region.</summary>
    CHATROOMTYPE_REGION = 4,

    /// <summary>
    /// The channel for contests between worlds. Players can only use it while there is such a contest.
    /// </summary>
    CHATROOMTYPE_NEWWORLD = 5,

    /// <summary>The players of the same old nation.</summary>
    CHATROOMTYPE_ANCIENT = 6,

    // The channels from TEAM to NATION aren't in use.
    CHATROOMTYPE_TEAM = 7,
    CHATROOMTYPE_NEAR = 8,
    CHATROOMTYPE_GM = 9,
    CHATROOMTYPE_PRESENT = 10,
    CHATROOMTYPE_NATION = 11,

    /// <summary>A private message that the player has sent, as the server returns it to them.</summary>
    CHATROOMTYPE_WHISPER_SHOWBACK = 24,

    /// <summary>Private messages.</summary>
    CHATROOMTYPE_WHISPER = 25,

    /// <summary>News from the game itself.</summary>
    CHATROOMTYPE_SYSTEM = 26,
    CHATROOMTYPE_MAX = 31,

    /// <summary>The first number for groups of an alliance. The group's own number is added.</summary>
    CHATROOMTYPE_NEW_GROUP_BEGIN = 40,

    /// <summary>The last number for groups of an alliance.</summary>
    CHATROOMTYPE_NEW_GROUP_END = 60,
}
