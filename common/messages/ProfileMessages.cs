namespace Common;

/// <summary>Orders about players' profiles.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_PLAYER)]
public enum CS_SUBMSG_PLAYER
{
    /// <summary>Changes the player's motto. Values: text.</summary>
    C_S_NOTICE_CHANGE = 1,

    /// <summary>Asks for the profile of a player. Values: name.</summary>
    C_S_NOTICE_QUERY = 2,
}

/// <summary>Answers about players' profiles.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_SERVER_PLAYER)]
public enum SC_SUBMSG_PLAYER
{
    /// <summary>The player's motto was changed. No values.</summary>
    S_C_NOTICE_CHANGE = 1,

    /// <summary>Describes a player: <see cref="PlayerProfile"/>.</summary>
    S_C_NOTICE_QUERY = 2,
}

/// <summary>Orders about players who misbehave.</summary>
[Orders(CustomHeader.CLIENT_CUSTOMMSG_GMCC_MSG)]
public enum ComplaintOrders
{
    /// <summary>Reports a player: <see cref="Complaint"/>.</summary>
    GMCC_ACCUSE = 1,
}

/// <summary>Orders about medals.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_MEDAL)]
public enum PlayerMedalC2S
{
    /// <summary>Shows a medal in the player's profile. Values: item id.</summary>
    CS_SUB_MSG_MEDAL_SHOW = 0,

    /// <summary>Hides a medal from the player's profile. Values: item id.</summary>
    CS_SUB_MSG_MEDAL_CANCEL = 1,

    /// <summary>Gives one of the player's copies of a medal to a friend: <see cref="MedalGift"/>.</summary>
    CS_SUB_MSG_MEDAL_GIVE = 2,
}

/// <summary>Orders about the looks of the player's cities, flags, ships and marching armies.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_STYLE)]
public enum StyleOrders
{
    /// <summary>Uses a look that the player has: <see cref="UseLook"/>.</summary>
    CS_SUB_MSG_CHANGE_STYLE = 1,

    /// <summary>Buys a look for the player's cities on the map. Values: look id.</summary>
    CS_SUB_MSG_BUY_OUTER_STYLE = 2,

    /// <summary>Buys a look for the player's flag. Values: look id.</summary>
    CS_SUB_MSG_BUY_WARFLAG_STYLE = 3,

    /// <summary>Upgrades a look: <see cref="ChangeLookLevel"/>.</summary>
    CS_SUB_MSG_STYLE_UPDATE = 4,

    /// <summary>Buys a look for the player's ships. Values: look id.</summary>
    CS_SUB_MSG_BUY_BOAT_STYLE = 5,

    /// <summary>Buys a look for the player's marching armies. Values: look id.</summary>
    CS_SUB_MSG_BUY_MARCH_STYLE = 6,

    /// <summary>
    /// Resets a look to its first level, and gives back most of the price of its upgrades in silver:
    /// <see cref="ChangeLookLevel"/>.
    /// </summary>
    CS_SUB_MSG_STYLE_RESET = 7,
}

/// <summary>Orders about the player's portrait.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_SET_PHOTO)]
public enum PortraitOrders
{
    /// <summary>Chooses a portrait. Values: portrait id.</summary>
    CS_SUB_MSG_PLAYER_SET_PHOTO = 1,
}

/// <summary>Answers about the player's portrait.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_SET_PHOTO)]
public enum PortraitAnswers
{
    /// <summary>Says whether the portrait was changed. Values: 1 or 0.</summary>
    SC_SUB_MSG_PLAYER_SET_PHOTO = 1,
}

/// <summary>Orders about the frame around the portrait.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_HEAD_FRAME)]
public enum HeadFrameMsgEnum
{
    /// <summary>Buys a frame for the portrait. Values: frame id.</summary>
    Buy = 0,

    /// <summary>Not in use: removes the frame from the player's portrait.</summary>
    Unuse = 1,

    /// <summary>Puts a frame around the portrait. Values: frame id.</summary>
    Use = 2,
}

/// <summary>Orders about the player's titles.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_NOBILITY)]
public enum NobilityOrders
{
    /// <summary>Raises the player's rank of nobility. Values: rank.</summary>
    CS_NOBILITY_MSG_PROMOTE = 0,

    /// <summary>Gives the player the next honour. Values: honour.</summary>
    CS_NOBILITY_MSG_HONOUR_PROMOTE = 1,
}

/// <summary>Answers about the player's titles.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_NOBILITY)]
public enum NobilityAnswers
{
    /// <summary>Answers the order to raise the rank: <see cref="NobilityAnswer"/>.</summary>
    SC_NOBILITY_MSG_PROMOTE = 0,

    /// <summary>Answers the order to give an honour: <see cref="NobilityAnswer"/>.</summary>
    SC_NOBILITY_MSG_HONOUR_PROMOTE = 1,
}

/// <summary>Orders about buffs.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_BUFFER)]
public enum C2S_BUFF_SUBMSG
{
    /// <summary>Asks which buffs a player or a city has: <see cref="BuffQuestion"/>.</summary>
    CS_SUB_QUERY_BUFFER = 1,
}

/// <summary>Answers about buffs.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_BUFFER)]
public enum S2C_BUFF_SUBMSG
{
    /// <summary>Lists the buffs that the client has asked about: <see cref="BuffList"/>.</summary>
    SC_SUB_QUERY_BUFFER = 1,

    /// <summary>The buffs on a player or a city have changed: <see cref="BuffList"/>.</summary>
    ON_UPDATE_BUFF = 2,
}

/// <summary>The kind of things that a look is for.</summary>
public enum STYLE_TYPE
{
    /// <summary>The inside of the player's cities.</summary>
    STYLE_TYPE_INNER = 1,

    /// <summary>The player's cities on the map.</summary>
    STYLE_TYPE_OUTER,

    /// <summary>The war flags in battles.</summary>
    STYLE_TYPE_WARFLAG,

    /// <summary>The player's ships.</summary>
    STYLE_TYPE_SHIPFLAG,

    /// <summary>The player's marching armies.</summary>
    STYLE_TYPE_MARCHFLAG,
}

/// <summary>How players get a portrait frame.</summary>
public enum HeadFrameObainType
{
    /// <summary>Every player has the frame.</summary>
    Unconditional,

    /// <summary>The player can buy the frame.</summary>
    Buy,

    /// <summary>The player gets the frame by using an item.</summary>
    UseItem,
}

/// <summary>
/// The content of an answer about buffs: all effects with their buffs, only the buffs, or only the effects.
/// </summary>
public enum QUERYTYPE
{
    /// <summary>All effects with their buffs.</summary>
    ALL = 0,

    /// <summary>The answer contains only the buffs.</summary>
    BUFF = 1,

    /// <summary>The answer contains only the effects.</summary>
    EFFECT = 2,
}

/// <summary>The kind of target that a buff works on.</summary>
public enum EFFECT_OBJECT_TYPE
{
    EFFECT_OBJECT_TYPE_NONE = -1,
    EFFECT_OBJECT_TYPE_PLAYER = 0,
    EFFECT_OBJECT_TYPE_CITY = 1,
    EFFECT_OBJECT_TYPE_ARMY = 2,
    EFFECT_OBJECT_TYPE_HERO = 3,
}

/// <summary>The source of gained prestige.</summary>
public enum ExpSouce
{
    /// <summary>The player has freed a region of their city from its guards.</summary>
    PRESTIGE_UNLOCK_GRID,

    /// <summary>The player has built or upgraded a building.</summary>
    PRESTIGE_BUILD_LEVEL_UP,

    /// <summary>The player has taken a field, or a building of robbers.</summary>
    PRESTIGE_BATTLE_GRID,

    /// <summary>The player has conquered a city, or another place with walls, such as a fort or a bridge.</summary>
    PRESTIGE_BATTLE_CITY,
}

/// <summary>The kind of prestige that has grown: a player's or an alliance's.</summary>
public enum ExpType
{
    /// <summary>The prestige of the player.</summary>
    PRESTIGE_PLAYER,

    /// <summary>The prestige of the player's alliance. The server doesn't use this yet.</summary>
    PRESTIGE_GUILD,
}

/// <summary>The ranks of nobility. Honours have the same numbers, and begin with the baronet.</summary>
public enum EnumNobility
{
    NOBILITY_NONE = 0,

    /// <summary>A squire.</summary>
    NOBLITY_KNIGHT_SPUIRE = 1,
    NOBLITY_TRAINEE_KNIGHT = 2,
    NOBLITY_KNIGHT = 3,
    NOBLITY_BARONET = 4,
    NOBLITY_BARON = 5,
    NOBLITY_VISCOUNT = 6,
    NOBLITY_EARL = 7,
    NOBLITY_MARQUESS = 8,
    NOBLITY_DUKE = 9,
    NOBLITY_PRINCE = 10,
}
