namespace Common;

/// <summary>Places of the map that a player keeps in a list.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_REGION)]
public enum BookmarkOrders
{
    /// <summary>Saves one: x, y, name, usual name.</summary>
    CS_SUB_MSG_COLLECT_POS = 2,
    /// <summary>Forgets one: its row, x, y.</summary>
    CS_SUB_MSG_CANCEL_COLLECT_POS = 3,
    /// <summary>Who holds each of them.</summary>
    CS_SUB_MSG_REGION_OWNER = 4,
}

/// <summary>What became of it.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_REGION)]
public enum BookmarkAnswers
{
    /// <summary>It is saved.</summary>
    SC_SUB_MSG_COLLECT_POS_SUC = 3,
    /// <summary>It is forgotten.</summary>
    SC_SUB_MSG_CANCEL_SUC = 4,
    /// <summary>The holder of each, in the order of the list.</summary>
    SC_SUB_MSG_REGION_OWNER = 7,
}
