namespace Common;

/// <summary>The names of the records that belong to a player, such as their cities, marches and reports.</summary>
public static class RecordNameDefine
{
    /// <summary>
    /// The provinces whose famous city has no holder, without those that the current era still opens to everybody.
    /// </summary>
    public const string UNOCCUPY_FAMOUSCITY = "camp_neutral_region";
    public const string RECORDNAME_CITY = "city_rec";
    public const string RECORDNAME_MARCH = "march_rec";
    public const string RECORDNAME_OTHER_MARCH = "other_march_rec";

    /// <summary>The list of all alliances.</summary>
    public const string RECORDNAME_VIR_GUILD = "Game.GuildRecNew";

    /// <summary>The standing orders of armies, such as to guard a tile.</summary>
    public const string AUTO_DEFEND_ARMY_REC = "auto_defend_army_rec";

    /// <summary>
    /// The player's armies that stay on a tile of the map, for example to guard it. Marching armies are not in it.
    /// </summary>
    public const string RECORDNAME_ARMY_POS = "army_pos_rec";
    public const string RECORDNAME_OTHER_ARMY_POS = "other_army_pos_rec";

    /// <summary>The single areas that the player has explored.</summary>
    public const string RECORDNAME_UNLOCKEXPLORE_AREA = "unlock_explore_rec";

    /// <summary>
    /// The provinces that the map shows in full light, usually because the player's side holds land there.
    /// </summary>
    public const string RECORDNAME_UNLOCKVIEW_AREA = "unlock_view_region_rec";

    /// <summary>The provinces that the player has explored as a whole.</summary>
    public const string RECORDNAME_UNLOCKFOG_AREA = "unlock_fog_rec";
    public const string RECORDNAME_RESOURCE = "resource_rec";
    public const string RECORDNAME_CITY_RESOURCE_REC = "city_resource_rec";

    /// <summary>The regions of a city, and whether they are unlocked.</summary>
    public const string RECORDNAME_UNLOCK_AREA = "UnlockAreaRec";

    /// <summary>The armies that fight for regions of a city.</summary>
    public const string RECORDNAME_UNLOCKLINEREC = "UnlockLineRec";

    /// <summary>The plots in regions of the city that the player has freed from their guards.</summary>
    public const string RECORDNAME_UNLOCK_CHUNK = "UnlockChunkRec";
    public const string RECORDNAME_BUILD_CONSTRUCT_AND_UPGRADE = "BuildingIndexRec";
    public const string RECORDNAME_BUILD_QUEUE = "BuildingQueueRec";
    public const string RECORDNAME_COLLECTPOS = "CollectPosRec";
    public const string CHALLENGE_REWARD_REC = "challenge_reward_rec";
    public const string RECORDNAME_CHALLENGE_REC = "challenge_rec";

    /// <summary>The player's progress in the formation challenge.</summary>
    public const string RECORDNAME_NEW_CHALLENGE_REC = "challenge_rec_new";

    /// <summary>The game's armies that the player has to beat in today's formation challenge.</summary>
    public const string CHALLENGE_GUARD_REC = "challenge_guard_rec";

    /// <summary>The player's progress in the ranked challenge.</summary>
    public const string RECORDNAME_RANK_CHALLENGE_REC = "challenge_rec_rank";
    public const string RECORDNAME_RANK_CHA_REWARD_REC = "rank_reward_rec";
    public const string BUILDING_RECRUIT_RECORD = "BuildingRecruitRec";
    public const string RECORDNAME_PLAYER_CAPITAL_REC = "player_capital_rec";
    public const string RECORDNAME_PUBRECRUIT_RECORD = "PubRecruitRec";
    public const string RECORDNAME_PUB_CARDPACK_REFRESH_RECORD = "pub_cardpack_refresh_rec";
    public const string RECORDNAME_CITY_ARMY_REC = "city_army_rec";

    /// <summary>The armies that guard the city but live elsewhere.</summary>
    public const string RECORDNAME_TRANSFER_ARMY_REC = "transfer_army_rec";
    public const string RECORDNAME_PUBFAVORREC_RECORD = "PubFavorRec";
    public const string RECORDNAME_PLAYER_GRID = "player_grid_rec";
    public const string RECORDNAME_TAXATIONDECREEREC = "TaxationDecreeRec";
    public const string RECORDNAME_MARKETRECORD = "MarketRec";
    public const string RECORDNAME_EXPLOITSHOPREC = "ExploitShopRec";
    public const string RECORDNAME_ARENASHOPREC = "ArenaShopRec";

    /// <summary>The player's outposts.</summary>
    public const string RECORDNAME_CITYEXTRARECORD = "city_rec_extra";
    public const string RECORDNAME_MAILRECORD = "system_mail_rec";
    public const string RECORDNAME_TASKRECORD = "TaskRecord";
    public const string RECORDNAME_DAILYAFFAIRSRECORD = "DailyAffairsRec";
    public const string RECORDNAME_TAXATIONGETRECORD = "TaxationGetRec";
    public const string RECORDNAME_WorldTrendRewardRec = "WorldTrendRewardRec";
    public const string RECORDNAME_HeroHistory = "hero_history_rec";

    /// <summary>How much a city produces of each resource.</summary>
    public const string RECORDNAME_CITY_Base_REC = "city_base_res_rec";
    public const string RECORDNAME_SCIETECHFINISHREC = "ScieTechFinishRec";
    public const string RECORDNAME_ACHIEVEMENTREC = "AchievementRec";

    /// <summary>The armies that work on tiles of the map, for example collecting or training.</summary>
    public const string RECORDNAME_ARMY_COLLECT = "collect_rec";

    /// <summary>The work on the map that the player's armies have finished today.</summary>
    public const string RECORDNAME_HISTROY_COLLECT = "collect_history_rec";

    /// <summary>The levels whose gifts for paying members of the game hall the player has taken.</summary>
    public const string RECORDNAME_BJ_NoteLevelRec = "BJ_NoteLevelRec";

    /// <summary>The levels whose gifts for all users of the game hall the player has taken.</summary>
    public const string RECORDNAME_BJ_NoteLevelRecForQQ = "BJ_NoteLevelRecForQQ";

    /// <summary>The server's marks that say what is new for the player.</summary>
    public const string RECORDNAME_Red_Point = "red_note_rec";

    /// <summary>The posts in the city, and the officers who hold them.</summary>
    public const string RECORDNAME_HERO_OFFICER_REC = "OfficerRec";
    public const string RECORDNAME_HEADFRAME = "head_frame_rec";
    public const string RECORDNAME_HEAD = "PlayerDysPhotoRec";
    public const string RECORDNAME_FRIENDS = "friend_rec";
    public const string RECORDNAME_MEDALS = "player_medal_rec";
    public const string REPORT_PERSONALL = "ReportPersonallyRec";
    public const string REPORT_FAVORITES = "ReportFavoritesRec";

    /// <summary>The battles that are grouped under others in the list of reports.</summary>
    public const string REPORT_OVERLAY = "ReportOverlayRec";
    public const string RECORDNAME_APPLYFRIENDS = "friend_apply_rec";
    public const string RECORDNAME_CONTACTS = "contact_rec";
    public const string RECORDNAME_BLACKLIST = "blacklist_rec";

    /// <summary>How often the player has bought each product.</summary>
    public const string RECORDNAME_CHARGEITEMREC = "charge_item_record";

    /// <summary>The buildings of the player's current alliance that the player has founded.</summary>
    public const string RECORDNAME_LINK = "link_obj_rec";
    public const string RECORDNAME_REGIONVERSION = "region_version_rec";
    public const string RECORDNAME_VITALITYTASK = "DailyVitalityRec";
    public const string STYLE_RECORD = "style_rec_new";

    /// <summary>
    /// The player's progress in the tasks that reward players for gaining heroes and making them stronger.
    /// </summary>
    public const string HEROW_TYPE_COUNT_REC = "herow_type_count_rec";
    public const string LOTTERY_BUY_COUNT_REC = "lottery_buy_count_rec";
    public const string WAR_STRATAGEM_REC = "WarStratagemRec";
    public const string EXPLOIT_REC = "exploit_rec";
    public const string ExChangeRec = "ExChangeRec";
    public const string PERSONAL_BUILD = "PersonalBuildingRec";

    /// <summary>The player's purchases in the conquerors' shop.</summary>
    public const string CSSHOPREC = "CSShopRec";

    /// <summary>The contests that are taking place.</summary>
    public const string DYNAMICACTIVITYREC = "DynamicActivityRec";
    public const string NATION_SHOP_BUY_REC = "nation_shop_buy_rec";
    public const string CUSTOMFORMATIONREC = "CustomFormationRec";
    public const string TRADE_HOUSE_EXCHANGE_REC = "trade_house_exchange_rec";
    public const string TRADE_HOUSE_PLAYER_EXCHANGE_REC = "trade_house_player_exchange_rec";
    public const string TRADE_HOUSE_NEW_TASK_UID_REC = "trade_house_new_task_uid_rec";
    public const string PLAYER_TRADE_HOUSE_DATA_REC = "trade_house_task_rec";
    public const string BATTLEFIELD_ITEM_REC = "BattleField_Item_Rec";
    public const string BATTLEFIELD_HERO_REC = "BattleField_Hero_Rec";
    public const string BUILD_UPDATE_GET_REWARD_REC = "build_update_get_reward_rec";

    /// <summary>The events for which there are push notifications, and whether the player wants them.</summary>
    public const string PUSH_EVENT_REC = "push_event_rec";

    // ---------- not in use

    public const string RECORDNAME_SKILL_STORAGE = "skill_storage_rec";
    public const string RECORDNAME_SKILL_LEARN = "skill_learn_rec";
    public const string RECORDNAME_FORTLOGRECORD = "fort_log_rec";
    public const string RECORDNAME_TASKREWARDRECORD = "TaskRewardRecord";
    public const string RECORDNAME_GUIDECANRECORD = "GuideCanRec";
    public const string RECORDNAME_SCIETECHCHOOSEREC = "ScieTechChooseRec";
    public const string RECORDNAME_SCIETECHINVESTREC = "ScieTechInvestRec";
    public const string GUILDWAR_INFO = "guild_war_info_rec";
    public const string RECORDNAME_GENERALREWARD = "GeneralRewardRec";

    /// <summary>Empty, because the server has no record of looks for the inside of cities.</summary>
    public const string INNER_STYLE_RECORD = "";
}
