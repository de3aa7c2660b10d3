namespace Common;

/// <summary>
/// Orders about alliances. Players and alliances are given by name. Most answers are <see cref="AllianceAnswers"/>.
/// </summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_GUILD)]
public enum AllianceOrders
{
    // ---------- the player's own alliance

    /// <summary>Asks for an overview of the player's own alliance.</summary>
    CS_GUILD_GUILD_INFO = 7,

    /// <summary>Changes the alliance's notice. Values: text.</summary>
    CS_GUILD_NOTICE = 13,

    /// <summary>
    /// Changes who can ask to join the alliance, and whether others can offer it a relation: <see
    /// cref="ChangeAllianceSettings"/>.
    /// </summary>
    CS_GUILD_REQUEST_SETTING = 66,

    /// <summary>Asks for the alliance's log.</summary>
    CS_GUILD_REQUEST_GUILD_LOG = 34,

    /// <summary>Leaves the alliance.</summary>
    CS_GUILD_QUIT = 10,

    /// <summary>Dissolves the alliance. Values: the player's name, which the server doesn't need.</summary>
    CS_GUILD_DISMISS = 12,

    // ---------- founding and joining

    /// <summary>Founds an alliance: <see cref="FoundAlliance"/>.</summary>
    CS_GUILD_CREATE = 0,

    /// <summary>
    /// Asks for the list of the strongest alliances. Values: the page, always 0. The answer is an <see
    /// cref="AllianceList"/>.
    /// </summary>
    CS_GUILD_GUILD_LIST = 1,

    /// <summary>Searches alliances by a part of their name. Values: text.</summary>
    CS_GUILD_SEARCH = 2,

    /// <summary>Asks to join an alliance. Values: alliance.</summary>
    CS_GUILD_APPLY_JOIN = 3,

    /// <summary>Withdraws the request to join. Values: alliance.</summary>
    CS_GUILD_CANCEL_APPLY_JOIN = 4,

    /// <summary>Asks which players want to join the player's alliance.</summary>
    CS_GUILD_APPLY_LIST = 9,

    /// <summary>An officer accepts a request to join. Values: player.</summary>
    CS_GUILD_ACCEPT_APPLY = 5,

    /// <summary>An officer declines a request to join. Values: player.</summary>
    CS_GUILD_REFUSE_APPLY = 6,

    // ---------- members

    /// <summary>Asks for the members of the player's alliance, with their offices and scores.</summary>
    CS_GUILD_MEMBER_LIST = 8,

    /// <summary>Asks for the names, ids and portraits of the alliance's members. The client never sends it.</summary>
    CS_GUILD_MEMBER_NAME = 14,

    /// <summary>Expels a member. Values: player.</summary>
    CS_GUILD_FIRE = 11,

    // ---------- groups

    /// <summary>Asks for all groups of the alliance.</summary>
    CS_GUILD_REQUEST_GROUP_NUM = 28,

    /// <summary>
    /// Asks for the members of a group. Values: the office that leads the group, as in <see
    /// cref="ListedGroup.Office"/>, or an empty text for members without a group.
    /// </summary>
    CS_GUILD_REQUEST_GROUP_MEM_DATA = 29,

    /// <summary>Takes a member into the group that the player leads. Values: player.</summary>
    CS_GUILD_MOVE_TO_GROUP = 18,

    /// <summary>Removes a member from the group that the player leads. Values: player.</summary>
    CS_GUILD_MOVE_OUT_GROUP = 20,

    /// <summary>
    /// Removes all members from the group that the player leads. Values: the player's <see cref="WrittenOffice"/>,
    /// which the server doesn't need.
    /// </summary>
    CS_GUILD_CLEAR_GROUP_MEMBER = 21,

    // ---------- offices

    /// <summary>Asks for all offices and who holds them.</summary>
    CS_GUILD_REQUEST_POS_INFO = 26,

    /// <summary>Asks for the offices that can be given to members, which are all but the leader's.</summary>
    CS_GUILD_REQUEST_POS_ASSIGN_INFO = 30,

    /// <summary>Asks for the rights of an office. Values: office id.</summary>
    CS_GUILD_REQUEST_POS_RIGHT = 27,

    /// <summary>Switches rights of an office on or off, see <see cref="ChangeOfficeRights"/>.</summary>
    CS_GUILD_MODIFY_PRIV = 16,

    /// <summary>Creates an office. Values: name.</summary>
    CS_GUILD_CREATE_POS = 17,

    /// <summary>Abolishes an office that the alliance created. Values: office id.</summary>
    CS_GUILD_DELETE_POS = 25,

    /// <summary>Gives a vacant office to a member: <see cref="AppointMember"/>.</summary>
    CS_GUILD_ASSIGN_POS = 15,

    /// <summary>Passes an office from one member to another, see <see cref="ReplaceOfficeHolder"/>.</summary>
    CS_GUILD_REPLACE_POS = 19,

    /// <summary>Removes a member from their office. Values: player.</summary>
    CS_GUILD_EXPEL_POS = 24,

    /// <summary>Resigns from the player's own office.</summary>
    CS_GUILD_LEAVE_POS = 23,

    // ---------- handover of the leadership

    /// <summary>Begins to hand the leadership over to another member. Values: player.</summary>
    CS_GUILD_DO_DEMISE = 31,

    /// <summary>Stops the handover of the leadership, so that the leader stays.</summary>
    CS_GUILD_CANCEL_DEMISE = 32,

    /// <summary>Asks when the handover of the leadership began, and who will lead the alliance.</summary>
    CS_GUILD_DEMISE_INFO = 33,

    // ---------- relations to other alliances

    /// <summary>Asks for details of any alliance. Values: alliance.</summary>
    CS_GUILD_REQUEST_GUILD_RELATION = 43,

    /// <summary>Asks with which alliances the player's alliance has a relation, such as friendship.</summary>
    CS_GUILD_REQUEST_GUILD_RELATION_INFO = 41,

    /// <summary>Asks which relations the alliance has offered to others, or others to it.</summary>
    CS_GUILD_REQUEST_RELATION_APPLY_INFO = 42,

    /// <summary>Offers a relation to another alliance, or declares it an enemy: <see cref="RelationOrder"/>.</summary>
    CS_GUILD_REQUEST_MAKE_RELAITIONSHIP = 35,

    /// <summary>Withdraws an offered relation: <see cref="RelationOrder"/>.</summary>
    CS_GUILD_CANCEL_REQUEST_RELAITIONSHIP = 36,

    /// <summary>Accepts the relation that another alliance offers: <see cref="RelationOrder"/>.</summary>
    CS_GUILD_MAKE_RELAITIONSHIP = 37,

    /// <summary>Declines the relation that another alliance offers: <see cref="RelationOrder"/>.</summary>
    CS_GUILD_REFUSE_RELAITIONSHIP = 38,

    /// <summary>Ends the relation to another alliance. Values: alliance.</summary>
    CS_GUILD_CANCEL_RELAITIONSHIP = 39,

    /// <summary>
    /// Asks for the alliance's relations, to colour the map. The answer is <see
    /// cref="RegionAnswers.SC_SUB_MSG_INIT_RELATION"/>.
    /// </summary>
    CS_GUILD_QUERY_INIT_RELATION_INFO = 62,

    /// <summary>Asks whether passage through a province is for sale. Values: province id.</summary>
    CS_GUILD_QUERY_PASS_RIGHT = 44,

    /// <summary>Buys passage through a province: <see cref="BuyPassage"/>.</summary>
    CS_GUILD_BUY_PASS_RIGHT = 45,

    // ---------- war

    /// <summary>Asks whether the player's alliance can declare war for a famous city: <see cref="MapPoint"/>.</summary>
    CS_GUILD_REQUEST_PVP_CONDITION = 67,

    /// <summary>Declares war on the alliance that holds a famous city: <see cref="MapPoint"/>.</summary>
    CS_GUILD_REQUEST_PVP_START = 68,

    // ---------- land, cities and forts

    /// <summary>
    /// Asks for the places that the alliance holds on the map, such as famous cities and forts, but not for its fields.
    /// </summary>
    CS_GUILD_REQUEST_GUILD_CITY_INFO = 40,

    /// <summary>Asks for the alliance's own buildings on the map, such as forts and beacons.</summary>
    CS_GUILD_REQUEST_GUILD_BUILD_INFO = 55,

    /// <summary>Asks for the fields that the alliance holds.</summary>
    CS_GUILD_QUERY_GUILD_GRID = 54,

    /// <summary>
    /// Asks whether the alliance already holds as many gold mines as it can have. Only alliances can hold these fields.
    /// </summary>
    CS_GUILD_QUERY_GUILD_LITMI_INFO = 56,

    /// <summary>
    /// Asks in which provinces the alliance has a finished building. Its armies can march through these provinces.
    /// </summary>
    CS_GUILD_REQUEST_GUILD_PART_REGION_ROUTE = 58,

    /// <summary>Upgrades a famous city: <see cref="MapPoint"/>.</summary>
    CS_GUILD_QUERY_GUILD_S_CITY_LEVELUP = 61,

    /// <summary>Upgrades a wonder: <see cref="MapPoint"/>.</summary>
    CS_GUILD_QUERY_GUILD_WONDER_LEVELUP = 63,

    /// <summary>Calls all members to a province, see <see cref="AllianceRally"/>.</summary>
    CS_GUILD_REQUEST_GUILD_START_ASSEMBLY = 59,

    /// <summary>Cancels the call to a province, with the same <see cref="AllianceRally"/>.</summary>
    CS_GUILD_REQUEST_GUILD_CANCEL_ASSEMBLY = 60,

    // ---------- nations

    /// <summary>Asks which conditions for founding a nation are met.</summary>
    CS_GUILD_ESTABLISH_STATE_COND = 46,

    /// <summary>Turns the alliance into a nation.</summary>
    CS_GUILD_ESTABLISH_STATE = 47,

    /// <summary>Asks how far the nation is on its way to the next rank.</summary>
    CS_GUILD_ESTABLISH_STATE_UPGRADE_COND = 48,

    /// <summary>Raises the nation to a higher rank. Values: rank.</summary>
    CS_GUILD_ESTABLISH_STATE_UPGRADE = 49,

    /// <summary>Chooses the colour of the future nation. Values: colour id.</summary>
    CS_GUILD_STATE_COLOUR = 51,

    /// <summary>Asks which colours nations have, or have reserved.</summary>
    CS_GUILD_STATE_CHOOSED_COLOUR = 52,

    /// <summary>Asks for the provinces of all nations, to colour the map.</summary>
    CS_GUILD_STATE_REGION_COLOUR = 53,

    /// <summary>Asks what the nation's shop sells.</summary>
    CS_GUILD_QUERY_SHOP_WARES = 70,

    /// <summary>Buys something in the nation's shop. Values: award id of the goods.</summary>
    CS_GUILD_BUY_SHOP_WARES = 69,

    // ---------- contests

    /// <summary>Asks for the numbers by which the player's alliance is compared with others in the contests.</summary>
    CS_GUILD_QUERY_GUILD_ACTIVITY_INFO = 57,

    // ---------- red packets

    /// <summary>Asks for the red packets of the alliance: <see cref="AskRedPackets"/>.</summary>
    CS_GUILD_REQUEST_LUCK_GIFT_LIST = 64,

    /// <summary>Takes a portion of a red packet. Values: its id.</summary>
    CS_GUILD_REQUEST_LUCK_GIFT = 65,

    // ---------- not in use

    /// <summary>Not in use: changes the office of a member.</summary>
    CS_GUILD_IDENTITY_CHANGE = 22,

    /// <summary>Not in use: asks which offices are shown.</summary>
    CS_GUILD_QUERY_SHOW_POSITION_INFO = 50,
}
