namespace Common;

/// <summary>What happens at a place of the map. Most come with its x and y; those without a line of their own are not in use.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_MAP)]
public enum MapOrders
{
    CS_SUB_MSG_QUERY_GRIDS = 1,
    /// <summary>Who holds it and what stands there: x, y.</summary>
    CS_SUB_MSG_QUERY_GRID = 2,
    /// <summary>An army sets out: its id, for what, whether to fill it first, the way.</summary>
    CS_SUB_MSG_MARCH = 3,
    CS_SUB_MSG_MAIN_CITY = 4,
    /// <summary>How many armies still find room there: x, y.</summary>
    CS_SUB_MSG_QUERY_ARMY_COUNT = 5,
    /// <summary>An army turns back on its way: its id.</summary>
    CS_SUB_MSG_WITHDRAW_NOW = 6,
    /// <summary>Which map this server has.</summary>
    CS_SUB_MSG_BYTE_FILE_VERSION = 7,
    /// <summary>A field is given up: x, y.</summary>
    CS_SUB_MSG_DROP_GRID = 8,
    /// <summary>It is kept after all: x, y.</summary>
    CS_SUB_MSG_CANCEL_DROP = 9,
    /// <summary>An outpost or a branch city is given up: x, y.</summary>
    CS_SUB_MSG_DROP_CITY = 10,
    /// <summary>It is kept after all: x, y.</summary>
    CS_SUB_MSG_CANCEL_DROP_CITY = 11,
    /// <summary>Whether the player already holds as many fields as he may.</summary>
    CS_SUB_MSG_RESGRID_REACH_LIMIT = 12,
    /// <summary>A truce for a city begins: x, y.</summary>
    CS_SUB_MSG_INIT_AVOID_WAR = 13,
    /// <summary>It ends: x, y.</summary>
    CS_SUB_MSG_CANCEL_INIT_AVOID_WAR = 14,
    CS_SUB_MSG_QUERY_AVOID_STATE = 15,
    /// <summary>The list of the alliance's battles is open, or no longer: 1 or 0, and 1 for the first time.</summary>
    CS_SUB_MSG_GUILD_WAR_SWITCH = 16,
    /// <summary>Who holds each of these places: x, y, x, y, …</summary>
    CS_SUB_MSG_GRIDS_LIST = 17,
    CS_SUB_MSG_GRID_ONE = 18,
    /// <summary>A truce for all of the player's cities.</summary>
    CS_SUB_MSG_INIT_ALL_AVOID_WAR = 21,
    /// <summary>All armies that rest in a fort set out: for what, x and y of the fort, the way.</summary>
    CS_SUB_MSG_GROUP_MARCH = 22,
    /// <summary>An officer leaves a member's outpost to others: x, y.</summary>
    CS_SUB_MSG_FORCEFULLY_DECLARE = 23,
    /// <summary>It stays with the alliance after all: x, y.</summary>
    CS_SUB_MSG_FORCEFULLY_DECLARE_CANCEL = 24,
    /// <summary>Whether that is possible, and what it costs: x, y.</summary>
    CS_SUB_MSG_FORCEFULLY_DECLARE_QUERY = 25,
    /// <summary>When a wild building can be fought for again: x, y.</summary>
    CS_SUB_MSG_WILD_OCCUPATION = 29,
    /// <summary>Foreign armies in sight: width, height, x, y.</summary>
    CS_SUB_MSG_QUERY_ARMIES_ON_MAP = 40,
    /// <summary>An army no longer goes to help by itself: its id.</summary>
    CS_SUB_MSG_CANCEL_AUTO_MARCH = 50,
}

/// <summary>What the server tells of places of the map.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_MAP)]
public enum MapAnswers
{
    SC_SUB_MSG_QUERY_GRIDS = 1,
    /// <summary>The player's main city: his name, x, y.</summary>
    SC_SUB_MSG_MAIN_CITY = 2,
    /// <summary>All about one place.</summary>
    SC_SUB_MSG_GRID_INFO = 3,
    SC_SUB_MSG_GRID_REFRESH = 4,
    SC_SUB_MSG_QUERY_CITIES = 5,
    /// <summary>How many armies still find room.</summary>
    SC_SUB_MSG_QUERY_ARMY_COUNT = 6,
    /// <summary>The map's files and their versions.</summary>
    SC_SUB_MSG_BYTE_FILE_VERSION = 7,
    SC_SUB_MSG_DROP_GRID = 8,
    SC_SUB_MSG_CANCEL_DROP = 9,
    SC_SUB_MSG_DROP_CITY = 10,
    SC_SUB_MSG_CANCEL_DROP_CITY = 11,
    SC_SUB_MSG_RESGRID_REACH_LIMIT = 12,
    SC_SUB_MSG_INIT_AVOID_WAR = 13,
    SC_SUB_MSG_CANCEL_INIT_AVOID_WAR = 14,
    SC_SUB_MSG_DYNAMIC_RES_INFO = 15,
    SC_SUB_MSG_UPDATE_CITIES = 16,
    SC_SUB_MSG_GUILD_WAR_SWITCH = 17,
    /// <summary>Battles of the alliance: 1 and a list of them, or 2 and which one is over.</summary>
    SC_SUB_MSG_GUILD_WAR_INFO = 18,
    /// <summary>Who holds each of the places that were asked for.</summary>
    SC_SUB_MSG_GRID_LIST = 19,
    SC_SUB_MSG_GRID_ONE = 20,
    /// <summary>Great cities and how long they are spared.</summary>
    SC_SUB_MSG_UPDATE_CITIES_OPP = 21,
    SC_SUB_MSG_FORCEFULLY_DECLARE_QUERY = 25,
    SC_SUB_MSG_WILD_OCCUPATION = 26,
    /// <summary>Shows a place to the player: x, y.</summary>
    SC_SUB_MSG_GO_TO = 27,
    /// <summary>When a wild building can be fought for again.</summary>
    SC_SUB_WILD_BUILG_INFO = 28,
}

/// <summary>Piers and the ways by water between them.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_LINK)]
public enum LinkOrders
{
    /// <summary>Not in use.</summary>
    CS_SUB_MSG_QUERY_LINK = 0,
}

[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_LINK)]
public enum LinkAnswers
{
    SC_SUB_MSG_QUERY_LINKS = 0,
    /// <summary>A pier has another holder: 0, area, his id, his alliance.</summary>
    SC_SUB_MSG_UPDATE_LINK = 1,
}

/// <summary>A game master's client finds ways for the server.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_GM_MARCH)]
public enum PathOrders
{
    /// <summary>It has time.</summary>
    CS_SUB_MSG_SET_PATH_HELPER = 1,
    /// <summary>The way: whether there is one, its places.</summary>
    CS_SUB_MSG_RESP_PATH = 3,
}

[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_GM_MARCH)]
public enum PathAnswers
{
    /// <summary>Find a way: x, y, x, y.</summary>
    SC_SUB_MSG_REQUEST_PATH = 1,
}
