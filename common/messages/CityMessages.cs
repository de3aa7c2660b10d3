namespace Common;

/// <summary>Orders about work on the buildings of a city.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_BUILDING)]
public enum BuildOperteType
{
    /// <summary>Builds or upgrades a building. Values: <see cref="BuildingOrder"/>.</summary>
    Build = 1,

    /// <summary>
    /// Stops the work on a building, and refunds half of its price. Values: <see cref="BuildingOrder"/>.
    /// </summary>
    Cancel = 2,

    /// <summary>
    /// Shortens or finishes the work on a building. This costs silver, except in the last minutes of the work. Values:
    /// <see cref="HurryBuilding"/>.
    /// </summary>
    CS_BUILD_QUICK = 3,

    /// <summary>Shortens the work on a building with a card. Values: <see cref="UseBuildingCard"/>.</summary>
    UseCard = 4,

    /// <summary>
    /// Collects the rewards for the levels that a building has reached. Values: <see cref="BuildingOrder"/>.
    /// </summary>
    CS_BUILD_UPDATE_REWARD = 5,
}

/// <summary>Ways to finish work on a building immediately. They have no row in the table of prices.</summary>
public static class QuickWork
{
    /// <summary>Finishes the work immediately, for silver.</summary>
    public const int AtOnce = -1;

    /// <summary>Finishes the work for free, which is possible in its last minutes.</summary>
    public const int ForFree = -2;
}

/// <summary>Answers about a city: its buildings, reserves and taxes.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_BUILDING)]
public enum SCBuildConstuct
{
    /// <summary>The construction of a new building has begun: <see cref="NewBuilding"/>.</summary>
    Begun = 0,

    /// <summary>The work on a building was shortened or finished, for silver or for free. Values: plot.</summary>
    Hurried = 3,

    /// <summary>
    /// The reserves of all cities. Values: <see cref="ReserveList"/>. The client doesn't wait for this answer.
    /// </summary>
    SC_BUILD_REDIF_COUNT = 4,

    /// <summary>Soldiers have finished their training. Values: <see cref="TrainedSoldiers"/>.</summary>
    Trained = 5,

    /// <summary>The average amount of a tax collection. Values: copper.</summary>
    SC_BUILD_TAXION_COUNT = 6,

    /// <summary>A card has shortened or finished the work on a building. Values: plot.</summary>
    CardUsed = 7,
}

/// <summary>Orders about the regions of a city, and about levies.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_AREA_UNLOCK)]
public enum CS_UNLOCK_SUB_MSG
{
    /// <summary>
    /// Sends an army to free a region of the city from its guards. Values: <see cref="AttackRegion"/>.
    /// </summary>
    CS_SUB_MSG_UNLOCK_AREA = 1,

    /// <summary>
    /// Raises a levy, which immediately brings the production of some hours: <see cref="RaiseLevy"/>.
    /// </summary>
    CS_SUB_MSG_FORCE_COLLECT = 2,
}

/// <summary>Answers about the regions of a city, and about levies.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_AREA_UNLOCK)]
public enum SC_UNLOCK_SUB_MSG
{
    /// <summary>An army has set out to free a region of the city. No values.</summary>
    SC_SUB_MSG_ARMY_BEGIN_SUC = 1,

    /// <summary>The levy has brought resources: <see cref="RaisedLevy"/>.</summary>
    SC_SUB_MSG_FORCE_COLLECT = 2,
}

/// <summary>Orders about taxes and decrees, which both bring copper.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_TAXATION)]
public enum TaxationOrders
{
    /// <summary>Collects a tax. Values: <see cref="TAXATION_TYPE"/>.</summary>
    C2S_SUB_MSG_TAXATION = 1,

    /// <summary>Buys one of the three decrees. Values: number of the decree.</summary>
    C2S_SUB_MSG_DECREE = 2,

    /// <summary>
    /// Asks for the average amount of a tax. The answer is <see cref="SCBuildConstuct.SC_BUILD_TAXION_COUNT"/>.
    /// </summary>
    C2S_SUB_MSG_GET_TAXTION = 3,
}

/// <summary>
/// Orders by which a client asks to see a city and all later changes. The same message without one of these numbers
/// asks again for properties and tables that the client already has.
/// </summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_CITY_SYN)]
public enum CitySyncOrders
{
    /// <summary>Asks for all properties and tables of a city. Values: city id.</summary>
    Whole = 1,

    /// <summary>Asks for some properties and tables of a city. Values: <see cref="CityParts"/>.</summary>
    Parts = 2,
}

/// <summary>The types of objects that <see cref="CitySyncAnswers"/> can show. There are only cities.</summary>
public static class FollowedObjects
{
    public const string City = "CityNpc";
}

/// <summary>How the server shows a city and its changes.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_CITY_SYN)]
public enum CitySyncAnswers
{
    /// <summary>
    /// A city, or the parts of it that the client has asked for. Values: city id, <see cref="FollowedObjects.City"/>,
    /// number of properties, then for each: name, value; then the number of tables, and for each: name, number of rows,
    /// number of columns, all cells.
    /// </summary>
    Shown = 1,

    /// <summary>
    /// The parts of a city for which the client has asked again. Values: the same as for <see cref="Shown"/>.
    /// </summary>
    Renewed = 2,

    /// <summary>
    /// A table of the city has changed. Values: city id, table, the kind of change as a <see cref="TableSync"/>, then
    /// the values listed there.
    /// </summary>
    Table = 3,

    /// <summary>A property of the city has changed. Values: city id, name, value.</summary>
    Property = 4,
}

/// <summary>How one of a city's tables has changed.</summary>
public enum TableSync
{
    /// <summary>A row was added to the table. Values: number of the new row, its cells.</summary>
    AddRow = 1,

    /// <summary>A row was removed from the table. Values: the cells of all remaining rows.</summary>
    RemoveRow = 2,

    /// <summary>The table is empty now. No values.</summary>
    Clear = 3,

    /// <summary>A row of the table has changed. Values: number of the row, all its cells.</summary>
    ChangeRow = 4,

    /// <summary>Means the same as <see cref="ChangeRow"/>. The server never sends it.</summary>
    ChangeCell = 5,
}

/// <summary>Orders about the name of a city.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_SUBCITY_NAME_CHANGE)]
public enum CS_CHANGENAME
{
    /// <summary>Asks whether a city can be renamed now. Values: city id.</summary>
    CS_NAME_CAN_CHANGE = 0,

    /// <summary>Renames a city: <see cref="RenameCity"/>.</summary>
    CS_NAME_CHANGE = 1,
}

/// <summary>Answers about the name of a city.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_SUBCITY_NAME_CHANGE)]
public enum SC_CHANGENAME
{
    /// <summary>Says whether the city can be renamed now: a <see cref="RenameAnswer"/>.</summary>
    SC_NAME_CAN_CHANGE = 0,

    /// <summary>
    /// Answers the order to rename a city: a <see cref="RenameAnswer"/>. The client doesn't wait for this answer.
    /// </summary>
    SC_NAME_CHANGE = 1,
}

/// <summary>Whether a region of the city, not of the map, is open to the player.</summary>
public enum RegionState
{
    /// <summary>The player doesn't meet the conditions for attacking the region's guards yet.</summary>
    NOTUNLOCK = 0,

    /// <summary>Guards hold the region, and the player can attack them.</summary>
    CANUNLOCK = 1,

    /// <summary>The region belongs to the city.</summary>
    UNLOCKED = 2,
}

/// <summary>The direction of an army that fights for a region of the city.</summary>
public enum UNLOCK_LINE_DIRECTION
{
    /// <summary>The army is on the way to the region.</summary>
    UNLOCK_LINE_FORWARD = 1,

    /// <summary>The army has won, but the player hasn't received the region yet.</summary>
    UNLOCK_LINE_BACK = 2,
}

/// <summary>The price of a tax collection.</summary>
public enum TAXATION_TYPE
{
    /// <summary>The collection is free, because it is the first of the day or the waiting time is over.</summary>
    TAXATION_TYPE_FREE = 1,

    /// <summary>The collection costs silver, because the player doesn't wait for the free one.</summary>
    TAXATION_TYPE_NOW = 2,
}
