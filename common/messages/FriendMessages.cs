namespace Common;

/// <summary>Friends and others. Each comes with a name.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_FRIEND)]
public enum FriendOrders
{
    /// <summary>Asks to be friends: name, text.</summary>
    CS_FRIEND_REQUEST_ADD_FRIEND = 2,
    /// <summary>Agrees.</summary>
    CS_FRIEND_CONFIRM_ADD_FRIEND = 3,
    /// <summary>Does not.</summary>
    CS_FRIEND_DELETE_APPLY = 4,
    /// <summary>Is a friend no longer.</summary>
    CS_FRIEND_REQUEST_DELETE_FRIEND = 5,
    /// <summary>Wants to hear no more of somebody.</summary>
    CS_FRIEND_ADD_BLACKLIST = 6,
    /// <summary>Hears him again.</summary>
    CS_FRIEND_DELETE_BLACKLIST = 7,
    /// <summary>Not in use.</summary>
    CS_FRIEND_REFRESH_BLACK = 10,
    /// <summary>Keeps somebody whom he spoke to.</summary>
    CS_FRIEND_REQUEST_ADD_CNNTACT = 11,
    /// <summary>Forgets him.</summary>
    CS_FRIEND_REQUEST_DELETE_CNNTACT = 12,
    /// <summary>Whether somebody wants to hear the player: name, id.</summary>
    CS_FRIEND_REQUEST_IS_IN_BLACK = 13,
}

[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_FRIEND)]
public enum S2CFrienMsg
{
    /// <summary>He does not.</summary>
    S2C_MSG_IN_BLACK = 0,
    /// <summary>He does: name, id.</summary>
    S2C_MSG_NOT_IN_BLACK = 1,
    /// <summary>The other has been asked to be friends.</summary>
    Asked = 2,
}
