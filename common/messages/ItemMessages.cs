namespace Common;

/// <summary>Things in the player's bag.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_ITEM_CONTAINER)]
public enum CS_ITEM
{
    /// <summary>Uses some: item, how many, for what.</summary>
    CS_SUB_MSG_USE_ITEM = 1,
    /// <summary>Gives some to the alliance: item, how many.</summary>
    CS_SUB_MSG_USE_DONATE_ITEM = 3,
}

[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_ITEM_CONTAINER)]
public enum SC_ITEM
{
    /// <summary>One kind came out.</summary>
    SC_SUB_MSG_USE_ITEM = 1,
    /// <summary>Several kinds came out.</summary>
    SC_SUB_MSG_USE_ITEM2 = 2,
    SC_SUB_MSG_GET_ITEMS = 3,
    SC_SUB_MSG_GET_REWARDID = 4,
    SC_SUB_MSG_HERO_GETPROP = 5,
    /// <summary>What a place of a wheel may bring: place, then each thing and how likely it is.</summary>
    Chances = 6,
}
