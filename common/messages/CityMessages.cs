namespace Common;

/// <summary>Orders about work on the buildings of a city. Most begin with the kind of building and its plot.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_BUILDING)]
public enum BuildOperteType
{
    /// <summary>Builds something, or upgrades it. Values: kind, plot, city id.</summary>
    Build = 1,

    /// <summary>Stops the work, which gives back half of the price. Values: kind, plot, city id.</summary>
    Cancel = 2,

    /// <summary>
    /// Shortens the work for silver. Values: kind, plot, option (row of the prices, or one of <see cref="QuickWork"/>),
    /// city id.
    /// </summary>
    CS_BUILD_QUICK = 3,

    /// <summary>Shortens the work with a card. Values: kind, plot, city id, item id of the card.</summary>
    UseCard = 4,

    /// <summary>Takes the reward for the levels that a building has reached. Values: kind, plot, city id.</summary>
    CS_BUILD_UPDATE_REWARD = 5,
}

/// <summary>Ways to finish work on a building that have no row in the table of prices.</summary>
public static class QuickWork
{
    public const int AtOnce = -1;

    /// <summary>For free, which is possible in the last minutes.</summary>
    public const int ForFree = -2;
}

/// <summary>Answers about a city: its buildings, reserves and taxes.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_BUILDING)]
public enum SCBuildConstuct
{
    /// <summary>A new building has been begun. Values: plot, kind.</summary>
    Begun = 0,

    /// <summary>The work was shortened for silver, or finished for free. Values: plot.</summary>
    Hurried = 3,

    /// <summary>The reserves of all cities. Values for each city: city id, infantry, cavalry, archers.</summary>
    SC_BUILD_REDIF_COUNT = 4,

    /// <summary>Soldiers have finished their training. Values: kind of building, 0, how many, city id.</summary>
    Trained = 5,

    /// <summary>Says roughly what a tax yields: the real amount varies a little. Values: copper.</summary>
    SC_BUILD_TAXION_COUNT = 6,

    /// <summary>A card has shortened the work. Values: plot.</summary>
    CardUsed = 7,
}

/// <summary>Orders about the reserves of a city, which are trained soldiers without an army.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_REDIF)]
public enum C2S_RECRUIT_SUB
{
    /// <summary>Trains soldiers. Values: kind of building, city id, how many.</summary>
    C2S_SUB_MSG_RECRUIT = 1,

    /// <summary>
    /// Stops the training, which gives back half of the price. Values: kind of building, city id (optional).
    /// </summary>
    C2S_SUB_MSG_RECRUIT_CANCEL = 2,

    /// <summary>Asks for the reserves of all cities.</summary>
    C2S_SUB_MSG_RECRUIT_COUNT = 3,

    /// <summary>Dismisses all reserves of an outpost. Values: city id.</summary>
    C2S_SUB_MSG_DEL_RECRUIT = 4,
}

/// <summary>Orders about the land of a city and what it yields.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_AREA_UNLOCK)]
public enum CS_UNLOCK_SUB_MSG
{
    /// <summary>
    /// Sends an army to free a part of the city's land from its guards. Values: region id, army id, city id.
    /// </summary>
    CS_SUB_MSG_UNLOCK_AREA = 1,

    /// <summary>
    /// Collects at once what the city yields in some hours. Values: kind of resource, city id (optional: else the main
    /// city).
    /// </summary>
    CS_SUB_MSG_FORCE_COLLECT = 2,
}

/// <summary>Answers about the land of a city and what it yields.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_AREA_UNLOCK)]
public enum SC_UNLOCK_SUB_MSG
{
    /// <summary>The army has set out. No values.</summary>
    SC_SUB_MSG_ARMY_BEGIN_SUC = 1,

    /// <summary>Resources were collected. Values: kind, amount.</summary>
    SC_SUB_MSG_FORCE_COLLECT = 2,
}

/// <summary>Orders about taxes and decrees, which both yield copper.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_TAXATION)]
public enum TaxationOrders
{
    /// <summary>Collects a tax. Values: 1 when it is due, 2 to collect it early for silver.</summary>
    C2S_SUB_MSG_TAXATION = 1,

    /// <summary>Buys one of the three decrees. Values: its number.</summary>
    C2S_SUB_MSG_DECREE = 2,

    /// <summary>Asks what a tax yields. <see cref="SCBuildConstuct"/> has the answer.</summary>
    C2S_SUB_MSG_GET_TAXTION = 3,
}

/// <summary>
/// Orders by which a client asks to see a city and all later changes. The same message without one of these numbers
/// asks for everything once more.
/// </summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_CITY_SYN)]
public enum CitySyncOrders
{
    /// <summary>Asks for all properties and tables of a city. Values: city id.</summary>
    Whole = 1,

    /// <summary>
    /// Asks for some properties and tables of a city. Values: city id, number of properties, the name of each, number
    /// of tables, the name of each.
    /// </summary>
    Parts = 2,
}

/// <summary>How the server shows a city and its changes.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_CITY_SYN)]
public enum CitySyncAnswers
{
    /// <summary>
    /// A city as it is now. Values: city id, "CityNpc", number of properties, then for each: name, value; then the
    /// number of tables, and for each: name, number of rows, number of columns, all cells.
    /// </summary>
    Shown = 1,

    /// <summary>The same values as Shown, because the client has asked for everything once more.</summary>
    Renewed = 2,

    /// <summary>
    /// One of the city's tables has changed. Values: city id, table, then 1 (row added) or 4 (row changed), row, its
    /// cells; or 2 (row deleted), the cells of all remaining rows; or 3 (all rows deleted).
    /// </summary>
    Table = 3,

    /// <summary>One of the city's properties has changed. Values: city id, name, value.</summary>
    Property = 4,
}

/// <summary>Orders about the name of a city.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_SUBCITY_NAME_CHANGE)]
public enum CS_CHANGENAME
{
    /// <summary>Asks whether a city can be renamed now. Values: city id.</summary>
    CS_NAME_CAN_CHANGE = 0,

    /// <summary>Renames a city. Values: city id, name.</summary>
    CS_NAME_CHANGE = 1,
}

/// <summary>Answers about the name of a city.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_SUBCITY_NAME_CHANGE)]
public enum SC_CHANGENAME
{
    /// <summary>Says whether the city can be renamed now. Values: 0 if it can, otherwise 1.</summary>
    SC_NAME_CAN_CHANGE = 0,

    /// <summary>Answers the order to rename a city. Values: 0 if it was renamed, otherwise 1.</summary>
    SC_NAME_CHANGE = 1,
}

/// <summary>Whether a region of the city is open to the player.</summary>
public enum RegionState
{
    NOTUNLOCK = 0,
    CANUNLOCK = 1,
    UNLOCKED = 2,
}

/// <summary>The way of an army that fights for a region of the city.</summary>
public enum UNLOCK_LINE_DIRECTION
{
    UNLOCK_LINE_FORWARD = 1,
    UNLOCK_LINE_BACK = 2,
}

/// <summary>How a collection of taxes is paid.</summary>
public enum TAXATION_TYPE
{
    TAXATION_TYPE_FREE = 1,
    TAXATION_TYPE_NOW = 2,
}
