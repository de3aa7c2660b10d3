namespace Common;

/// <summary>
/// The channels of the chat. In each, a player has at most one room, for example that of their own region or alliance.
/// </summary>
public enum ChatTypeData
{
    CHATROOMTYPE_INVALID = 0,

    /// <summary>The channel for all players of the realm.</summary>
    CHATROOMTYPE_WORLD = 1,

    /// <summary>Not in use. The groups of alliances have channels from CHATROOMTYPE_NEW_GROUP_BEGIN.</summary>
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

    /// <summary>
    /// The first number for groups of an alliance. The group's own number, the office of its leader, is added.
    /// </summary>
    CHATROOMTYPE_NEW_GROUP_BEGIN = 40,

    /// <summary>Not in use. Groups whose leader has an office of the alliance's own have higher numbers.</summary>
    CHATROOMTYPE_NEW_GROUP_END = 60,
}
