namespace Common;

/// <summary>Orders about alliances. Players and alliances are given by name.</summary>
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

/// <summary>Answers about alliances. Players and alliances are given by name.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_GUILD)]
public enum AllianceAnswers
{
    // ---------- the player's own alliance

    /// <summary>The order needs an alliance, and the player has none. No values.</summary>
    SC_GUILD_RETURN = 77,

    /// <summary>An overview of the player's alliance: <see cref="AllianceOverview"/>.</summary>
    SC_GUILD_GUILD_INFO = 6,

    /// <summary>
    /// Any data of the alliance has changed, such as its members, offices, notice or land. Open windows should ask for
    /// it again. No values.
    /// </summary>
    SC_GUILD_LEAVE_GUILD = 13,

    /// <summary>Answers a change of the alliance's notice: <see cref="NoticeAnswer"/>.</summary>
    SC_GUILD_NOTICE_RESULT = 9,

    /// <summary>The alliance's log: <see cref="AllianceLogList"/>.</summary>
    SC_GUILD_RESPONSE_GUILD_LOG = 46,

    /// <summary>Answers a member who leaves. Values: 1 if they have left, 0 for the leader, who can't.</summary>
    SC_GUILD_QUIT_RESULT = 10,

    /// <summary>Answers the order to dissolve the alliance. Values: 1 if done.</summary>
    SC_GUILD_DISMISS_RESULT = 12,

    // ---------- founding and joining

    /// <summary>
    /// Answers the founding of an alliance. Values: 1 if it was founded, 0 if another alliance has the name or short
    /// name.
    /// </summary>
    SC_GUILD_CREATE_RESULT = 0,

    /// <summary>Lists the alliances that were found: <see cref="AllianceSearchResult"/>.</summary>
    SC_GUILD_SEARCH_RESULT = 1,

    /// <summary>The request to join has been made: <see cref="JoinRequestAnswer"/>.</summary>
    SC_GUILD_APPLY_RESULT = 2,

    /// <summary>Answers the withdrawal of a request to join: <see cref="JoinRequestAnswer"/>.</summary>
    SC_GUILD_CANCEL_APPLY = 3,

    /// <summary>Lists the players who want to join: <see cref="ApplicantList"/>.</summary>
    SC_GUILD_APPLY_LIST = 8,

    /// <summary>Answers an officer who accepted a request: <see cref="ApplicantAnswered"/>.</summary>
    SC_GUILD_ACCEPT_RESULT = 4,

    /// <summary>Answers an officer who declined a request: <see cref="ApplicantAnswered"/>.</summary>
    SC_GUILD_REFUSE_RESULT = 5,

    // ---------- members

    /// <summary>One page of the member list: <see cref="MemberPage"/>.</summary>
    SC_GUILD_MEMBER_LIST = 7,

    /// <summary>Lists the members' names: <see cref="MemberNameList"/>.</summary>
    SC_GUILD_MEMBER_NAME = 39,

    /// <summary>Answers the expulsion of a member. Values: 1 if done.</summary>
    SC_GUILD_FIRE_RESULT = 11,

    // ---------- groups

    /// <summary>Lists the groups of the alliance: <see cref="GroupList"/>.</summary>
    SC_GUILD_RESPONSE_GROUP_NUM_INFO = 37,

    /// <summary>One page of a group's members: <see cref="GroupMemberPage"/>.</summary>
    SC_GUILD_RESPONSE_GROUP_MEM_INFO = 38,

    /// <summary>Answers the order to take a member into the group. Values: 1 if done.</summary>
    SC_GUILD_BE_MOVE_TO_GROUP_RESULT = 28,

    /// <summary>Answers the order to remove a member from the group. Values: 1 if done.</summary>
    SC_GUILD_BE_MOVE_OUT_GROUP_RESULT = 30,

    /// <summary>Answers the order to remove all members from the group. Values: 1 if done.</summary>
    SC_GUILD_CLEAR_GROUP_RESULT = 45,

    // ---------- offices

    /// <summary>Lists all offices of the alliance: <see cref="OfficeList"/>.</summary>
    SC_GUILD_RESPONSE_POS_INFO = 35,

    /// <summary>Lists the offices that can be given to members: <see cref="AssignableOfficeList"/>.</summary>
    SC_GUILD_RESPONSE_ASSIGN_POS_INFO = 40,

    /// <summary>Lists the rights of an office: <see cref="OfficeRightList"/>.</summary>
    SC_GUILD_RESPONSE_POS_RIGHT = 36,

    /// <summary>The rights of an office were changed. Values: 1.</summary>
    SC_GUILD_MODIFY_PRIV = 21,

    /// <summary>Answers the creation of an office: <see cref="OfficeCreated"/>.</summary>
    SC_GUILD_CREATE_POS = 15,

    /// <summary>Answers the abolition of an office: <see cref="OfficeAbolished"/>.</summary>
    SC_GUILD_DELETE_POS = 16,

    /// <summary>Answers the appointment of a member. Values: 1 if done.</summary>
    SC_GUILD_ASSIGN_POS = 14,

    /// <summary>Answers the replacement of an office's holder. Values: 1 if done.</summary>
    SC_GUILD_REPLACE_POS_RESULT = 23,

    /// <summary>Answers the removal of a member from their office. Values: 1 if done.</summary>
    SC_GUILD_EXPEL_POS_RESULT = 19,

    /// <summary>Answers the player's own resignation. Values: 1 if done.</summary>
    SC_GUILD_LEAVE_POS_RESULT = 18,

    // ---------- handover of the leadership

    /// <summary>Answers the order to hand the leadership over. Values: 1 if the handover has begun.</summary>
    SC_GUILD_REQUEST_DEMISE = 56,

    /// <summary>Answers the order to stop the handover of the leadership. Values: 1 if done.</summary>
    SC_GUILD_CANCEL_DEMISE_RESULT = 43,

    /// <summary>
    /// Says when the handover of the leadership began, and who will lead: <see cref="LeadershipHandover"/>.
    /// </summary>
    SC_GUILD_DEMISE_INFO = 44,

    /// <summary>The alliance has a new leader. Values: 1.</summary>
    SC_GUILD_DEMISE_HEADER = 41,

    // ---------- relations to other alliances

    /// <summary>Describes any alliance: <see cref="AllianceDetails"/>.</summary>
    SC_GUILD_REQUEST_OTHER_GUILD_INFO = 55,

    /// <summary>Lists the alliance's relations: <see cref="RelationList"/>.</summary>
    SC_GUILD_REQUEST_GUILD_RELATION_INFO = 53,

    /// <summary>Lists the relations that were offered and not answered yet: <see cref="RelationOfferList"/>.</summary>
    SC_GUILD_REQUEST_RELATION_APPLY_INFO = 54,

    /// <summary>
    /// Answers the offer of a relation, or a declaration of enmity: <see cref="RelationOfferAnswer"/>.
    /// </summary>
    SC_GUILD_REQUEST_RELATION_RESULT = 47,

    /// <summary>Answers the withdrawal of an offered relation. Values: 1 if done.</summary>
    SC_GUILD_CANCEL_REQUEST_RELATION = 48,

    /// <summary>Answers the acceptance of an offered relation. Values: 1 if done.</summary>
    SC_GUILD_MAKE_RELATION_RESULT = 49,

    /// <summary>Answers the refusal of an offered relation. Values: 1 if done.</summary>
    SC_GUILD_REFUSE_RELATION_RESULT = 50,

    /// <summary>Answers the order to end a relation. Values: 1 if done.</summary>
    SC_GUILD_CANCEL_RELATION_RESULT = 51,

    /// <summary>Says whether passage through a province is for sale: <see cref="PassageState"/>.</summary>
    SC_GUILD_QUERY_PASS_RIGHT = 58,

    /// <summary>Answers the order to buy passage: <see cref="PassageState"/>.</summary>
    SC_GUILD_BUY_PASS_RIGHT = 59,

    // ---------- war

    /// <summary>
    /// Says whether the player's alliance can declare war for a famous city: <see cref="WarConditions"/>.
    /// </summary>
    SC_GUILD_DECL_WAR_CONDITION = 78,

    // ---------- land, cities and forts

    /// <summary>
    /// Lists the places that the alliance holds on the map, except its fields: <see cref="AlliancePlaceList"/>.
    /// </summary>
    SC_GUILD_REQUEST_GUILD_CITY_INFO = 52,

    /// <summary>Lists the alliance's own buildings on the map: <see cref="AllianceFortList"/>.</summary>
    SC_GUILD_REQUEST_GUILD_BUILD_INFO = 70,

    /// <summary>Lists the fields of the alliance: <see cref="AllianceFieldList"/>.</summary>
    SC_GUILD_QUERY_GUILD_GRID_INFO = 69,

    /// <summary>
    /// Says whether the alliance can take another gold mine, a field that only alliances can hold. Values: 0 if it can,
    /// 1 if it already holds as many as it can have.
    /// </summary>
    SC_GUILD_QUERY_GUILD_GRID_LIMIT_INFO = 71,

    /// <summary>
    /// The alliance has a finished building in these provinces, so its armies can march through them:
    /// <see cref="ProvinceList"/>. Also sent when some are added, but then without the earlier ones.
    /// </summary>
    SC_GUILD_REQUEST_GUILD_PART_REGION_ROUTE = 73,

    /// <summary>
    /// The alliance no longer has a finished building in these provinces: <see cref="ProvinceList"/>.
    /// </summary>
    SC_GUILD_REMOVE_GUILD_PART_REGION_ROUTE = 74,

    // ---------- nations

    /// <summary>Says which conditions for founding a nation are met: <see cref="NationConditionList"/>.</summary>
    SC_GUILD_ESTABLISH_CONDITION = 60,

    /// <summary>Says how far the nation is on its way to the next rank: <see cref="NationProgress"/>.</summary>
    SC_GUILD_STATE_UPGRADE_CONDITION = 62,

    /// <summary>Answers the order to raise the nation. Values: 1 if done.</summary>
    SC_GUILD_ESTABLISH_STATE_UPGRADE = 63,

    /// <summary>
    /// A colour belongs to a nation now, or is reserved for one. Also sent if the player's choice was refused: <see
    /// cref="NationColourChosen"/>.
    /// </summary>
    SC_GUILD_STATE_COLOUR = 65,

    /// <summary>Lists the colours that nations have, or have reserved: <see cref="NationColourList"/>.</summary>
    SC_GUILD_STATE_USED_COLOUR = 66,

    /// <summary>
    /// An alliance is no longer a nation, or has lost the colour that it reserved: <see cref="EndedNation"/>.
    /// </summary>
    SC_GUILD_MSG_STATE_DOWNGRAD_GUILD = 67,

    /// <summary>Lists the provinces of all nations: <see cref="NationProvinceList"/>.</summary>
    SC_GUILD_STATE_REGION_COLOUR = 68,

    /// <summary>Lists what the nation's shop sells: <see cref="NationShopGoods"/>.</summary>
    SC_GUILD_QUERY_SHOP_WARES_RESULT = 80,

    /// <summary>A purchase in the nation's shop succeeded. Values: award id.</summary>
    SC_GUILD_QUERY_BUY_SHOP_WARES_SUCCE = 83,

    /// <summary>The nation's shop has new goods. No values.</summary>
    SC_GUILD_QUERY_SHOP_UPDATE_NOTICE = 84,

    /// <summary>
    /// A member bought something in the nation's shop, so its stock has changed: <see cref="NationShopGood"/>.
    /// </summary>
    SC_GUILD_NATION_SHOP_UNITINFO = 85,

    // ---------- contests

    /// <summary>
    /// The numbers by which the player's alliance is compared with others in the contests: <see
    /// cref="ContestStanding"/>.
    /// </summary>
    SC_GUILD_QUERY_GUILD_ACTIVITY_INFO = 72,

    // ---------- red packets

    /// <summary>Lists the red packets of the alliance: <see cref="RedPacketList"/>.</summary>
    SC_GUILD_LIST_LUCK_GIFT = 75,

    /// <summary>Answers the order to take a portion of a red packet: <see cref="RedPacketTaken"/>.</summary>
    SC_GUILD_REQUEST_LUCK_GIFT = 76,

    // ---------- not in use

    /// <summary>Not in use: the handover of the leadership was cancelled.</summary>
    SC_GUILD_CANCEL_DEMISE = 57,

    /// <summary>Not in use: says which offices are shown.</summary>
    SC_GUILD_QUERY_SHOW_POSITION_INFO = 64,
}
