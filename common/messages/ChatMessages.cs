namespace Common;

/// <summary>Orders about the chat. The chat messages themselves go through a separate connection.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_CHAT_ROOM)]
public enum ChatOrders
{
    /// <summary>Asks for a ticket to log in to the chat, and for the rooms that the player may enter.</summary>
    CLIENT_SUB_MSG_REQUEST_ROOM_ID = 0,

    /// <summary>Asks for the id of a player, see <see cref="PlayerIdQuestion"/>.</summary>
    CLIENT_SUB_MSG_REQUEST_PLAY_UID = 1,

    /// <summary>
    /// Asks whether the player may send a message to the whole realm. If the free messages of the day are used up, the
    /// player pays for it now.
    /// </summary>
    CLIENT_SUB_MSG_CAN_WORLD_CHAT = 2,

    /// <summary>Reports that the message to the realm was delivered. The server ignores this report.</summary>
    CLIENT_SUB_MSG_WORLD_CHAT_SUC = 3,

    /// <summary>Asks whether the player may write to their region.</summary>
    CLIENT_SUB_MSG_CONTINENT_CHAT_SUC = 4,

    /// <summary>
    /// Asks the game server to check a message before the client sends it to the chat, see <see
    /// cref="CheckedChatMessage"/>. Only clients of one platform do this.
    /// </summary>
    CLIENT_SUB_MSG_FILTER = 5,

    /// <summary>A message was translated for the player, which counts towards their limit.</summary>
    CLIENT_SUB_MSG_ADD_CHANSLATION_COUNT = 10,
}

/// <summary>Answers about the chat.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_CHATROOM)]
public enum ChatAnswers
{
    /// <summary>Lets the client log in to the chat. Values: ticket.</summary>
    SERVER_SUB_MSG_LOGIN_ROOM = 0,

    /// <summary>Opens a channel for the player, see <see cref="OpenChatRoom"/>.</summary>
    SERVER_SUB_MSG_ENTER_ROOM = 1,

    /// <summary>Not in use: lets the client leave a channel. Values: <see cref="ChatTypeData"/>.</summary>
    SERVER_SUB_MSG_LEAVE_ROOM = 2,

    /// <summary>Not in use: lets the client leave all channels.</summary>
    SERVER_SUB_MSG_EXIT_GAME = 3,

    /// <summary>Answers with the id of a player, see <see cref="PlayerId"/>.</summary>
    SERVER_SUB_MSG_PLAY_UID = 4,

    /// <summary>Not in use: lets the client show a system text.</summary>
    SERVER_SUB_MSG_SYSTEM = 5,

    /// <summary>The player can write to the realm. No values.</summary>
    SERVER_SUB_MSG_CAN_WORLD_CHAT = 6,

    /// <summary>The player can't write to the realm. No values.</summary>
    SERVER_SUB_MSG_NOT_WORLD_CHAT = 7,

    /// <summary>
    /// Lets the player write to their region. The server always allows this here, and checks the daily limit when the
    /// message arrives. No values.
    /// </summary>
    SERVER_SUB_MSG_CONTINENT_CHAT_SUC = 8,

    /// <summary>The checked message, see <see cref="CheckedChatMessage"/>.</summary>
    SERVER_SUB_MSG_FILTER = 9,
}
