namespace Common;

/// <summary>What players say of themselves.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_PLAYER)]
public enum CS_SUBMSG_PLAYER
{
    /// <summary>The own words: text.</summary>
    C_S_NOTICE_CHANGE = 1,
    /// <summary>About somebody: name.</summary>
    C_S_NOTICE_QUERY = 2,
}

[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_SERVER_PLAYER)]
public enum SC_SUBMSG_PLAYER
{
    S_C_NOTICE_CHANGE = 1,
    S_C_NOTICE_QUERY = 2,
}

[Orders(CustomHeader.CLIENT_CUSTOMMSG_GMCC_MSG)]
public enum ComplaintOrders
{
    /// <summary>Reports a player who behaves badly: name, reason, text, what he wrote.</summary>
    GMCC_ACCUSE = 1,
}

/// <summary>Medals.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_MEDAL)]
public enum PlayerMedalC2S
{
    /// <summary>Wears one: which.</summary>
    CS_SUB_MSG_MEDAL_SHOW = 0,
    /// <summary>No longer: which.</summary>
    CS_SUB_MSG_MEDAL_CANCEL = 1,
    /// <summary>Gives some away: which, to whom, how many.</summary>
    CS_SUB_MSG_MEDAL_GIVE = 2,
}

/// <summary>Looks of cities, flags, ships and marching armies.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_STYLE)]
public enum StyleOrders
{
    /// <summary>Uses one: kind, look.</summary>
    CS_SUB_MSG_CHANGE_STYLE = 1,
    /// <summary>Buys one for the city.</summary>
    CS_SUB_MSG_BUY_OUTER_STYLE = 2,
    /// <summary>For the flag.</summary>
    CS_SUB_MSG_BUY_WARFLAG_STYLE = 3,
    /// <summary>Raises its level: look, kind.</summary>
    CS_SUB_MSG_STYLE_UPDATE = 4,
    /// <summary>For ships.</summary>
    CS_SUB_MSG_BUY_BOAT_STYLE = 5,
    /// <summary>For armies on their way.</summary>
    CS_SUB_MSG_BUY_MARCH_STYLE = 6,
    /// <summary>Back to its first level, for most of the price: look, kind.</summary>
    CS_SUB_MSG_STYLE_RESET = 7,
}

[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_SET_PHOTO)]
public enum PortraitOrders
{
    /// <summary>Another portrait: which.</summary>
    CS_SUB_MSG_PLAYER_SET_PHOTO = 1,
}

[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_SET_PHOTO)]
public enum PortraitAnswers
{
    SC_SUB_MSG_PLAYER_SET_PHOTO = 1,
}

/// <summary>Frames around it.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_HEAD_FRAME)]
public enum HeadFrameMsgEnum
{
    /// <summary>Frame.</summary>
    Buy = 0,
    /// <summary>Not in use.</summary>
    Unuse = 1,
    /// <summary>Frame.</summary>
    Use = 2,
}

/// <summary>Titles.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_NOBILITY)]
public enum NobilityOrders
{
    /// <summary>Rises among the nobles: to what.</summary>
    CS_NOBILITY_MSG_PROMOTE = 0,
    /// <summary>Rises in honour: to what.</summary>
    CS_NOBILITY_MSG_HONOUR_PROMOTE = 1,
}

[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_NOBILITY)]
public enum NobilityAnswers
{
    SC_NOBILITY_MSG_PROMOTE = 0,
    SC_NOBILITY_MSG_HONOUR_PROMOTE = 1,
}

[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_BUFFER)]
public enum C2S_BUFF_SUBMSG
{
    /// <summary>What helps or hinders something: its id, its kind, which effects.</summary>
    CS_SUB_QUERY_BUFFER = 1,
}

[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_BUFFER)]
public enum S2C_BUFF_SUBMSG
{
    SC_SUB_QUERY_BUFFER = 1,
    /// <summary>It has changed.</summary>
    ON_UPDATE_BUFF = 2,
}

/// <summary>What a player hears of while he does not play.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_PUSH)]
public enum PushOrders
{
    /// <summary>His device: language, 0, 0, 0, token.</summary>
    CLIENT_CUSTOMMSG_PUSH_SEND_BASE_INFO = 0,
    /// <summary>Whether he wants to hear of something: what, 0 if he does.</summary>
    CLIENT_CUSTOMMSG_PUSH_EVENT_STATE = 2,
}
