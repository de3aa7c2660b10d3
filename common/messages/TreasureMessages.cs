namespace Common;

/// <summary>Answers about great treasures, in which several players can have a share.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_BIG_TREASURE)]
public enum BIG_TREASURE_SUBMSG
{
    /// <summary>The player has had their share of a treasure: <see cref="GreatTreasureFound"/>.</summary>
    BIG_TREASURE_SUB_MSG_REWARD_TIPS = 1,

    /// <summary>Not in use: a treasure is gone. Values: <see cref="MapPoint"/>.</summary>
    BIG_TREASURE_SUB_MSG_DESTORY_TREASURE = 2,
}

/// <summary>Orders about the small treasures around the player's city.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_PLAYER_RES)]
public enum C2S_RESET
{
    /// <summary>
    /// Renews the small treasures around the player's city, which moves them to other places. This is free once a day.
    /// One-time treasures, such as those from a treasure hunt, stay where they are.
    /// </summary>
    CS_SUB_MSG_FREE_RESET = 1,

    /// <summary>
    /// Renews the small treasures around the player's city again, for money. This is possible once a day, after the
    /// free renewal.
    /// </summary>
    CS_SUB_MSG_RESET = 2,

    /// <summary>
    /// Asks where the nearest small treasure of a kind lies. Values: the kind's item id, or an empty text for any kind.
    /// </summary>
    Where = 3,
}

/// <summary>Answers about the small treasures around the player's city.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_PLAYER_RES)]
public enum S2C_RESET
{
    /// <summary>The small treasures around the city were renewed for free. No values.</summary>
    SC_SUB_MSG_FREE_RESET = 1,

    /// <summary>The small treasures around the city were renewed for money. No values.</summary>
    SC_SUB_MSG_RESET = 2,

    /// <summary>The place of the nearest small treasure: <see cref="MapPoint"/>.</summary>
    Where = 3,
}
