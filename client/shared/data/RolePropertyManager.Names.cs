namespace Ordovan.GameLogic.Manager;

// The server's names of the player's properties, for BindProp.
public sealed partial class RolePropertyManager
{
    // ---------- identity, account and login

    public const string UID = "Uid";
    public const string NAME = "Name";

    /// <inheritdoc cref="Notice"/>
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

    /// <inheritdoc cref="FirstLoginFlag"/>
    public const string FIRSTLOGINFLAG = "FirstLoginFlag";

    /// <summary>1 if the player has got the reward for a confirmed phone number, otherwise 0.</summary>
    public const string PHONEBIND_STATE = "PhoneBindState";

    /// <summary>
    /// 0 if the player doesn't follow the game's community, 1 if they can take the reward for it, 2 if they have taken
    /// it.
    /// </summary>
    public const string FACEBOOKREWARDSTATE = "FacebookShare";
    public const string TRANSLATIONCOUNT = "TranslationCount";

    // ---------- level, titles and guide

    /// <inheritdoc cref="RankID"/>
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

    // ---------- world, region and country

    /// <inheritdoc cref="WorldType"/>
    public const string WORLDTYPE = "WorldType";

    /// <inheritdoc cref="OrdovanStatus"/>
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

    /// <inheritdoc cref="AncientFlagNew"/>
    public const string ANCIENTFLAGNEW = "AncientFlagNew";
    public const string LOSTCITYREASON = "LostCityReason";

    /// <inheritdoc cref="LostResInfo"/>
    public const string LOSTRESINFO = "LostResInfo";

    /// <inheritdoc cref="MoveCoolTime"/>
    public const string MOVECOOLTIME = "MoveCoolTime";

    /// <summary>How often the player has moved the main city to a town or region of their choice.</summary>
    public const string MIGRATECOUNT = "MigrateCount";
    public const string NEXTMIGRATETIME = "NextMigrateTime";

    /// <inheritdoc cref="VagrantTime"/>
    public const string WANDER_CD = "WanderCD";

    /// <inheritdoc cref="OccupyMainCity"/>
    public const string OCCUPYMAINCITY = "OccupyMainCity";
    public const string OCCUPYPROTECTTIME = "OccupyProtectTime";

    /// <summary>
    /// Whether the contest for the hegemony takes place, in which players can use the chat channel that several worlds
    /// share.
    /// </summary>
    public const string NEWWORLDCHAT = "HegemonyFlag";

    /// <inheritdoc cref="SeaSpeedAdd"/>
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

    // ---------- cities

    public const string MAINCITYUID = "MainCityUID";

    /// <summary>1 if the player's main city has a place on the map, otherwise 0.</summary>
    public const string ISMAINCITYEXIST = "IsMainCityExist";
    public const string MAINCITYLEVEL = "MainCityLevel";

    /// <summary>
    /// The name under which changes of <see cref="MainCityPos"/> are announced. The server has no property with this
    /// name.
    /// </summary>
    public const string MAINCITYPOS = "MainCityPos";

    /// <inheritdoc cref="MainCityAncient"/>
    public const string MAINCITYANCIENT = "MainCityAncient";
    public const string SUBCITYCOUNT = "SubCityCount";

    /// <inheritdoc cref="PartCityMaxCount"/>
    public const string PARTCITYMAXCOUNTS = "PartCityMaxCounts";

    /// <inheritdoc cref="ExtraCityCount"/>
    public const string EXTRACITYCOUNT = "ExtraCityCount";

    /// <inheritdoc cref="ExtraCityMaxCount"/>
    public const string EXTRACITYMAXCOUNTS = "ExtraCityMaxCounts";
    public const string PLAYERCITYCOUNTS = "PlayerCityCounts";

    /// <inheritdoc cref="GridAmount"/>
    public const string GRIDAMOUNT = "GridAmount";
    public const string GRIDMAXAMOUNT = "GridMaxAmount";

    /// <summary>The public order of the player's cities.</summary>
    public const string CITYSTABLE = "CityStable";

    /// <summary>The prosperity of the player's cities.</summary>
    public const string CITYBOOM = "CityBoom";

    /// <inheritdoc cref="NextTaxationTime"/>
    public const string NEXTTAXATIONTIME = "NextTaxationTime";

    /// <summary>
    /// How much the market gives for another resource, in percent of its amount. 0 if the player has no market.
    /// </summary>
    public const string MarketExchange = "MarketExchange";
    public const string ForceCollectCount = "ForceCollectCount";

    /// <inheritdoc cref="GetNextForceCollectTime"/>
    public const string NextForceCollectTime = "NextForceCollectTime";

    /// <inheritdoc cref="PlayerResCount"/>
    public const string PLAYERRESCOUNT = "PlayerResCount";

    /// <inheritdoc cref="FireAllArmyTime"/>
    public const string FIREALLARMYTIME = "FireAllArmyTime";
    public const string DISABLEAutoDefend = "DisableAutoDefend";

    /// <inheritdoc cref="AutoAssistEndDate"/>
    public const string AUTO_ASSIST_END_DATE = "AutoDefendEndDate";
    public const string OUTERCITYSTYLE = "OuterCityStyle";

    /// <summary>The look of the player's war flag.</summary>
    public const string WARSTYLE = "WarStyle";
    public const string INNERCITYSTYLE = "InnerCityStyle";
    public const string BOAT_STYLE = "BoatStyle";
    public const string MARCH_STYLE = "MarchStyle";
    public const string MARCH_LEVEL = "MarchLevel";
    public const string STYLE_RESET_CD_TIME = "StyleResetCDTime";

    // ---------- alliance

    public const string GUILDNAME = "GuildName";
    public const string GUILDSHORT = "GuildShort";

    /// <inheritdoc cref="GuildState"/>
    public const string GUILDSTATE = "GuildState";
    public const string GUILDPOSTITON = "GuildPosition";
    public const string GUILDPOSTITONSTR = "GuildPositionStr";
    public const string GUILDRIGHT = "GuildRight";

    /// <summary>
    /// The office that leads the player's group in the alliance. Empty if the player has no group or is alone in it.
    /// </summary>
    public const string GROUPNAME = "GroupName";

    /// <inheritdoc cref="GuildAttacted"/>
    public const string GUILD_ATTACTED = "GuildAttacted";

    /// <inheritdoc cref="JoinGuildSecond"/>
    public const string JOIN_GUILD_DATE = "JoinGuildDate";
    public const string CONTRIBUTIONTOTAL = "ContributionTotal";
    public const string CONTRIBUTION = "Contribution";
    public const string EXPLOITTOTAL = "ExploitTotal";
    public const string EXPLOITCUR = "ExploitCur";

    /// <inheritdoc cref="AtkCityValue"/>
    public const string CurAtkCityValue = "CurAtkCityValue";

    /// <inheritdoc cref="TotalAtkCityValue"/>
    public const string TOTALATKCITYVALUE = "TotalAtkCityValue";

    /// <summary>All points for breaking walls, which the ranks of nobility require.</summary>
    public const string HISTORYATKCITYVALUE = "HistoryAtkCityValue";

    // ---------- daily counters, flags and rewards

    public const string WORLDCHATCOUNT = "WorldChatCount";

    /// <inheritdoc cref="AreaChatCount"/>
    public const string AREACHATCOUNT = "ContinetChatCount";

    /// <inheritdoc cref="DailyAreaCount"/>
    public const string DAILYAREACOUNT = "DailyAreaCount";

    /// <inheritdoc cref="DailyWorldCount"/>
    public const string DAILYWORLDCOUNT = "DailyWorldCount";

    /// <inheritdoc cref="SingularityCount"/>
    public const string SINGULARITY_COUNT = "SingularityCount";

    /// <inheritdoc cref="FountainCount"/>
    public const string FOUNTAIN_COUNT = "FountainCount";
    public const string UNREAD_REPORT_NUM = "BattleReportUnreadNums";

    /// <inheritdoc cref="TWW_Count"/>
    public const string TWW_COUNT = "TWW_Count";

    /// <inheritdoc cref="TTP_Count"/>
    public const string TTP_COUNT = "TTP_Count";

    /// <inheritdoc cref="PubRefreshCnt"/>
    public const string PUBREFRESHCNT = "PubRefreshCnt";

    /// <inheritdoc cref="LastSpecialRecruitTime"/>
    public const string LASTSPECIALRECRUITTIME = "LastSpecialRecruitTime";

    /// <summary>
    /// 1 if an attack is under way on a place of the player, or of the alliance that they lead. Otherwise 0.
    /// </summary>
    public const string ALERTFLAG = "AlertFlag";

    /// <summary>
    /// The challenges that are open to the player and for which they have a try left, one bit for each.
    /// </summary>
    public const string CHALLENGEFLAG = "ChallengeFlag";

    /// <inheritdoc cref="GernalChallengLevel"/>
    public const string GERNALCHALLENGLEVEL = "GernalChallengLevel";

    /// <summary>1 if a reward of the hero challenge is waiting for the player, otherwise 0.</summary>
    public const string GENERALREWARDSTATUS = "GeneralRewardStatus";

    /// <inheritdoc cref="GeneralFinalRound"/>
    public const string GENERALFINALROUND = "GeneralFinalRound";

    /// <inheritdoc cref="ExploitRefCount"/>
    public const string EXPLOITREFCOUNT = "ExploitRefCount";

    /// <inheritdoc cref="RankChallengeVecNum"/>
    public const string RANKCHALLENGEVECNUM = "RankChallengeVecNum";

    /// <summary>
    /// The number of days on which the player has been in the game. Windows also follow it to notice a new day at once,
    /// because <see cref="Subscriptions.Request"/> only does so at the next time sync.
    /// </summary>
    public const string LOGIN_DAYS = "MonthlyLoginCount";

    /// <inheritdoc cref="Vitality"/>
    public const string VITALITY = "VitalityValue";

    /// <inheritdoc cref="OpenedBoxes"/>
    public const string OPENED_BOXES = "VitalityRecv";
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

    /// <inheritdoc cref="CS_CurBuyCount"/>
    public const string CS_CURBUYCOUNT = "CS_CurBuyCount";

    /// <inheritdoc cref="TreUniteScore"/>
    public const string TRE_UNITESCORE = "Tre_UnitScore";

    public const string MEDALMAX = "MedalMax";
    public const string MEDALCUR = "MedalCur";
    public const string MEDALGIFTCOUNT = "MedalGiftCount";

    public const string BATTLEFIELD_TOTALHEROEXP = "BattleField_TotalHeroExp";

    /// <inheritdoc cref="BattleField_TotalOnlineTime"/>
    public const string BATTLEFIELD_TOTALONLINETIME = "BattleField_TotalOnlineTime";

    /// <inheritdoc cref="BlackCurTain"/>
    public const string BLACKCURTAIN = "BlackCurTain";

    /// <summary>
    /// The reason for the curtain that hides the map, as BlackType in the table WaitForCleanMap. Set by the game's
    /// staff.
    /// </summary>
    public const string BLACKTYPE = "BlackType";

    // ---------- arena

    /// <summary>The player's grade in the arena, from 1. It is 0 until they first sign up.</summary>
    public const string ArenaRegion = "ArenaRegion";
    public const string ArenaTodayStatus = "ArenaTodayStatus";
    public const string ArenaTomorrowStatus = "ArenaTomorrowStatus";
    public const string ARENATODAYVICTORY = "ArenaTodayVictory";
    public const string ARENATODAYDRAW = "ArenaTodayDraw";
    public const string ARENATODAYCHALLENGECOUNT = "ArenaTodayChallengeCount";
    public const string ARENAREFCOUNT = "ArenaRefCount";
    public const string ARENASCOREPOINT = "ArenaScorePoint";

    // ---------- payments and cards

    /// <summary>Above 0 if the player has the gift for a first purchase, or can't get it here.</summary>
    public const string FIRSTPAYGIFT = "FirstPayGift";

    /// <summary>Above 0 if the player has the growth fund, or can't buy it here.</summary>
    public const string GROWINGCARDSTATE = "GrowingCardState";

    /// <summary>Above 0 if the player has a savings plan, or can't buy one here.</summary>
    public const string INVEST_CARD_STATE = "InvestCardState";

    /// <summary>0 if the player has a rebate to collect, otherwise 1.</summary>
    public const string RechargeFlag = "RechargeFlag";
    public const string MONTHCARDENDDATE = "MonthCardEndDate";
    public const string QUARTERCARDENDDATE = "QuarterCardEndDate";

    // ---------- technology

    public const string SCIETECHID = "ScieTechID";

    /// <inheritdoc cref="STFinishTime"/>
    public const string STFINISHTIME = "STFinishTime";

    /// <inheritdoc cref="STMilitarySpeedAdd"/>
    public const string STMILITARYSPEEDADD = "STMilitarySpeedAdd";

    /// <inheritdoc cref="STProduceSpeedAdd"/>
    public const string STPRODUCESPEEDADD = "STProduceSpeedAdd";

    /// <inheritdoc cref="STInteriorSpeedAdd"/>
    public const string STINTERIORSPEEDADD = "STInteriorSpeedAdd";

    /// <inheritdoc cref="STAllSpeedAdd"/>
    public const string STALLSPEEDADD = "STAllSpeedAdd";

    // ---------- trade

    public const string TRADEHOUSEEXCHANGECOUNT = "TradeHouseExchangeCount";

    /// <summary>How much each of the player's fleets can carry because of the shipyard's level.</summary>
    public const string TRADESHIPYARDLEVELUPCAP = "TradeShipyardLevelUpCap";

    /// <summary>How much each of the player's fleets can carry in addition because of buffs.</summary>
    public const string TRADEBOATCAP = "TradeBoatCap";

    /// <inheritdoc cref="TradesToday"/>
    public const string TRADES_TODAY = "TradeHouseTaskCompleteCount";

    /// <inheritdoc cref="MaxFleets"/>
    public const string MAX_FLEETS = "TradeHouseTaskMaxDispatchCount";

    /// <inheritdoc cref="MaxTradesADay"/>
    public const string MAX_TRADES_A_DAY = "TradeHouseTaskMaxCompleteCount";

    // ---------- platform privileges

    /// <summary>The kind of the player's membership in the game hall, as in the enum BJType.</summary>
    public const string BJ_Type = "BJ_Type";
    public const string BJ_Level = "BJ_Level";

    /// <inheritdoc cref="BJIsYear"/>
    public const string BJ_IsYear = "BJ_IsYear";

    /// <inheritdoc cref="BJIsDrawNewGift"/>
    public const string BJ_IsDrawNewGift = "BJ_IsDrawNewGift";

    /// <inheritdoc cref="BJIsDrawNewGiftForQQ"/>
    public const string BJ_IsDrawNewGiftForQQ = "BJ_IsDrawNewGiftForQQ";

    /// <inheritdoc cref="BJCurDrawTime"/>
    public const string BJ_CurDrawTime = "BJ_CurDrawTime";

    /// <inheritdoc cref="BJLuxuryCurDrawTime"/>
    public const string BJ_CurDrawTime1 = "BJ_CurDrawTime1";

    /// <inheritdoc cref="BJAnnualCurDrawTime"/>
    public const string BJ_CurDrawTime2 = "BJ_CurDrawTime2";

    /// <inheritdoc cref="BJCurDrawTimeForQQ"/>
    public const string BJ_CurDrawTimeForQQ = "BJ_CurDrawTimeForQQ";
}
