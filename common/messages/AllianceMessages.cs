namespace Common;

/// <summary>What concerns an alliance. Members and alliances come by name.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_GUILD)]
public enum AllianceOrders
{
    /// <summary>Founds one: name, short name.</summary>
    CS_GUILD_CREATE = 0,
    /// <summary>Which there are.</summary>
    CS_GUILD_GUILD_LIST = 1,
    /// <summary>Those whose name contains a text.</summary>
    CS_GUILD_SEARCH = 2,
    /// <summary>Asks to join: alliance.</summary>
    CS_GUILD_APPLY_JOIN = 3,
    /// <summary>Takes that back: alliance.</summary>
    CS_GUILD_CANCEL_APPLY_JOIN = 4,
    /// <summary>Lets somebody in: player.</summary>
    CS_GUILD_ACCEPT_APPLY = 5,
    /// <summary>Does not: player.</summary>
    CS_GUILD_REFUSE_APPLY = 6,
    /// <summary>About the own alliance.</summary>
    CS_GUILD_GUILD_INFO = 7,
    CS_GUILD_MEMBER_LIST = 8,
    /// <summary>Who asks to join.</summary>
    CS_GUILD_APPLY_LIST = 9,
    /// <summary>Leaves it.</summary>
    CS_GUILD_QUIT = 10,
    /// <summary>Expels a member.</summary>
    CS_GUILD_FIRE = 11,
    /// <summary>Dissolves it.</summary>
    CS_GUILD_DISMISS = 12,
    /// <summary>A new notice.</summary>
    CS_GUILD_NOTICE = 13,
    /// <summary>The names alone, for a letter.</summary>
    CS_GUILD_MEMBER_NAME = 14,
    /// <summary>Gives somebody an office: member, office.</summary>
    CS_GUILD_ASSIGN_POS = 15,
    /// <summary>The rights of an office: office, how many, which.</summary>
    CS_GUILD_MODIFY_PRIV = 16,
    /// <summary>A new office: its name.</summary>
    CS_GUILD_CREATE_POS = 17,
    /// <summary>Takes a member into the player's group.</summary>
    CS_GUILD_MOVE_TO_GROUP = 18,
    /// <summary>Gives an office to another: holder, member, office.</summary>
    CS_GUILD_REPLACE_POS = 19,
    /// <summary>Takes a member out of the player's group.</summary>
    CS_GUILD_MOVE_OUT_GROUP = 20,
    /// <summary>Takes all out of it.</summary>
    CS_GUILD_CLEAR_GROUP_MEMBER = 21,
    /// <summary>Not in use.</summary>
    CS_GUILD_IDENTITY_CHANGE = 22,
    /// <summary>Gives up the own office.</summary>
    CS_GUILD_LEAVE_POS = 23,
    /// <summary>Takes somebody's office from him: member.</summary>
    CS_GUILD_EXPEL_POS = 24,
    /// <summary>Ends an office.</summary>
    CS_GUILD_DELETE_POS = 25,
    /// <summary>All offices.</summary>
    CS_GUILD_REQUEST_POS_INFO = 26,
    /// <summary>The rights of one.</summary>
    CS_GUILD_REQUEST_POS_RIGHT = 27,
    /// <summary>All groups.</summary>
    CS_GUILD_REQUEST_GROUP_NUM = 28,
    /// <summary>Who is in one.</summary>
    CS_GUILD_REQUEST_GROUP_MEM_DATA = 29,
    /// <summary>Who holds each office.</summary>
    CS_GUILD_REQUEST_POS_ASSIGN_INFO = 30,
    /// <summary>Hands the leadership over: member.</summary>
    CS_GUILD_DO_DEMISE = 31,
    /// <summary>Keeps it after all.</summary>
    CS_GUILD_CANCEL_DEMISE = 32,
    /// <summary>When and to whom it goes.</summary>
    CS_GUILD_DEMISE_INFO = 33,
    /// <summary>What happened.</summary>
    CS_GUILD_REQUEST_GUILD_LOG = 34,
    /// <summary>Offers another alliance a tie: alliance, kind.</summary>
    CS_GUILD_REQUEST_MAKE_RELAITIONSHIP = 35,
    /// <summary>Takes that back: alliance, and maybe the kind that the player has read.</summary>
    CS_GUILD_CANCEL_REQUEST_RELAITIONSHIP = 36,
    /// <summary>Agrees to what another offers: alliance, and maybe the kind that the player has read.</summary>
    CS_GUILD_MAKE_RELAITIONSHIP = 37,
    /// <summary>Refuses it: the same.</summary>
    CS_GUILD_REFUSE_RELAITIONSHIP = 38,
    /// <summary>Ends a tie.</summary>
    CS_GUILD_CANCEL_RELAITIONSHIP = 39,
    /// <summary>The alliance's famous cities and forts.</summary>
    CS_GUILD_REQUEST_GUILD_CITY_INFO = 40,
    /// <summary>Its ties.</summary>
    CS_GUILD_REQUEST_GUILD_RELATION_INFO = 41,
    /// <summary>What others offer.</summary>
    CS_GUILD_REQUEST_RELATION_APPLY_INFO = 42,
    /// <summary>About another alliance.</summary>
    CS_GUILD_REQUEST_GUILD_RELATION = 43,
    /// <summary>Whether passage through a province is for sale: province.</summary>
    CS_GUILD_QUERY_PASS_RIGHT = 44,
    /// <summary>Buys it: province.</summary>
    CS_GUILD_BUY_PASS_RIGHT = 45,
    /// <summary>What is missing to found a nation.</summary>
    CS_GUILD_ESTABLISH_STATE_COND = 46,
    /// <summary>Founds it.</summary>
    CS_GUILD_ESTABLISH_STATE = 47,
    /// <summary>What is missing to rise further.</summary>
    CS_GUILD_ESTABLISH_STATE_UPGRADE_COND = 48,
    /// <summary>Rises: to what.</summary>
    CS_GUILD_ESTABLISH_STATE_UPGRADE = 49,
    /// <summary>Not in use.</summary>
    CS_GUILD_QUERY_SHOW_POSITION_INFO = 50,
    /// <summary>Chooses the nation's colour.</summary>
    CS_GUILD_STATE_COLOUR = 51,
    /// <summary>Which ones are taken.</summary>
    CS_GUILD_STATE_CHOOSED_COLOUR = 52,
    /// <summary>The land of all nations.</summary>
    CS_GUILD_STATE_REGION_COLOUR = 53,
    /// <summary>The alliance's fields.</summary>
    CS_GUILD_QUERY_GUILD_GRID = 54,
    /// <summary>Its forts.</summary>
    CS_GUILD_REQUEST_GUILD_BUILD_INFO = 55,
    /// <summary>Whether it already holds as many fields as it may.</summary>
    CS_GUILD_QUERY_GUILD_LITMI_INFO = 56,
    /// <summary>How it does in the contests.</summary>
    CS_GUILD_QUERY_GUILD_ACTIVITY_INFO = 57,
    /// <summary>Provinces where it holds a base.</summary>
    CS_GUILD_REQUEST_GUILD_PART_REGION_ROUTE = 58,
    /// <summary>Calls all members to a place.</summary>
    CS_GUILD_REQUEST_GUILD_START_ASSEMBLY = 59,
    /// <summary>Ends the call.</summary>
    CS_GUILD_REQUEST_GUILD_CANCEL_ASSEMBLY = 60,
    /// <summary>Raises a famous city: x, y.</summary>
    CS_GUILD_QUERY_GUILD_S_CITY_LEVELUP = 61,
    /// <summary>Its ties, for the colours of the map. RegionAnswers has the answer.</summary>
    CS_GUILD_QUERY_INIT_RELATION_INFO = 62,
    /// <summary>Raises a wonder: x, y.</summary>
    CS_GUILD_QUERY_GUILD_WONDER_LEVELUP = 63,
    /// <summary>Gifts of members who paid.</summary>
    CS_GUILD_REQUEST_LUCK_GIFT_LIST = 64,
    /// <summary>Takes a share of one: gift.</summary>
    CS_GUILD_REQUEST_LUCK_GIFT = 65,
    /// <summary>From which level on players may ask to join, and whether others may offer ties.</summary>
    CS_GUILD_REQUEST_SETTING = 66,
    /// <summary>Whether war can be declared on whoever holds a capital: x, y.</summary>
    CS_GUILD_REQUEST_PVP_CONDITION = 67,
    /// <summary>Declares it: x, y.</summary>
    CS_GUILD_REQUEST_PVP_START = 68,
    /// <summary>Buys in the nation's shop: good.</summary>
    CS_GUILD_BUY_SHOP_WARES = 69,
    /// <summary>What it has.</summary>
    CS_GUILD_QUERY_SHOP_WARES = 70,
}

/// <summary>What an officer hears who answers somebody at the door.</summary>
public enum ApplierAnswer
{
    Waits, Done,
    /// <summary>He has withdrawn, or another officer was faster.</summary>
    Gone,
}

[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_GUILD)]
public enum AllianceAnswers
{
    SC_GUILD_CREATE_RESULT = 0,
    SC_GUILD_SEARCH_RESULT = 1,
    SC_GUILD_APPLY_RESULT = 2,
    SC_GUILD_CANCEL_APPLY = 3,
    SC_GUILD_ACCEPT_RESULT = 4,
    SC_GUILD_REFUSE_RESULT = 5,
    SC_GUILD_GUILD_INFO = 6,
    SC_GUILD_MEMBER_LIST = 7,
    SC_GUILD_APPLY_LIST = 8,
    SC_GUILD_NOTICE_RESULT = 9,
    SC_GUILD_QUIT_RESULT = 10,
    SC_GUILD_FIRE_RESULT = 11,
    SC_GUILD_DISMISS_RESULT = 12,
    /// <summary>Members came or went.</summary>
    SC_GUILD_LEAVE_GUILD = 13,
    SC_GUILD_ASSIGN_POS = 14,
    SC_GUILD_CREATE_POS = 15,
    SC_GUILD_DELETE_POS = 16,
    SC_GUILD_LEAVE_POS_RESULT = 18,
    SC_GUILD_EXPEL_POS_RESULT = 19,
    SC_GUILD_MODIFY_PRIV = 21,
    SC_GUILD_REPLACE_POS_RESULT = 23,
    SC_GUILD_BE_MOVE_TO_GROUP_RESULT = 28,
    SC_GUILD_BE_MOVE_OUT_GROUP_RESULT = 30,
    SC_GUILD_RESPONSE_POS_INFO = 35,
    SC_GUILD_RESPONSE_POS_RIGHT = 36,
    SC_GUILD_RESPONSE_GROUP_NUM_INFO = 37,
    SC_GUILD_RESPONSE_GROUP_MEM_INFO = 38,
    SC_GUILD_MEMBER_NAME = 39,
    SC_GUILD_RESPONSE_ASSIGN_POS_INFO = 40,
    /// <summary>The alliance has another leader.</summary>
    SC_GUILD_DEMISE_HEADER = 41,
    SC_GUILD_CANCEL_DEMISE_RESULT = 43,
    SC_GUILD_DEMISE_INFO = 44,
    SC_GUILD_CLEAR_GROUP_RESULT = 45,
    SC_GUILD_RESPONSE_GUILD_LOG = 46,
    SC_GUILD_REQUEST_RELATION_RESULT = 47,
    SC_GUILD_CANCEL_REQUEST_RELATION = 48,
    SC_GUILD_MAKE_RELATION_RESULT = 49,
    SC_GUILD_REFUSE_RELATION_RESULT = 50,
    SC_GUILD_CANCEL_RELATION_RESULT = 51,
    SC_GUILD_REQUEST_GUILD_CITY_INFO = 52,
    SC_GUILD_REQUEST_GUILD_RELATION_INFO = 53,
    SC_GUILD_REQUEST_RELATION_APPLY_INFO = 54,
    SC_GUILD_REQUEST_OTHER_GUILD_INFO = 55,
    SC_GUILD_REQUEST_DEMISE = 56,
    SC_GUILD_CANCEL_DEMISE = 57,
    SC_GUILD_QUERY_PASS_RIGHT = 58,
    SC_GUILD_BUY_PASS_RIGHT = 59,
    SC_GUILD_ESTABLISH_CONDITION = 60,
    SC_GUILD_STATE_UPGRADE_CONDITION = 62,
    SC_GUILD_ESTABLISH_STATE_UPGRADE = 63,
    SC_GUILD_QUERY_SHOW_POSITION_INFO = 64,
    SC_GUILD_STATE_COLOUR = 65,
    SC_GUILD_STATE_USED_COLOUR = 66,
    /// <summary>A nation is one no longer, and its colour is free.</summary>
    SC_GUILD_MSG_STATE_DOWNGRAD_GUILD = 67,
    SC_GUILD_STATE_REGION_COLOUR = 68,
    SC_GUILD_QUERY_GUILD_GRID_INFO = 69,
    SC_GUILD_REQUEST_GUILD_BUILD_INFO = 70,
    SC_GUILD_QUERY_GUILD_GRID_LIMIT_INFO = 71,
    SC_GUILD_QUERY_GUILD_ACTIVITY_INFO = 72,
    SC_GUILD_REQUEST_GUILD_PART_REGION_ROUTE = 73,
    SC_GUILD_REMOVE_GUILD_PART_REGION_ROUTE = 74,
    SC_GUILD_LIST_LUCK_GIFT = 75,
    SC_GUILD_REQUEST_LUCK_GIFT = 76,
    /// <summary>The player has no alliance.</summary>
    SC_GUILD_RETURN = 77,
    SC_GUILD_DECL_WAR_CONDITION = 78,
    SC_GUILD_QUERY_SHOP_WARES_RESULT = 80,
    SC_GUILD_QUERY_BUY_SHOP_WARES_SUCCE = 83,
    /// <summary>The nation's shop has new goods.</summary>
    SC_GUILD_QUERY_SHOP_UPDATE_NOTICE = 84,
    /// <summary>How much is left of one.</summary>
    SC_GUILD_NATION_SHOP_UNITINFO = 85,
}
