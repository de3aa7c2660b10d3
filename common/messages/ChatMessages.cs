namespace Common;

/// <summary>What the world has to say to the chat, which has a connection of its own.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_CHAT_ROOM)]
public enum ChatOrders
{
    /// <summary>How to log in there.</summary>
    CLIENT_SUB_MSG_REQUEST_ROOM_ID = 0,
    /// <summary>The id of a player: name.</summary>
    CLIENT_SUB_MSG_REQUEST_PLAY_UID = 1,
    /// <summary>Whether he may speak to the whole realm, which costs something.</summary>
    CLIENT_SUB_MSG_CAN_WORLD_CHAT = 2,
    /// <summary>It was heard.</summary>
    CLIENT_SUB_MSG_WORLD_CHAT_SUC = 3,
    /// <summary>Whether he may speak to his region.</summary>
    CLIENT_SUB_MSG_CONTINENT_CHAT_SUC = 4,
    /// <summary>A line that a hall looks through first.</summary>
    CLIENT_SUB_MSG_FILTER = 5,
    /// <summary>A line was translated for him.</summary>
    CLIENT_SUB_MSG_ADD_CHANSLATION_COUNT = 10,
}

[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_CHATROOM)]
public enum ChatAnswers
{
    SERVER_SUB_MSG_LOGIN_ROOM = 0,
    /// <summary>A channel opens for him: which, how to enter.</summary>
    SERVER_SUB_MSG_ENTER_ROOM = 1,
    SERVER_SUB_MSG_LEAVE_ROOM = 2,
    SERVER_SUB_MSG_EXIT_GAME = 3,
    SERVER_SUB_MSG_PLAY_UID = 4,
    SERVER_SUB_MSG_SYSTEM = 5,
    SERVER_SUB_MSG_CAN_WORLD_CHAT = 6,
    SERVER_SUB_MSG_NOT_WORLD_CHAT = 7,
    SERVER_SUB_MSG_CONTINENT_CHAT_SUC = 8,
    SERVER_SUB_MSG_FILTER = 9,
}
