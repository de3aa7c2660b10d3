namespace Common;

/// <summary>Orders about items in the player's bag.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_ITEM_CONTAINER)]
public enum CS_ITEM
{
    /// <summary>
    /// Uses an item: <see cref="UseItem"/>. The server answers with <see cref="UsedItem"/>, with
    /// <see cref="UsedItemForMany"/>, or for a single card made of fragments with <see cref="CombinedFragments"/>.
    /// Alliance orders, which this donates to the alliance, have no answer.
    /// </summary>
    CS_SUB_MSG_USE_ITEM = 1,

    /// <summary>
    /// Gives medals to the alliance: <see cref="DonateMedals"/>. Alliance orders go through
    /// <see cref="CS_SUB_MSG_USE_ITEM"/>.
    /// </summary>
    CS_SUB_MSG_USE_DONATE_ITEM = 3,
}

/// <summary>Answers about items.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_ITEM_CONTAINER)]
public enum SC_ITEM
{
    /// <summary>
    /// The result of using an item, turning a wheel of fortune or combining equipment: <see cref="UsedItem"/>.
    /// </summary>
    SC_SUB_MSG_USE_ITEM = 1,

    /// <summary>
    /// An item was used and brought several kinds of things, or nothing: <see cref="UsedItemForMany"/>.
    /// </summary>
    SC_SUB_MSG_USE_ITEM2 = 2,

    /// <summary>Not in use: lists the items that the player has got, as a <see cref="GiftLetter"/>.</summary>
    SC_SUB_MSG_GET_ITEMS = 3,

    /// <summary>Not in use: the id of the reward that the player has got.</summary>
    SC_SUB_MSG_GET_REWARDID = 4,

    /// <summary>Not in use: heroes have gained something.</summary>
    SC_SUB_MSG_HERO_GETPROP = 5,

    /// <summary>The prizes that a field of a wheel of fortune can bring: <see cref="WheelFieldChances"/>.</summary>
    Chances = 6,
}

/// <summary>
/// The server's reasons for giving or taking a card. It only sends <see cref="LOG_ITEM_OUTPUT_PUB"/>, for heroes from
/// the pub.
/// </summary>
public enum LOG_ITEM_TYPE
{
    // OUTPUT in a name means that the player gets a card, CONSUME that they lose one.
    LOG_ITEM_MIN = 13000,
    LOG_ITEM_OUTPUT_MIN = 13001,
    LOG_ITEM_OUTPUT_BORN = 13002,
    LOG_ITEM_OUTPUT_GM = 13003,

    /// <summary>The player has won a hero in the pub.</summary>
    LOG_ITEM_OUTPUT_PUB = 13004,
    LOG_ITEM_OUTPUT_PUB_REWARD = 13005,
    LOG_ITEM_OUTPUT_BS_PAYGIFT_AWARD = 13006,

    /// <summary>The card came with a mail. This server doesn't send it.</summary>
    LOG_ITEM_OUTPUT_SYSTEM_MAIL = 13007,

    /// <summary>The card was part of a reward. This server doesn't send it.</summary>
    LOG_ITEM_OUTPUT_REWARD = 13008,
    LOG_ITEM_OUTPUT_MAX = 13299,
    LOG_ITEM_CONSUME_MIN = 13301,
    LOG_ITEM_CONSUME_HERO_STAGE = 13302,
    LOG_ITEM_CONSUME_HERO_SKILL_UP = 13303,
    LOG_ITEM_CONSUME_HERO_UNLOCK = 13304,
    LOG_ITEM_CONSUME_HERO_TYPE_LV = 13305,
    LOG_ITEM_CONSUME_HERO_EXP = 13306,
    LOG_ITEM_CONSUME_MAX = 13398,
    LOG_ITEM_MAX = 13999,
}

/// <summary>The source of received rewards, which decides about the window that shows them.</summary>
public enum DROP_SOURCE
{
    /// <summary>A source without a window of its own.</summary>
    DROP_SRC_TYPE_NONE = 0,

    /// <summary>A small treasure on the map.</summary>
    DROP_SRC_TYPE_DYNAMIC_RES = 1,

    /// <summary>A great treasure on the map.</summary>
    DROP_SRC_TYPE_DYNAMIC_BIG_TREASURE = 2,
}
