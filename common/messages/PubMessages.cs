namespace Common;

/// <summary>Orders about the tavern: invitations that bring guests, and talks that win them as heroes.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_PUB)]
public enum PubOrders
{
    /// <summary>Talks to a guest or gives them something. Values: seat, what the player says or gives.</summary>
    C2S_SUB_MSG_INTERACT = 0,

    /// <summary>Sends an invitation, which brings new guests. Values: how it is sent, kind of invitation.</summary>
    C2S_SUB_MSG_REFRESH = 1,

    /// <summary>Not in use.</summary>
    C2S_SUB_MSG_CLEAR_TIP = 2,

    /// <summary>
    /// Answers a guest who asks for a favour. Values: seat, what they talk about, 2 to agree or 3 to refuse. With only
    /// two values it asks for other guests: 0, how it is paid.
    /// </summary>
    C2S_SUB_MSG_HANDLE_TASK = 3,

    /// <summary>Plays a game with a guest. Values: seat, game, stake.</summary>
    C2S_SUB_MSG_HANDLE_RANDOM = 4,

    /// <summary>Not in use.</summary>
    C2S_SUB_MSG_QUERY_SP_HEROLIST = 5,

    /// <summary>Lets a great hero join who has come to like the player. Values: id of the hero's card.</summary>
    C2S_SUB_MSG_RECURITE_SP_HERO = 6,

    /// <summary>Asks how likely each guest of an invitation is. Values: kind of invitation.</summary>
    AskChances = 7,
}

/// <summary>Answers about the tavern.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_PUB)]
public enum PubAnswers
{
    /// <summary>
    /// How the guest has reacted. Values: 1, seat, favour now, outcome (0 stays, 1 leaves, 2 joins), id of the card
    /// that joined (empty for none).
    /// </summary>
    S2C_SUB_MSG_INTERACT = 0,

    /// <summary>
    /// The guests have come. Values: 1, kind of invitation, invitations today, free ones today, start of the cooldown
    /// in seconds since 1970, how it was sent, state of the invitation, length of the cooldown in seconds, empty text.
    /// </summary>
    S2C_SUB_MSG_REFRESH = 1,

    /// <summary>Says how many invitations are free now. Values: number of invitations.</summary>
    S2C_SUB_MSG_FREE = 2,

    /// <summary>Not in use.</summary>
    S2C_SUB_MSG_NEW_CARDPACK = 3,

    /// <summary>
    /// Says what a favour has brought. Values: 1 (the hero likes the player more), id of the card, favour now; or 2
    /// (the hero thanks), id of the card, item id, amount.
    /// </summary>
    S2C_SUB_MSG_INTERACT_TIPS = 4,

    /// <summary>The cooldown of an invitation is over. Values: how it is sent, kind of invitation, 0.</summary>
    S2C_SUB_MSG_RESET_COOL_DOWN = 5,

    /// <summary>The guest has heard the answer. Values: 1, seat, outcome (0 stays, 1 leaves, 2 joins).</summary>
    S2C_SUB_MSG_HANDLE_TASK = 6,

    /// <summary>The game is over. Values: 1, seat, favour now, outcome (0 stays, 1 leaves, 2 joins).</summary>
    S2C_SUB_MSG_HANDLE_RANDOM = 7,

    /// <summary>Not in use.</summary>
    S2C_SUB_MSG_SPECIAL_HERO_LIST = 8,

    /// <summary>
    /// Says how likely each guest of an invitation is. Values: kind of invitation, then for each: id of the card,
    /// chance from 0 to 1.
    /// </summary>
    Chances = 9,
}

/// <summary>What a player offers a guest, and for what.</summary>
public enum INTERACT_OPTYPE
{
    INTERACT_MONEY_FOR_FAVOR = 0,
    INTERACT_MONEY_FOR_CARD = 1,
    INTERACT_FREE_FOR_CARD = 2,
    INTERACT_TASK_FOR_FAVOR = 3,
    INTERACT_MONEY_FOR_MONEY = 4,
    INTERACT_SUB_MONEY_FOR_MONEY = 5,
}

/// <summary>Where the guests of a letter come from.</summary>
public enum CARD_PACK_SOURCE
{
    None = -1,
    CARD_PACK_NEW_HAND = 0,
    CARD_PACK_CITY_TYPE = 1,
    CARD_PACK_AREA_TYPE = 2,
    CARD_PACK_WORLD_TYPE = 3,
    CARD_PACK_GUILD_REGION = 4,
}

/// <summary>The result of a conversation: the guest stays, leaves, or joins the player.</summary>
public enum CARD_MISS_TYPE
{
    NONE = 0,
    ESCAPE = 1,
    OBTAIN = 2,
}

/// <summary>The state of a letter that invites guests.</summary>
public enum CardState
{
    CARD_PACK_STATUS_NORMAL = 0,
    CARD_PACK_STATUS_DELETE = 1,
    CARD_PACK_STATUS_FREE_TIP = 2,
    CARD_PACK_STATUS_NEW_TIP = 3,
}

/// <summary>Whether a guest is still in the tavern.</summary>
public enum CARD_STATUS
{
    CARD_STATUS_NORMAL = 1,
    CARD_STATUS_DELETE = 2,
}

/// <summary>The player's answer to what a guest offers or asks for.</summary>
public enum INTERACT_STATE
{
    PUB_INTERACT_STATUS_NONE = 0,
    PUB_INTERACT_STATUS_START = 1,
    PUB_INTERACT_STATUS_ACCEPT = 2,
    PUB_INTERACT_STATUS_REFUSE = 3,
}
