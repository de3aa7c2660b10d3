namespace Common;

/// <summary>Orders by which a player's city moves, or becomes another kind of city.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_CITY_MIGRATION)]
public enum C2S_CONVERTCITY_MSG
{
    /// <summary>Makes another city the main one, or puts a lost main city in its place. Values: city id.</summary>
    CS_SUB_MSG_MAIN_MIGRATION = 1,

    /// <summary>
    /// Moves the main city to another region, or settles again after the city was lost. Values:
    /// <see cref="CityMoves.BusiestRegion"/> or <see cref="CityMoves.QuietestRegion"/>. After a loss, a province id is
    /// possible, too.
    /// </summary>
    CS_SUB_MSG_MAIN_SETTINGS1 = 3,

    /// <summary>
    /// Turns an outpost into a branch city, or a branch city into an outpost: <see cref="ChangeCityKind"/>.
    /// </summary>
    CS_SUB_MSG_MAIN_PORST1 = 4,

    /// <summary>
    /// Moves the main city to a free town. The first moves are free, all others cost silver. Values:
    /// <see cref="MapPoint"/>.
    /// </summary>
    CS_SUB_MSG_MAIN_MIGRATION_PAY = 5,

    /// <summary>Moves the main city into the ruins for a battle: <see cref="MapPoint"/>.</summary>
    CS_SUB_MSG_MAIN_MIGRATION_RUINS = 6,

    /// <summary>
    /// Gives up the place of the main city, so that the player can choose a province again. The client never sends it.
    /// </summary>
    CS_SUB_MSG_SELECT_BORN_REGION = 7,

    /// <summary>Lets the main city wander: it moves to another free place in the same province.</summary>
    CS_SUB_MSG_WANDER_MAIN = 8,

    /// <summary>Not in use: removes the player's outposts.</summary>
    CS_SUB_MSG_EXTRA_CLEAR = 9,

    /// <summary>
    /// Moves the main city to the island for a battle. <see cref="IslandOrders.CS_IS_SUB_MSG_GIVE_UP"/> brings it home
    /// early.
    /// </summary>
    CS_SUB_MSG_MIGRATION_ISLAND_SURVIVE = 10,

    /// <summary>Lets the server choose a place for a player who has lost their city.</summary>
    CS_SUB_MSG_RANMDOM_CITY = 11,
}

/// <summary>How a city of the player changes its kind: from a branch city to an outpost, or back.</summary>
public enum CITYCORFLAG
{
    /// <summary>A branch city becomes an outpost.</summary>
    SUBTOFUSHU = 1,

    /// <summary>An outpost becomes a branch city.</summary>
    FUSHUTOSUB = 2,
}

/// <summary>The reason why a player has no main city.</summary>
public enum LostCityReasonType
{
    /// <summary>
    /// The reason isn't known, because the client has no data about the player yet. The server never sends this.
    /// </summary>
    None = -1,

    /// <summary>The city's walls fell in an attack. Also the value while no city is lost.</summary>
    LOST_REASON_BE_OCCUPY = 0,

    /// <summary>The city fell in the battle for the ruins. The server doesn't use this yet.</summary>
    LOST_REASON_RUIN = 1,

    /// <summary>Two worlds were merged. The server doesn't use this yet.</summary>
    LOST_REASON_MERGE_SERVER = 2,

    /// <summary>Not in use: the player couldn't stay in the province.</summary>
    LOST_REASON_LIMIT_REGION = 3,

    /// <summary>The player begins anew, and chooses a province again.</summary>
    LOST_REASON_SELECT_BORN = 4,

    /// <summary>The player begins anew in an old nation.</summary>
    LOST_REASON_JOIN_ANCIENT = 5,
}
