namespace Common;

/// <summary>Orders about places of the map that a player has bookmarked.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_REGION)]
public enum BookmarkOrders
{
    /// <summary>Saves a bookmark, or renames it if the place has one already: <see cref="NewBookmark"/>.</summary>
    CS_SUB_MSG_COLLECT_POS = 2,

    /// <summary>Deletes a bookmark: <see cref="UnwantedBookmark"/>.</summary>
    CS_SUB_MSG_CANCEL_COLLECT_POS = 3,

    /// <summary>Asks who holds the bookmarked places.</summary>
    CS_SUB_MSG_REGION_OWNER = 4,
}

/// <summary>Answers about bookmarks.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_REGION)]
public enum BookmarkAnswers
{
    /// <summary>The bookmark was saved. No values.</summary>
    SC_SUB_MSG_COLLECT_POS_SUC = 3,

    /// <summary>The bookmark was deleted. No values.</summary>
    SC_SUB_MSG_CANCEL_SUC = 4,

    /// <summary>Says who holds the bookmarked places: <see cref="BookmarkHolders"/>.</summary>
    SC_SUB_MSG_REGION_OWNER = 7,
}
