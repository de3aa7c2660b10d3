namespace Ordovan.GameLogic.Manager;

// The player's identity, world, cities and alliance.
public sealed partial class RolePropertyManager
{
    // ---------- identity, account and login

    public string Name => GetWideString(NAME);
    public string OldName => GetWideString(OLDNAME);
    public string Notice => GetWideString(PLYAYERNOTICE);
    public string AccountUID => Text(ACCOUNTUID);
    public int AccountID => Int(ACCOUNTID);
    public string Account => Text(ACCOUNT);
    public int IssuerID => Int(ISSUERID);
    public int ServerID => Int(SERVERID);
    public int ClientType => Int(CLIENTTYPE);
    public int LanguageType => Int(LANGUAGE_TYPE);
    public int RoleIconID => Int(PHOTOID, 1, withoutPlayer: -1);
    public int HeadFrame => Int(HEADIMAGE);
    public long RoleCreateTime => Int64(ROLE_CREATE_TIME);
    public long RoleLoginTimeProp => Int64(RoleLoginTime);
    public int FirstLoginFlag => Int(FIRSTLOGINFLAG, 1);
    public bool BindPhoneStatus => Int(PHONEBIND_STATE) == 1;
    public int FaceBookState => Int(FACEBOOKREWARDSTATE);
    public int TranslationCount => Int(TRANSLATIONCOUNT);
    public string Skill => Text(SKILL);
    public string RankID => Text(RANK_ID);

    // ---------- level, titles and guide

    public int Level => Int(LEVEL);
    public int PlayerExp => Int(PLAYEREXP);
    public int PlayerUpgradeExp => Int(PLAYERUPGRADEEXP);
    public int RolePrestige => Int(PRESTIGE);
    public int Nobility => Int(PLAYER_NOBILITY, 1);
    public int HonourNobility => Int(HONOUR_NOBILITY, 1);
    public int Nobility_Rank => Int(NOBILITY_RANK);
    public int GuideID => Int(GUIDEID);
    public int GuideStep => Int(GUIDESTEP);
    public int FormationHeroNum => Int(FORMATION_HERONUM);
    public int CreateArmyMaxCount => Int(CREATEARMYMAXCOUNTS, 1);

    // ---------- world, region and country

    public int WorldType => Int(WORLDTYPE);
    public bool IsOldWorld => WorldType < (int)WorldTypeDefine.NewWorld1;
    public bool IsNewWorld => WorldType >= (int)WorldTypeDefine.NewWorld1;
    public bool IsNewWorld2 => WorldType >= (int)WorldTypeDefine.NewWorld2;
    public bool IsNewWorld3 => WorldType >= (int)WorldTypeDefine.NewWorld3;
    public int WorldTaskIndex => WorldType == 0 ? 1 : WorldType;
    public int OrdovanStatus => Int(ORDOVANSTATUS);
    public string RegionUID => Text(REGIONUID);
    public int BornRegion => Int(BORNREGION);
    public int BornSuperRegion => Int(BORNSUPERREGION);
    public string AncientOpen => Text(ANCIENTOPEN);
    public string CreateRoleCountryNew => Text(CREATEROLECOUNTRYNEW);
    public int AncientID => Int(OLDNATION);
    public AncientEnum AncientType => (AncientEnum)Int(OLDNATION);
    public bool AncientFlagNew => Int(ANCIENTFLAGNEW) == 1;
    public LostCityReasonType LostCityReason => (LostCityReasonType)Int(LOSTCITYREASON, 0, withoutPlayer: -1);
    public bool NewWrold => Int(LOSTCITYREASON) == (int)LostCityReasonType.LOST_REASON_MERGE_SERVER;
    public bool AncientWorld => Int(LOSTCITYREASON) == (int)LostCityReasonType.LOST_REASON_JOIN_ANCIENT;
    public string LostResInfo => Text(LOSTRESINFO);
    public int fltPosX => Int(FLTPOSX);
    public int fltPosZ => Int(FLTPOSZ);
    public long MoveCoolTime => Int64(MOVECOOLTIME);
    public int MigrateCount => Int(MIGRATECOUNT);
    public long NextMigrateTime => Int64(NEXTMIGRATETIME);
    public long VagrantTime => Int64(WANDER_CD);
    public string OccupyMainCity => GetWideString(OCCUPYMAINCITY);
    public long OccupyProtectTime => Int64(OCCUPYPROTECTTIME, 1, withoutPlayer: -1);
    public bool NewWorldChat => Int(NEWWORLDCHAT) == 1;
    public int SeaSpeedAdd => Int(SEASPEEDADD);

    /// <summary>
    /// By how much the player's armies are faster than the speed of their soldiers, for example 0.03 for 3%.
    /// </summary>
    public float ArmyPace => Float(ARMYPACE);

    public int IsInRuinsVal => Int(IsInRuins);
    public long EnterRuinsTime => Int64(ENTERRUINSTIME);

    /// <summary>
    /// The end time of the last battle for the ruins that the player joined. It prevents joining the same battle twice.
    /// </summary>
    public long RuinsClose => Int64(RUINSCLOSE);

    public ServerMsgDefine.ISLAND_MSG.IsLandSurvivePlayerState IslandSurviveState =>
        (ServerMsgDefine.ISLAND_MSG.IsLandSurvivePlayerState)Int(ISLAND_SURVIVE_STATE, 0, withoutPlayer: 1);
    public long IslandSurviveGiveUpTime => Int64(ISLAND_SUR_GIVEUP_TIME);
    public bool OpenNewChallenge => Int(OPENNEWCHALLENGE) == 1;

    // ---------- cities

    public bool IsMainCityExist => Int(ISMAINCITYEXIST) == 1;
    public int MainCityLevel => Int(MAINCITYLEVEL, 1);
    public int MainCityAncient => Int(MAINCITYANCIENT, 1);
    public int SubCityCount => Int(SUBCITYCOUNT, 1);
    public int PartCityMaxCount => Int(PARTCITYMAXCOUNTS, 1);
    public int ExtraCityCount => Int(EXTRACITYCOUNT, 1);
    public int ExtraCityMaxCount => Int(EXTRACITYMAXCOUNTS, 1);
    public int PlayerCityCounts => Int(PLAYERCITYCOUNTS, 1);
    public int GridAmount => Int(GRIDAMOUNT, 1);
    public int GridMaxAmount => Int(GRIDMAXAMOUNT, 1);
    public int CityStable => Int(CITYSTABLE);
    public int CityBoom => Int(CITYBOOM);
    public long NextTaxationTime => Int64(NEXTTAXATIONTIME);
    public int MarketRatio => Int(MarketExchange);
    public int ForceCollectSum => Int(ForceCollectCount);
    public long GetNextForceCollectTime => Int64(NextForceCollectTime);
    public int PlayerResCount => Int(PLAYERRESCOUNT);
    public long FireAllArmyTime => Int64(FIREALLARMYTIME);
    public int AutoDefend => Int(DISABLEAutoDefend);
    public long AutoAssistEndDate => Int64(AUTO_ASSIST_END_DATE);
    public int OuterCityStyle => Int(OUTERCITYSTYLE);
    public int WarStyle => Int(WARSTYLE);
    public int InnerCityStyle => Int(INNERCITYSTYLE);
    public int MarchStyle => Int(MARCH_STYLE);
    public int MarchLevel => Int(MARCH_LEVEL);
    public long StyleResetCDTime => Int64(STYLE_RESET_CD_TIME);

    // ---------- alliance

    public string GuildShort => GetWideString(GUILDSHORT);
    public int GuildState => Int(GUILDSTATE);
    public int GuildPosition => Int(GUILDPOSTITON);
    public string GuildPositionStr => GetWideString(GUILDPOSTITONSTR);
    public int GuildRight => Int(GUILDRIGHT);
    public int MemberIdentity => Int(MEMBERIDENTITY, -1);
    public string GroupName => GetWideString(GROUPNAME);
    public int GuildAttacted => Int(GUILD_ATTACTED);
    public long JoinGuildSecond => Int64(JOIN_GUILD_DATE);
    public int ContributionTotal => Int(CONTRIBUTIONTOTAL, 1);
    public int Contribution => Int(CONTRIBUTION, 1);
    public int ExploitCur => Int(EXPLOITCUR, 1);
    public int AtkCityValue => Int(CurAtkCityValue, 1);
    public int TotalAtkCityValue => Int(TOTALATKCITYVALUE, 0, withoutPlayer: 1);
    public int HistoryAtkCityValue => Int(HISTORYATKCITYVALUE, 0, withoutPlayer: 1);

    public int BoatStyle => mRoleObj == null ? 0 : Int(BOAT_STYLE, API.Setting.BoatType);
}
