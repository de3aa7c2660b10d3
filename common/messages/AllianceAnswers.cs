namespace Common;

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

    /// <summary>Answers a request to join: <see cref="JoinRequestAnswer"/>.</summary>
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
