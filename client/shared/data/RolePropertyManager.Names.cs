namespace Ordovan.GameLogic.Manager;

// The server's names of the player's properties, for BindProp.
public sealed partial class RolePropertyManager
{
    public const string UID = "Uid";
    public const string NAME = "Name";

    /// <summary>The motto, which the player writes about themselves.</summary>
    public const string PLYAYERNOTICE = "PlayerNotice";
    public const string ACCOUNTUID = "AccountUID";
    public const string ACCOUNTID = "AccountID";
    public const string ACCOUNT = "Account";
    public const string SERVERID = "ServerID";

    /// <summary>
    /// The partner through which the player came to the game. Always 0 at the moment, which means none.
    /// </summary>
    public const string CLIENTTYPE = "ClientType";
    public const string LANGUAGE_TYPE = "language_type";
    public const string PHOTOID = "PhotoID";

    /// <summary>The frame around the player's portrait.</summary>
    public const string HEADIMAGE = "HeadFrameID";
    public const string ROLE_CREATE_TIME = "RoleCreateTime";
    public const string RoleLoginTime = "RoleLoginTime";

    /// <summary>1 until the player has chosen a province for the first time, then 0.</summary>
    public const string FIRSTLOGINFLAG = "FirstLoginFlag";

    /// <summary>1 if the player has got the reward for a confirmed phone number, otherwise 0.</summary>
    public const string PHONEBIND_STATE = "PhoneBindState";

    /// <summary>
    /// 0 if the player doesn't follow the game's community, 1 if they can take the reward for it, 2 if they have taken
    /// it.
    /// </summary>
    public const string FACEBOOKREWARDSTATE = "FacebookShare";
    public const string TRANSLATIONCOUNT = "TranslationCount";

    /// <summary>The id of this world, which the client needs to request its rankings.</summary>
    public const string RANK_ID = "RankID";
    public const string LEVEL = "Level";
    public const string PRESTIGE = "Prestige";
    public const string PLAYER_NOBILITY = "PlayerNobility";
    public const string HONOUR_NOBILITY = "HonourNobility";

    /// <summary>The player's position among all ranks and honours. Higher numbers are better.</summary>
    public const string NOBILITY_RANK = "RankNobility";
    public const string GUIDEID = "GuideID";
    public const string GUIDESTEP = "GuideStep";
    public const string CREATEARMYMAXCOUNTS = "CreateArmyMaxCounts";

    /// <summary>The type of the world, which rises with the eras. See <see cref="WorldTypes"/>.</summary>
    public const string WORLDTYPE = "WorldType";

    /// <summary>The table with the places of the ruins: 1 for EraRegion, 2 for EraRegion_2.</summary>
    public const string ORDOVANSTATUS = "OrdovanStatus";

    /// <summary>
    /// The id of the player's region. The server never sets it. The two spaces are part of the name.
    /// </summary>
    public const string REGIONUID = "SuperRegionUID  ";

    /// <summary>
    /// The province of the player's main city. Unchanged while the city is away for a battle or lost.
    /// </summary>
    public const string BORNREGION = "BornRegion";

    /// <summary>The region of the player's main city. Unchanged while the city is away for a battle or lost.</summary>
    public const string BORNSUPERREGION = "BornSuperRegion";

    /// <summary>
    /// The numbers of the old nations that a player without a main city can join, each followed by ",1" and separated
    /// by ";". Empty if there are none.
    /// </summary>
    public const string CREATEROLECOUNTRYNEW = "CreateRoleCountryNew";

    /// <summary>The number of the old nation that the player has joined, or 0.</summary>
    public const string OLDNATION = "AncientID";

    /// <summary>Whether the player has joined an old nation.</summary>
    public const string ANCIENTFLAGNEW = "AncientFlagNew";
    public const string LOSTCITYREASON = "LostCityReason";

    /// <summary>The resources that the conqueror of the player's main city took.</summary>
    public const string LOSTRESINFO = "LostResInfo";

    /// <summary>The server time from which on the player can make another city the main city.</summary>
    public const string MOVECOOLTIME = "MoveCoolTime";

    /// <summary>How often the player has moved the main city to a town or region of their choice.</summary>
    public const string MIGRATECOUNT = "MigrateCount";
    public const string NEXTMIGRATETIME = "NextMigrateTime";

    /// <summary>
    /// The server time from which on the player can move the main city within its province, or give up its place,
    /// again.
    /// </summary>
    public const string WANDER_CD = "WanderCD";

    /// <summary>
    /// The name of the player who last conquered the main city. Empty without such a player, or if another city was
    /// sacked since the main city got a new place.
    /// </summary>
    public const string OCCUPYMAINCITY = "OccupyMainCity";
    public const string OCCUPYPROTECTTIME = "OccupyProtectTime";

    /// <summary>
    /// Whether the contest for the hegemony takes place, in which players can use the chat channel that several worlds
    /// share.
    /// </summary>
    public const string NEWWORLDCHAT = "HegemonyFlag";

    /// <summary>By how much the player's ships are faster than usual, in hundredths of a percent.</summary>
    public const string SEASPEEDADD = "SeaSpeedAdd";

    /// <summary>By how much the player's armies are faster than their soldiers, for example 0.03 for 3%.</summary>
    public const string ARMYPACE = "ArmyPace";
    public const string IsInRuins = "IsInRuins";
    public const string ENTERRUINSTIME = "EnterRuinsTime";

    /// <summary>The end time of the last battle for the ruins that the player joined.</summary>
    public const string RUINSCLOSE = "RuinsClose";
    public const string ISLAND_SURVIVE_STATE = "IslandSurviveState";

    /// <summary>
    /// The latest server time at which the battle on the island can end. Set when the player leaves early or is driven
    /// out.
    /// </summary>
    public const string ISLAND_SUR_GIVEUP_TIME = "IslandSurviveGiveUpTime";

    public const string MAINCITYUID = "MainCityUID";

    /// <summary>1 if the player's main city has a place on the map, otherwise 0.</summary>
    public const string ISMAINCITYEXIST = "IsMainCityExist";
    public const string MAINCITYLEVEL = "MainCityLevel";

    /// <summary>
    /// The name under which changes of <see cref="MainCityPos"/> are announced. The server has no property with this
    /// name.
    /// </summary>
    public const string MAINCITYPOS = "MainCityPos";

    /// <summary>
    /// The number of the old nation in whose land the player's main city is, or 5 for wild land. Otherwise 0.
    /// </summary>
    public const string MAINCITYANCIENT = "MainCityAncient";
    public const string SUBCITYCOUNT = "SubCityCount";

    /// <summary>The maximum number of cities besides the main city and the outposts.</summary>
    public const string PARTCITYMAXCOUNTS = "PartCityMaxCounts";

    /// <summary>The number of the player's outposts.</summary>
    public const string EXTRACITYCOUNT = "ExtraCityCount";

    /// <summary>The maximum number of outposts that the player can have.</summary>
    public const string EXTRACITYMAXCOUNTS = "ExtraCityMaxCounts";
    public const string PLAYERCITYCOUNTS = "PlayerCityCounts";

    /// <summary>The number of fields that the player holds.</summary>
    public const string GRIDAMOUNT = "GridAmount";
    public const string GRIDMAXAMOUNT = "GridMaxAmount";

    /// <summary>The public order of the player's cities.</summary>
    public const string CITYSTABLE = "CityStable";

    /// <summary>The prosperity of the player's cities.</summary>
    public const string CITYBOOM = "CityBoom";

    /// <summary>The server time from which on another tax collection on the same day is free.</summary>
    public const string NEXTTAXATIONTIME = "NextTaxationTime";

    /// <summary>
    /// How much the market gives for another resource, in percent of its amount. 0 if the player has no market.
    /// </summary>
    public const string MarketExchange = "MarketExchange";
    public const string ForceCollectCount = "ForceCollectCount";

    /// <summary>The server time until which an otherwise free levy costs silver.</summary>
    public const string NextForceCollectTime = "NextForceCollectTime";

    /// <summary>How often the player has renewed the treasures around their city today.</summary>
    public const string PLAYERRESCOUNT = "PlayerResCount";

    /// <summary>The server time from which on the player can disband all armies again.</summary>
    public const string FIREALLARMYTIME = "FireAllArmyTime";
    public const string DISABLEAutoDefend = "DisableAutoDefend";

    /// <summary>The server time until which the player can give armies standing orders.</summary>
    public const string AUTO_ASSIST_END_DATE = "AutoDefendEndDate";
    public const string OUTERCITYSTYLE = "OuterCityStyle";

    /// <summary>The look of the player's war flag.</summary>
    public const string WARSTYLE = "WarStyle";
    public const string INNERCITYSTYLE = "InnerCityStyle";
    public const string BOAT_STYLE = "BoatStyle";
    public const string MARCH_STYLE = "MarchStyle";
    public const string MARCH_LEVEL = "MarchLevel";
    public const string STYLE_RESET_CD_TIME = "StyleResetCDTime";
    public const string GUILDNAME = "GuildName";
    public const string GUILDSHORT = "GuildShort";

    /// <summary>The rank of the player's alliance, such as a duchy, or 0 without an alliance.</summary>
    public const string GUILDSTATE = "GuildState";
    public const string GUILDPOSTITON = "GuildPosition";
    public const string GUILDPOSTITONSTR = "GuildPositionStr";
    public const string GUILDRIGHT = "GuildRight";

    /// <summary>
    /// The office that leads the player's group in the alliance. Empty if the player has no group or is alone in it.
    /// </summary>
    public const string GROUPNAME = "GroupName";

    /// <summary>The number of current attacks on the player's alliance.</summary>
    public const string GUILD_ATTACTED = "GuildAttacted";

    /// <summary>The server time from which on the player can join an alliance again.</summary>
    public const string JOIN_GUILD_DATE = "JoinGuildDate";
    public const string CONTRIBUTIONTOTAL = "ContributionTotal";
    public const string CONTRIBUTION = "Contribution";
    public const string EXPLOITTOTAL = "ExploitTotal";
    public const string EXPLOITCUR = "ExploitCur";

    /// <summary>The points for breaking walls that the player can still spend.</summary>
    public const string CurAtkCityValue = "CurAtkCityValue";

    /// <summary>All points that the player has gained by breaking walls.</summary>
    public const string TOTALATKCITYVALUE = "TotalAtkCityValue";

    /// <summary>All points for breaking walls, which the ranks of nobility require.</summary>
    public const string HISTORYATKCITYVALUE = "HistoryAtkCityValue";
    public const string WORLDCHATCOUNT = "WorldChatCount";

    /// <summary>The number of messages that the player has sent to their region today.</summary>
    public const string AREACHATCOUNT = "ContinetChatCount";

    /// <summary>The number of letters that the player has sent from the pub to their region today.</summary>
    public const string DAILYAREACOUNT = "DailyAreaCount";

    /// <summary>The number of letters that the player has sent from the pub to the whole realm today.</summary>
    public const string DAILYWORLDCOUNT = "DailyWorldCount";

    /// <summary>The number of searches that the player's explorers have begun today.</summary>
    public const string SINGULARITY_COUNT = "SingularityCount";

    /// <summary>The number of springs that have refreshed the player's heroes today.</summary>
    public const string FOUNTAIN_COUNT = "FountainCount";
    public const string UNREAD_REPORT_NUM = "BattleReportUnreadNums";

    /// <summary>How often the player can still hunt for treasures in the west today.</summary>
    public const string TWW_COUNT = "TWW_Count";

    /// <summary>How often the player can still hunt for treasures in the south today.</summary>
    public const string TTP_COUNT = "TTP_Count";

    /// <summary>How often the player has exchanged the guests of the pub today.</summary>
    public const string PUBREFRESHCNT = "PubRefreshCnt";

    /// <summary>The server time at which the player last invited a known hero to join them.</summary>
    public const string LASTSPECIALRECRUITTIME = "LastSpecialRecruitTime";

    /// <summary>
    /// 1 if an attack is under way on a place of the player, or of the alliance that they lead. Otherwise 0.
    /// </summary>
    public const string ALERTFLAG = "AlertFlag";

    /// <summary>
    /// The challenges that are open to the player and for which they have a try left, one bit for each.
    /// </summary>
    public const string CHALLENGEFLAG = "ChallengeFlag";

    /// <summary>The last stage of the hero challenge that the player has won.</summary>
    public const string GERNALCHALLENGLEVEL = "GernalChallengLevel";

    /// <summary>1 if a reward of the hero challenge is waiting for the player, otherwise 0.</summary>
    public const string GENERALREWARDSTATUS = "GeneralRewardStatus";

    /// <summary>The last stage of the hero challenge that the player's castle allows.</summary>
    public const string GENERALFINALROUND = "GeneralFinalRound";

    /// <summary>How often the player has changed the goods of the exploit shop today.</summary>
    public const string EXPLOITREFCOUNT = "ExploitRefCount";

    /// <summary>The number of opponents that the player has beaten in this season of the ranked challenge.</summary>
    public const string RANKCHALLENGEVECNUM = "RankChallengeVecNum";

    /// <summary>
    /// The number of days on which the player has been in the game. Despite the name, it never restarts. Windows also
    /// follow it to notice a new day at once, because <see cref="Subscriptions.Request"/> only does so at the next time
    /// sync.
    /// </summary>
    public const string MONTHLYLOGINCOUNT = "MonthlyLoginCount";

    /// <summary>The vitality that the player has gained today.</summary>
    public const string ACTIVITYVAULE = "VitalityValue";

    /// <summary>The boxes that the player has opened for today's vitality, one bit for each.</summary>
    public const string ACTIVITYAWARD = "VitalityRecv";
    public const string HERO_TRAIN_COUNT = "HeroTrainCount";

    /// <summary>
    /// The number of small treasures whose contents were doubled for the player today, despite the constant's name.
    /// </summary>
    public const string DOUBLESILVERLEFTCOUNT = "DoubleSilverCount";

    /// <summary>
    /// The number of fights for small treasures that gave the player double experience today, despite the constant's
    /// name.
    /// </summary>
    public const string DOUBLEEXPLEFTCOUNT = "DoubleExpCount";

    /// <summary>How often the player has bought something in the conquerors' shop today.</summary>
    public const string CS_CURBUYCOUNT = "CS_CurBuyCount";

    /// <summary>The points that the player has gained with great treasures.</summary>
    public const string TRE_UNITESCORE = "Tre_UnitScore";

    public const string MEDALMAX = "MedalMax";
    public const string MEDALCUR = "MedalCur";
    public const string MEDALGIFTCOUNT = "MedalGiftCount";

    public const string BATTLEFIELD_TOTALHEROEXP = "BattleField_TotalHeroExp";

    /// <summary>The seconds for which idle rewards are waiting.</summary>
    public const string BATTLEFIELD_TOTALONLINETIME = "BattleField_TotalOnlineTime";

    /// <summary>The server time until which a curtain hides the map.</summary>
    public const string BLACKCURTAIN = "BlackCurTain";

    /// <summary>
    /// The reason for the curtain that hides the map, as BlackType in the table WaitForCleanMap. Set by the game's
    /// staff.
    /// </summary>
    public const string BLACKTYPE = "BlackType";

    /// <summary>The player's grade in the arena, from 1. It is 0 until they first sign up.</summary>
    public const string ArenaRegion = "ArenaRegion";
    public const string ArenaTodayStatus = "ArenaTodayStatus";
    public const string ArenaTomorrowStatus = "ArenaTomorrowStatus";
    public const string ARENATODAYVICTORY = "ArenaTodayVictory";
    public const string ARENATODAYDRAW = "ArenaTodayDraw";
    public const string ARENATODAYCHALLENGECOUNT = "ArenaTodayChallengeCount";
    public const string ARENAREFCOUNT = "ArenaRefCount";
    public const string ARENASCOREPOINT = "ArenaScorePoint";

    /// <summary>Above 0 if the player has the gift for a first purchase, or can't get it here.</summary>
    public const string FIRSTPAYGIFT = "FirstPayGift";

    /// <summary>Above 0 if the player has the growth fund, or can't buy it here.</summary>
    public const string GROWINGCARDSTATE = "GrowingCardState";

    /// <summary>Above 0 if the player has a savings plan, or can't buy it here.</summary>
    public const string INVEST_CARD_STATE = "InvestCardState";

    /// <summary>0 if silver that the player gets back for purchases is waiting for them, otherwise 1.</summary>
    public const string RechargeFlag = "RechargeFlag";
    public const string MONTHCARDENDDATE = "MonthCardEndDate";
    public const string QUARTERCARDENDDATE = "QuarterCardEndDate";
    public const string SCIETECHID = "ScieTechID";

    /// <summary>The server time at which the current research ends, or 0.</summary>
    public const string STFINISHTIME = "STFinishTime";

    /// <summary>By how many percent the player researches technologies for war faster.</summary>
    public const string STMILITARYSPEEDADD = "STMilitarySpeedAdd";

    /// <summary>By how many percent the player researches technologies for farming and mining faster.</summary>
    public const string STPRODUCESPEEDADD = "STProduceSpeedAdd";

    /// <summary>By how many percent the player researches technologies for cities faster.</summary>
    public const string STINTERIORSPEEDADD = "STInteriorSpeedAdd";

    /// <summary>By how many percent the player's academy speeds up all research.</summary>
    public const string STALLSPEEDADD = "STAllSpeedAdd";

    public const string TRADEHOUSEEXCHANGECOUNT = "TradeHouseExchangeCount";

    /// <summary>How much each of the player's fleets can carry because of the shipyard's level.</summary>
    public const string TRADESHIPYARDLEVELUPCAP = "TradeShipyardLevelUpCap";

    /// <summary>How much each of the player's fleets can carry in addition because of buffs.</summary>
    public const string TRADEBOATCAP = "TradeBoatCap";

    /// <summary>The number of trades that the player has begun today, without those that were called off.</summary>
    public const string TRADEHOUSETASKCOMPLETECOUNT = "TradeHouseTaskCompleteCount";

    /// <summary>The maximum number of sea trades that the player can do at the same time.</summary>
    public const string TRADEHOUSETASKMAXDISPATCHCOUNT = "TradeHouseTaskMaxDispatchCount";

    /// <summary>The maximum number of sea trades that the player can begin in a day.</summary>
    public const string TRADEHOUSETASKMAXCOMPLETECOUNT = "TradeHouseTaskMaxCompleteCount";

    /// <summary>The kind of the player's membership in the game hall, as in the enum BJType.</summary>
    public const string BJ_Type = "BJ_Type";
    public const string BJ_Level = "BJ_Level";

    /// <summary>1 if the player has paid the game hall for a whole year, otherwise 0.</summary>
    public const string BJ_IsYear = "BJ_IsYear";

    /// <summary>1 if the player has taken the welcome gift for paying members of the game hall, otherwise 0.</summary>
    public const string BJ_IsDrawNewGift = "BJ_IsDrawNewGift";

    /// <summary>1 if the player has taken the welcome gift for all users of the game hall, otherwise 0.</summary>
    public const string BJ_IsDrawNewGiftForQQ = "BJ_IsDrawNewGiftForQQ";

    /// <summary>
    /// The server time at which the player last took the daily gift for paying members of the game hall.
    /// </summary>
    public const string BJ_CurDrawTime = "BJ_CurDrawTime";

    /// <summary>
    /// The server time at which the player last took the daily gift for luxury members of the game hall.
    /// </summary>
    public const string BJ_CurDrawTime1 = "BJ_CurDrawTime1";

    /// <summary>
    /// The server time at which the player last took the daily gift for those who have paid the game hall for a year.
    /// </summary>
    public const string BJ_CurDrawTime2 = "BJ_CurDrawTime2";

    /// <summary>The server time at which the player last took the daily gift for all users of the game hall.</summary>
    public const string BJ_CurDrawTimeForQQ = "BJ_CurDrawTimeForQQ";
}
