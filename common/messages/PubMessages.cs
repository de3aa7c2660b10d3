namespace Common;

/// <summary>Orders about the pub: letters that bring guests, and talks that win them.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_PUB)]
public enum PubOrders
{
    /// <summary>Talks to a guest or gives them something: <see cref="TalkToGuest"/>.</summary>
    C2S_SUB_MSG_INTERACT = 0,

    /// <summary>Sends a letter, which brings new guests: <see cref="SendPubLetter"/>.</summary>
    C2S_SUB_MSG_REFRESH = 1,

    /// <summary>Not in use: removes the mark of a letter that is new or free.</summary>
    C2S_SUB_MSG_CLEAR_TIP = 2,

    /// <summary>
    /// Answers a guest who asks for an errand: <see cref="AnswerErrand"/>. If the message has one value less, it asks
    /// for other guests instead: <see cref="ChangeGuests"/>.
    /// </summary>
    C2S_SUB_MSG_HANDLE_TASK = 3,

    /// <summary>Plays a game with a guest: <see cref="PlayWithGuest"/>.</summary>
    C2S_SUB_MSG_HANDLE_RANDOM = 4,

    /// <summary>Not in use: asks for the great heroes whom the player can invite.</summary>
    C2S_SUB_MSG_QUERY_SP_HEROLIST = 5,

    /// <summary>
    /// Invites a great hero who already trusts the player a little. The hero joins immediately, for silver or a map.
    /// Values: id of the hero's card.
    /// </summary>
    C2S_SUB_MSG_RECURITE_SP_HERO = 6,

    /// <summary>Asks how likely each guest of a letter is. Values: id of the letter.</summary>
    AskChances = 7,
}

/// <summary>Answers about the pub.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_PUB)]
public enum PubAnswers
{
    /// <summary>A guest's reaction to what the player said or gave: <see cref="GuestReaction"/>.</summary>
    S2C_SUB_MSG_INTERACT = 0,

    /// <summary>
    /// A letter has brought new guests: <see cref="SentLetter"/>. The client ignores it, because it reads the player's
    /// records.
    /// </summary>
    S2C_SUB_MSG_REFRESH = 1,

    /// <summary>
    /// How many kinds of letters are free now. Values: number. The client ignores it, because it reads the player's
    /// records.
    /// </summary>
    S2C_SUB_MSG_FREE = 2,

    /// <summary>Not in use: the player can send a new kind of letter.</summary>
    S2C_SUB_MSG_NEW_CARDPACK = 3,

    /// <summary>
    /// News from a guest whose errand the player has done: <see cref="GuestTrusts"/>, <see cref="GuestThanks"/> or <see
    /// cref="GuestJoins"/>. Each begins with its <see cref="TIP_SUB_TYPE"/>.
    /// </summary>
    S2C_SUB_MSG_INTERACT_TIPS = 4,

    /// <summary>A letter of the pub can be free again: <see cref="LetterCooledDown"/>.</summary>
    S2C_SUB_MSG_RESET_COOL_DOWN = 5,

    /// <summary>The guest has heard the answer about an errand: <see cref="AnsweredErrand"/>.</summary>
    S2C_SUB_MSG_HANDLE_TASK = 6,

    /// <summary>A game with a guest is over: <see cref="FinishedGame"/>.</summary>
    S2C_SUB_MSG_HANDLE_RANDOM = 7,

    /// <summary>Not in use: lists the great heroes whom the player can invite.</summary>
    S2C_SUB_MSG_SPECIAL_HERO_LIST = 8,

    /// <summary>How likely each guest of a letter is: <see cref="GuestChances"/>.</summary>
    Chances = 9,
}

/// <summary>The kind of news from a guest whose errand the player has done.</summary>
public enum TIP_SUB_TYPE
{
    /// <summary>The guest trusts the player more.</summary>
    INTERACT_TIP_FAVOR = 1,

    /// <summary>The guest gives the player something.</summary>
    INTERACT_TIP_PRESENT = 2,

    /// <summary>The guest joins the player.</summary>
    INTERACT_TIP_GET = 3,
}

/// <summary>The kinds of choices in a talk, by what the player gives and what they can get for it.</summary>
public enum INTERACT_OPTYPE
{
    /// <summary>The player gives money, or just a greeting, and gains the guest's trust.</summary>
    INTERACT_MONEY_FOR_FAVOR = 0,

    /// <summary>The player gives money, and the guest joins them.</summary>
    INTERACT_MONEY_FOR_CARD = 1,

    /// <summary>The guest joins the player for free.</summary>
    INTERACT_FREE_FOR_CARD = 2,

    /// <summary>The player does an errand, and gains the guest's trust.</summary>
    INTERACT_TASK_FOR_FAVOR = 3,

    /// <summary>The player plays a game for money with the guest.</summary>
    INTERACT_MONEY_FOR_MONEY = 4,

    /// <summary>A stake in a game, or one of its results.</summary>
    INTERACT_SUB_MONEY_FOR_MONEY = 5,
}

/// <summary>The places to which players send letters, and from which the guests then come.</summary>
public enum CARD_PACK_SOURCE
{
    None = -1,

    /// <summary>
    /// No place: the letter that brings the player's very first guests, one of whom joins for free.
    /// </summary>
    CARD_PACK_NEW_HAND = 0,

    /// <summary>The city.</summary>
    CARD_PACK_CITY_TYPE = 1,

    /// <summary>The region. There is a letter for each class of soldiers.</summary>
    CARD_PACK_AREA_TYPE = 2,

    /// <summary>The whole realm.</summary>
    CARD_PACK_WORLD_TYPE = 3,

    /// <summary>The land of the alliance.</summary>
    CARD_PACK_GUILD_REGION = 4,
}

/// <summary>The decision of a guest after a talk.</summary>
public enum CARD_MISS_TYPE
{
    /// <summary>The guest stays.</summary>
    NONE = 0,

    /// <summary>The guest leaves.</summary>
    ESCAPE = 1,

    /// <summary>The guest joins the player.</summary>
    OBTAIN = 2,
}

/// <summary>The state of a letter.</summary>
public enum CardState
{
    /// <summary>The letter isn't free at the moment.</summary>
    CARD_PACK_STATUS_NORMAL = 0,

    /// <summary>The player can't send this letter any more, or not at the moment.</summary>
    CARD_PACK_STATUS_DELETE = 1,

    /// <summary>The letter is free now.</summary>
    CARD_PACK_STATUS_FREE_TIP = 2,

    /// <summary>Not in use: the letter is new.</summary>
    CARD_PACK_STATUS_NEW_TIP = 3,
}

/// <summary>Whether a guest is still in the pub.</summary>
public enum CARD_STATUS
{
    /// <summary>The guest is in the pub.</summary>
    CARD_STATUS_NORMAL = 1,

    /// <summary>The guest has left, or joined the player.</summary>
    CARD_STATUS_DELETE = 2,
}

/// <summary>The player's answer to what a guest offers or asks for.</summary>
public enum INTERACT_STATE
{
    /// <summary>The guest has offered nothing and asked for nothing.</summary>
    PUB_INTERACT_STATUS_NONE = 0,

    /// <summary>The guest is waiting for the answer.</summary>
    PUB_INTERACT_STATUS_START = 1,

    /// <summary>The player has accepted what the guest offered or asked for.</summary>
    PUB_INTERACT_STATUS_ACCEPT = 2,

    /// <summary>The guest's offer or request has come to nothing, mostly because the player has refused it.</summary>
    PUB_INTERACT_STATUS_REFUSE = 3,
}
