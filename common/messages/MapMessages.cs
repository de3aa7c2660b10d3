namespace Common;

/// <summary>Orders about places of the map, and about marches to them.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_MAP)]
public enum MapOrders
{
    /// <summary>Not in use: asks for several tiles.</summary>
    CS_SUB_MSG_QUERY_GRIDS = 1,

    /// <summary>Asks who holds a tile and what is there: <see cref="MapPoint"/>.</summary>
    CS_SUB_MSG_QUERY_GRID = 2,

    /// <summary>
    /// Sends an army out, gives it a standing order, or calls it home. Values: <see cref="SendArmy"/> or <see
    /// cref="CallArmyHome"/>.
    /// </summary>
    CS_SUB_MSG_MARCH = 3,

    /// <summary>Not in use: asks where the player's main city is.</summary>
    CS_SUB_MSG_MAIN_CITY = 4,

    /// <summary>Asks how many more armies a place has room for: <see cref="MapPoint"/>.</summary>
    CS_SUB_MSG_QUERY_ARMY_COUNT = 5,

    /// <summary>
    /// Brings an army home immediately if it is stationed somewhere or already on its way home. It loses some soldiers.
    /// Values: army id.
    /// </summary>
    CS_SUB_MSG_WITHDRAW_NOW = 6,

    /// <summary>Asks which version of the map this server has.</summary>
    CS_SUB_MSG_BYTE_FILE_VERSION = 7,

    /// <summary>Begins to give a field up: <see cref="MapPoint"/>.</summary>
    CS_SUB_MSG_DROP_GRID = 8,

    /// <summary>Keeps a field that was to be given up: <see cref="MapPoint"/>.</summary>
    CS_SUB_MSG_CANCEL_DROP = 9,

    /// <summary>Begins to give up an outpost: <see cref="MapPoint"/>.</summary>
    CS_SUB_MSG_DROP_CITY = 10,

    /// <summary>Keeps an outpost that was to be given up: <see cref="MapPoint"/>.</summary>
    CS_SUB_MSG_CANCEL_DROP_CITY = 11,

    /// <summary>
    /// Asks whether the player can hold another field. Values: <see cref="MapPoint"/> of the
    /// next field, which this server ignores.
    /// </summary>
    CS_SUB_MSG_RESGRID_REACH_LIMIT = 12,

    /// <summary>Starts a truce for a city: <see cref="MapPoint"/>.</summary>
    CS_SUB_MSG_INIT_AVOID_WAR = 13,

    /// <summary>Ends a truce that a player has started for a city: <see cref="MapPoint"/>.</summary>
    CS_SUB_MSG_CANCEL_INIT_AVOID_WAR = 14,

    /// <summary>Not in use: asks whether a city has a truce.</summary>
    CS_SUB_MSG_QUERY_AVOID_STATE = 15,

    /// <summary>
    /// The player has opened or closed the list of the alliance's battles, which the server keeps up to date while it
    /// is open. Values: <see cref="BattleListSwitch"/>.
    /// </summary>
    CS_SUB_MSG_GUILD_WAR_SWITCH = 16,

    /// <summary>Asks who holds some places: <see cref="PlacesToLookUp"/>.</summary>
    CS_SUB_MSG_GRIDS_LIST = 17,

    /// <summary>Not in use: asks who holds a single place.</summary>
    CS_SUB_MSG_GRID_ONE = 18,

    /// <summary>
    /// Starts a truce for a city, and for all other cities of the player that can have one now: <see cref="MapPoint"/>.
    /// </summary>
    CS_SUB_MSG_INIT_ALL_AVOID_WAR = 21,

    /// <summary>Sends out the armies of a fort that are ready to march. Values: <see cref="SendFortArmies"/>.</summary>
    CS_SUB_MSG_GROUP_MARCH = 22,

    /// <summary>
    /// Releases a member's outpost or branch city, so that other members of the alliance can take it over:
    /// <see cref="MapPoint"/>.
    /// </summary>
    CS_SUB_MSG_FORCEFULLY_DECLARE = 23,

    /// <summary>Revokes the release of a member's city: <see cref="MapPoint"/>.</summary>
    CS_SUB_MSG_FORCEFULLY_DECLARE_CANCEL = 24,

    /// <summary>
    /// Asks whether the player can release a member's city or revoke its release, and what it costs:
    /// <see cref="MapPoint"/>.
    /// </summary>
    CS_SUB_MSG_FORCEFULLY_DECLARE_QUERY = 25,

    /// <summary>Asks when the player can next attack a building where robbers live: <see cref="MapPoint"/>.</summary>
    CS_SUB_MSG_WILD_OCCUPATION = 29,

    /// <summary>Asks for the armies of others on the player's screen: <see cref="MapScreen"/>.</summary>
    CS_SUB_MSG_QUERY_ARMIES_ON_MAP = 40,

    /// <summary>
    /// Ends an army's standing order. An army that is out for it is called home. Values: army id.
    /// </summary>
    CS_SUB_MSG_CANCEL_AUTO_MARCH = 50,
}

/// <summary>Answers about places of the map.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_MAP)]
public enum MapAnswers
{
    /// <summary>Not in use: describes several tiles.</summary>
    SC_SUB_MSG_QUERY_GRIDS = 1,

    /// <summary>Says where a new player's main city is: <see cref="MainCityPlace"/>.</summary>
    SC_SUB_MSG_MAIN_CITY = 2,

    /// <summary>Describes a tile: <see cref="TileDetails"/>.</summary>
    SC_SUB_MSG_GRID_INFO = 3,

    /// <summary>Not in use: a tile has changed.</summary>
    SC_SUB_MSG_GRID_REFRESH = 4,

    /// <summary>Not in use: lists cities.</summary>
    SC_SUB_MSG_QUERY_CITIES = 5,

    /// <summary>Says how many more armies a place has room for. Values: number of armies.</summary>
    SC_SUB_MSG_QUERY_ARMY_COUNT = 6,

    /// <summary>Says which version of the map this server has: <see cref="MapVersions"/>.</summary>
    SC_SUB_MSG_BYTE_FILE_VERSION = 7,

    /// <summary>
    /// A field will be given up: <see cref="GivenUpPlace"/>. Also tells members of an alliance who look at the map
    /// which of its land is being given up.
    /// </summary>
    SC_SUB_MSG_DROP_GRID = 8,

    /// <summary>A field isn't being given up, or no longer: <see cref="GivenUpPlace"/>.</summary>
    SC_SUB_MSG_CANCEL_DROP = 9,

    /// <summary>An outpost will be given up: <see cref="GivenUpPlace"/>.</summary>
    SC_SUB_MSG_DROP_CITY = 10,

    /// <summary>An outpost is kept: <see cref="GivenUpPlace"/>.</summary>
    SC_SUB_MSG_CANCEL_DROP_CITY = 11,

    /// <summary>Says whether the player can hold another field. Values: a <see cref="LandLimit"/>.</summary>
    SC_SUB_MSG_RESGRID_REACH_LIMIT = 12,

    /// <summary>The truce for a city has started. No values.</summary>
    SC_SUB_MSG_INIT_AVOID_WAR = 13,

    /// <summary>The player has ended the truce for a city. No values.</summary>
    SC_SUB_MSG_CANCEL_INIT_AVOID_WAR = 14,

    /// <summary>Not in use: describes a small treasure.</summary>
    SC_SUB_MSG_DYNAMIC_RES_INFO = 15,

    /// <summary>Not in use: cities have changed.</summary>
    SC_SUB_MSG_UPDATE_CITIES = 16,

    /// <summary>Not in use: confirms that the list of the alliance's battles was opened or closed.</summary>
    SC_SUB_MSG_GUILD_WAR_SWITCH = 17,

    /// <summary>
    /// Updates the list of the alliance's battles: <see cref="AllianceBattleList"/> or <see cref="AllianceBattleEnd"/>.
    /// </summary>
    SC_SUB_MSG_GUILD_WAR_INFO = 18,

    /// <summary>Says who holds the places that were asked for: <see cref="TileHolderList"/>.</summary>
    SC_SUB_MSG_GRID_LIST = 19,

    /// <summary>Not in use: says who holds a single place.</summary>
    SC_SUB_MSG_GRID_ONE = 20,

    /// <summary>
    /// Lists famous cities that the player can't attack, because they are in the land of other nations' newcomers: <see
    /// cref="ProtectedCityList"/>.
    /// </summary>
    SC_SUB_MSG_UPDATE_CITIES_OPP = 21,

    /// <summary>
    /// Says whether the player can release a member's city or revoke its release: <see cref="ReleaseChoice"/>.
    /// </summary>
    SC_SUB_MSG_FORCEFULLY_DECLARE_QUERY = 25,

    /// <summary>Not in use: says who has occupied wild land.</summary>
    SC_SUB_MSG_WILD_OCCUPATION = 26,

    /// <summary>Not in use: lets the client show a place of the map. Values: <see cref="MapPoint"/>.</summary>
    SC_SUB_MSG_GO_TO = 27,

    /// <summary>
    /// Says whether the player can attack a building where robbers live: <see cref="WildBuildingState"/>.
    /// </summary>
    SC_SUB_WILD_BUILG_INFO = 28,
}

/// <summary>Orders about ports and bridges.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_LINK)]
public enum LinkOrders
{
    /// <summary>Not in use: asks who holds the ports and bridges.</summary>
    CS_SUB_MSG_QUERY_LINK = 0,
}

/// <summary>Answers about ports and bridges, which decide where armies can cross water.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_LINK)]
public enum LinkAnswers
{
    /// <summary>Not in use: says who holds the ports and bridges.</summary>
    SC_SUB_MSG_QUERY_LINKS = 0,

    /// <summary>A port or bridge has a new holder: <see cref="CrossingHolder"/>.</summary>
    SC_SUB_MSG_UPDATE_LINK = 1,
}

/// <summary>
/// Orders by which a game master's client finds routes for the server. This server finds its own, and ignores them.
/// </summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_GM_MARCH)]
public enum PathOrders
{
    /// <summary>The client is ready to find routes.</summary>
    CS_SUB_MSG_SET_PATH_HELPER = 1,

    /// <summary>A route that the client has found: <see cref="FoundRoute"/>.</summary>
    CS_SUB_MSG_RESP_PATH = 3,
}

/// <summary>Questions to a client that finds routes for the server.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_GM_MARCH)]
public enum PathAnswers
{
    /// <summary>Not in use: asks for a route. Values: <see cref="RouteToFind"/>.</summary>
    SC_SUB_MSG_REQUEST_PATH = 1,
}

/// <summary>The relation between a tile's holder and the player.</summary>
public enum TileAds
{
    /// <summary>The tile has no holder.</summary>
    GRID_BELONG_NULL,

    /// <summary>The player holds the tile.</summary>
    GRID_BELONG_SELF,

    /// <summary>The player's alliance or one of its members holds the tile.</summary>
    GRID_BELONG_ALLIANCE,

    /// <summary>A friend, a vassal or the liege of the player's alliance holds the tile.</summary>
    GRID_BELONG_FRIEND_ALLIANCE,

    /// <summary>An enemy of the player's alliance holds the tile.</summary>
    GRID_BELONG_EMENY_ALLIANCE,

    /// <summary>An alliance or one of its members holds the tile, and the player is in no alliance.</summary>
    GRID_BELONG_OTHER,

    /// <summary>Not in use: an alliance holds the tile, and the player is in none.</summary>
    GRID_BELONG_NOT_IN_ALLIANCE,

    /// <summary>The holder of the tile has no alliance, or one without a relation to the player's alliance.</summary>
    GRID_BELONG_NEUTRAL_ALLIANCE,
}

/// <summary>
/// Whether a player can attack the robbers in a building. In spite of the names, this isn't about the island.
/// </summary>
public enum WildIslandFightResult
{
    /// <summary>The player can't attack the building now.</summary>
    ISLAND_FIGHT_RESULT_INVALID,

    /// <summary>The player can attack the building.</summary>
    ISLAND_FIGHT_RESULT_SUCCESS,

    /// <summary>Not in use: the player can't attack the building again until next week.</summary>
    ISLAND_FIGHT_RESULT_NEXT_WEEK,

    /// <summary>Not in use: the player can't attack the building again until the next day.</summary>
    ISLAND_FIGHT_RESULT_NEXT_DAY,
}

/// <summary>Whether a city has a truce, during which nobody can attack it, and why.</summary>
public enum AvoidWarState
{
    /// <summary>The city has no truce.</summary>
    AVOID_WAR_NULL,

    /// <summary>The city is protected after a defeat, even if it has a new holder.</summary>
    AVOID_WAR_AUTO,

    /// <summary>A player has started a truce for the city.</summary>
    AVOID_WAR_MANUAL,

    /// <summary>The city is protected during the tutorial. The server doesn't use this yet.</summary>
    AVOID_WAR_GUIDE,

    /// <summary>Not in use: the city is protected through its alliance.</summary>
    AVOID_WAR_GUILD,
}

/// <summary>The role of a city among those of its owner.</summary>
public enum eCitySort
{
    None,
    MainCity,

    /// <summary>A branch city.</summary>
    SubCity,

    /// <summary>An outpost.</summary>
    FuShuCity,

    /// <summary>
    /// Not a city, but another building on the map, such as one of a player, of an alliance or of robbers.
    /// </summary>
    PersonalBuild,
}

/// <summary>Whether a building on the map is being built or upgraded.</summary>
public enum BuildingState
{
    /// <summary>The place has no such state, for example because it is a player's city.</summary>
    Null = -1,

    /// <summary>The building is being built for the first time.</summary>
    Building,

    /// <summary>The building is finished, and not being upgraded.</summary>
    Normal,
    Upgrading,
}
