namespace Common;

/// <summary>Orders about friends, contacts and blocked players.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_FRIEND)]
public enum FriendOrders
{
    /// <summary>Asks a player to be friends: <see cref="FriendRequest"/>.</summary>
    CS_FRIEND_REQUEST_ADD_FRIEND = 2,

    /// <summary>Accepts a player's request to be friends. Values: name.</summary>
    CS_FRIEND_CONFIRM_ADD_FRIEND = 3,

    /// <summary>Declines a player's request to be friends. Values: name.</summary>
    CS_FRIEND_DELETE_APPLY = 4,

    /// <summary>Ends a friendship on both sides. Values: name.</summary>
    CS_FRIEND_REQUEST_DELETE_FRIEND = 5,

    /// <summary>Blocks a player. Values: name.</summary>
    CS_FRIEND_ADD_BLACKLIST = 6,

    /// <summary>Unblocks a player. Values: name.</summary>
    CS_FRIEND_DELETE_BLACKLIST = 7,

    /// <summary>Not in use: asks for the blocked players again.</summary>
    CS_FRIEND_REFRESH_BLACK = 10,

    /// <summary>Adds a player to the list of contacts. Values: name.</summary>
    CS_FRIEND_REQUEST_ADD_CNNTACT = 11,

    /// <summary>Removes a player from the list of contacts. Values: name.</summary>
    CS_FRIEND_REQUEST_DELETE_CNNTACT = 12,

    /// <summary>Asks whether another player has blocked the one who asks: <see cref="AskIfBlocked"/>.</summary>
    CS_FRIEND_REQUEST_IS_IN_BLACK = 13,
}

/// <summary>Answers about friends and blocked players.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_FRIEND)]
public enum S2CFrienMsg
{
    /// <summary>The other player has blocked the one who asked: <see cref="AskedPlayer"/>.</summary>
    S2C_MSG_IN_BLACK = 0,

    /// <summary>The other player has not blocked the one who asked: <see cref="AskedPlayer"/>.</summary>
    S2C_MSG_NOT_IN_BLACK = 1,

    /// <summary>The other player has received the request to be friends. Values: name.</summary>
    Asked = 2,
}
