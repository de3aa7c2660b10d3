namespace Common;

/// <summary>The tavern: letters that bring heroes, and guests to talk to.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_PUB)]
public enum PubOrders
{
    /// <summary>Talks to a guest: his place, about what.</summary>
    C2S_SUB_MSG_INTERACT = 0,
    /// <summary>Opens a letter, and heroes come: its place, its kind.</summary>
    C2S_SUB_MSG_REFRESH = 1,
    /// <summary>Not in use.</summary>
    C2S_SUB_MSG_CLEAR_TIP = 2,
    /// <summary>Says yes or no to what a guest wants: his place, about what, 2 or 3. Without a third number other guests come.</summary>
    C2S_SUB_MSG_HANDLE_TASK = 3,
    /// <summary>Plays a game with a guest: his place, which, what the player chose.</summary>
    C2S_SUB_MSG_HANDLE_RANDOM = 4,
    /// <summary>Not in use.</summary>
    C2S_SUB_MSG_QUERY_SP_HEROLIST = 5,
    /// <summary>A hero who is a friend joins: his card.</summary>
    C2S_SUB_MSG_RECURITE_SP_HERO = 6,
    /// <summary>How likely each guest of a letter is: its kind.</summary>
    AskChances = 7,
}

[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_PUB)]
public enum PubAnswers
{
    S2C_SUB_MSG_INTERACT = 0,
    S2C_SUB_MSG_REFRESH = 1,
    /// <summary>How many letters are free.</summary>
    S2C_SUB_MSG_FREE = 2,
    S2C_SUB_MSG_NEW_CARDPACK = 3,
    /// <summary>What a guest tells.</summary>
    S2C_SUB_MSG_INTERACT_TIPS = 4,
    S2C_SUB_MSG_RESET_COOL_DOWN = 5,
    S2C_SUB_MSG_HANDLE_TASK = 6,
    S2C_SUB_MSG_HANDLE_RANDOM = 7,
    S2C_SUB_MSG_SPECIAL_HERO_LIST = 8,
    Chances = 9,
}
