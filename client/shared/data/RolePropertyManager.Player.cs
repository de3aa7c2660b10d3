namespace Ordovan.GameLogic.Manager;

// The player's identity, world, cities and alliance.
public sealed partial class RolePropertyManager
{
    // ---------- identity, account and login

    public string Name => WideText(NAME);

    /// <summary>The motto, which the player writes about themselves.</summary>
    public string Notice => WideText(PLYAYERNOTICE);
    public string AccountUID => Text(ACCOUNTUID);
    public int AccountID => Int(ACCOUNTID);
    public string Account => Text(ACCOUNT);

    public int ServerID => Int(SERVERID);

    /// <summary>
    /// The partner through which the player came to the game. Always 0, which stands for none, because nothing
    /// sets it.
    /// </summary>
    public int ClientType => Int(CLIENTTYPE);

    /// <summary>The number of the player's language.</summary>
    public int LanguageType => Int(LANGUAGE_TYPE);

    /// <summary>The id of the player's portrait, or -1 outside of the game.</summary>
    public int RoleIconID => Int(PHOTOID, defaultValue: 1, withoutPlayer: -1);

    /// <summary>The id of the frame around the player's portrait.</summary>
    public int HeadFrame => Int(HEADIMAGE);
    public long RoleCreateTime => Int64(ROLE_CREATE_TIME);

    /// <summary>The server time at which the player last logged in.</summary>
    public long RoleLoginTimeProp => Int64(RoleLoginTime);

    /// <summary>1 until the player has chosen a province for the first time, then 0.</summary>
    public int FirstLoginFlag => Int(FIRSTLOGINFLAG, defaultValue: 1);

    /// <summary>Whether the player uses a guest account of a platform.</summary>
    public bool IsGuest => Account.StartsWith("$#", StringComparison.Ordinal);

    /// <summary>Whether the player has got the reward for a confirmed phone number.</summary>
    public bool BindPhoneStatus => IsSet(PHONEBIND_STATE);

    /// <summary>The state of the gift for following the game's community.</summary>
    public FollowerGiftState FollowerGift => (FollowerGiftState)Int(FACEBOOKREWARDSTATE);

    /// <summary>The number of messages that the player has had translated today.</summary>
    public int TranslationCount => Int(TRANSLATIONCOUNT);

    /// <summary>The id of this world, which the client needs to request its rankings.</summary>
    public string RankID => Text(RANK_ID);

    // ---------- level, titles and guide

    public int Level => Int(LEVEL);

    public int RolePrestige => Int(PRESTIGE);
    public int Nobility => Int(PLAYER_NOBILITY, defaultValue: 1);

    /// <summary>
    /// The number of the player's honour in the table NobilityConf. Honours are titles that bring gifts, but don't
    /// raise any limits.
    /// </summary>
    public int HonourNobility => Int(HONOUR_NOBILITY, defaultValue: 1);

    /// <summary>The player's title, as a <see cref="TitleNumber"/>.</summary>
    public int Nobility_Rank => Int(NOBILITY_RANK);

    /// <summary>The id of the guide that the player is going through; 0 for none.</summary>
    public int GuideID => Int(GUIDEID);
    public int GuideStep => Int(GUIDESTEP);

    /// <summary>The maximum number of armies that the player can have.</summary>
    public int CreateArmyMaxCount => Int(CREATEARMYMAXCOUNTS, defaultValue: 1);

    // ---------- world, region and country

    /// <summary>The type of the world, which rises with the eras. See <see cref="WorldTypes"/>.</summary>
    public int WorldType => Int(WORLDTYPE);
    public bool IsOldWorld => WorldTypes.IsOld(WorldType);
    public bool IsNewWorld => !IsOldWorld;

    public int WorldTaskIndex => WorldType == 0 ? 1 : WorldType;

    /// <summary>The table with the places of the ruins: 1 for EraRegion, 2 for EraRegion_2.</summary>
    public int OrdovanStatus => Int(ORDOVANSTATUS);

    /// <summary>
    /// The id of the province of the player's main city, also while the city is away for a battle or lost.
    /// </summary>
    public int BornRegion => Int(BORNREGION);

    /// <summary>
    /// The id of the region of the player's main city, also while the city is away for a battle or lost.
    /// </summary>
    public int BornSuperRegion => Int(BORNSUPERREGION);

    /// <summary>
    /// The old nations that a player without a main city can join, written as "number,1" and separated by semicolons.
    /// Empty if there are none.
    /// </summary>
    public string CreateRoleCountryNew => Text(CREATEROLECOUNTRYNEW);

    /// <summary>The old nation that the player has joined, as a number of <see cref="LandType"/>; 0 for none.</summary>
    public int AncientID => Int(OLDNATION);

    /// <summary>Whether the player has joined an old nation.</summary>
    public bool AncientFlagNew => IsSet(ANCIENTFLAGNEW);

    /// <summary>The reason why the player has no main city. It has no meaning while they have one.</summary>
    public LostCityReasonType LostCityReason => (LostCityReasonType)Int(LOSTCITYREASON, withoutPlayer: -1);

    /// <summary>Whether the player lost the main city because two worlds were merged.</summary>
    public bool NewWrold => Int(LOSTCITYREASON) == (int)LostCityReasonType.LOST_REASON_MERGE_SERVER;

    /// <summary>Whether the player has given up the main city to begin anew in an old nation.</summary>
    public bool AncientWorld => Int(LOSTCITYREASON) == (int)LostCityReasonType.LOST_REASON_JOIN_ANCIENT;

    /// <summary>The resources that the conqueror of the player's main city took.</summary>
    public string LostResInfo => Text(LOSTRESINFO);

    /// <summary>The server time from which on the player can make another city the main city.</summary>
    public long MoveCoolTime => Int64(MOVECOOLTIME);

    /// <summary>
    /// How often the player has moved the main city to a town or region of their choice. The first moves are free.
    /// </summary>
    public int MigrateCount => Int(MIGRATECOUNT);

    /// <summary>
    /// The server time from which on the player can move the main city to a free town or another region again.
    /// </summary>
    public long NextMigrateTime => Int64(NEXTMIGRATETIME);

    /// <summary>
    /// The server time from which on the player can move the main city within its province, or give up its place,
    /// again.
    /// </summary>
    public long VagrantTime => Int64(WANDER_CD);

    /// <summary>
    /// The name of the player who last conquered the main city. Empty without such a player, or if another city was
    /// sacked since the main city got a new place.
    /// </summary>
    public string OccupyMainCity => WideText(OCCUPYMAINCITY);

    /// <summary>The server time until which a city of the player is protected after it was lost or sacked.</summary>
    public long OccupyProtectTime => Int64(OCCUPYPROTECTTIME, defaultValue: 1, withoutPlayer: -1);

    /// <summary>
    /// Whether the contest for the hegemony takes place, in which players can use the chat channel that several worlds
    /// share. On the server, this is the property "HegemonyFlag".
    /// </summary>
    public bool NewWorldChat => IsSet(NEWWORLDCHAT);

    /// <summary>By how much the player's ships are faster than usual, in hundredths of a percent.</summary>
    public int SeaSpeedAdd => Int(SEASPEEDADD);

    /// <summary>
    /// By how much the player's armies are faster than the speed of their soldiers, for example 0.03 for 3%.
    /// </summary>
    public float ArmyPace => Float(ARMYPACE);

    /// <summary>1 while the player is in the ruins, otherwise 0.</summary>
    public int IsInRuinsVal => Int(IsInRuins);

    /// <summary>The server time from which the player's stay in the ruins is counted, or 0.</summary>
    public long EnterRuinsTime => Int64(ENTERRUINSTIME);

    /// <summary>
    /// The end time of the last battle for the ruins that the player joined. It prevents joining the same battle twice.
    /// </summary>
    public long RuinsClose => Int64(RUINSCLOSE);

    public ServerMsgDefine.ISLAND_MSG.IsLandSurvivePlayerState IslandSurviveState =>
        (ServerMsgDefine.ISLAND_MSG.IsLandSurvivePlayerState)Int(ISLAND_SURVIVE_STATE, withoutPlayer: 1);

    /// <summary>
    /// The latest server time at which the battle on the island ends. Set when the player leaves the island
    /// early or is defeated there.
    /// </summary>
    public long IslandSurviveGiveUpTime => Int64(ISLAND_SUR_GIVEUP_TIME);

    // ---------- cities

    /// <summary>Whether the player's main city has a place on the map.</summary>
    public bool IsMainCityExist => IsSet(ISMAINCITYEXIST);
    public int MainCityLevel => Int(MAINCITYLEVEL, defaultValue: 1);

    /// <summary>
    /// The number of the old nation in whose land the player's main city is, or 5 for wild land. Otherwise 0.
    /// </summary>
    public int MainCityAncient => Int(MAINCITYANCIENT, defaultValue: 1);

    /// <summary>The number of the player's cities without the main city and the outposts.</summary>
    public int SubCityCount => Int(SUBCITYCOUNT, defaultValue: 1);

    /// <summary>The maximum number of cities besides the main city and the outposts.</summary>
    public int PartCityMaxCount => Int(PARTCITYMAXCOUNTS, defaultValue: 1);

    /// <summary>The number of the player's outposts.</summary>
    public int ExtraCityCount => Int(EXTRACITYCOUNT, defaultValue: 1);

    /// <summary>Whether the player has a branch city or an outpost, which can replace a lost main city.</summary>
    public bool HasOtherCity => SubCityCount > 0 || ExtraCityCount > 0;

    /// <summary>The maximum number of outposts that the player can have.</summary>
    public int ExtraCityMaxCount => Int(EXTRACITYMAXCOUNTS, defaultValue: 1);

    /// <summary>The number of all of the player's cities, including the outposts.</summary>
    public int PlayerCityCounts => Int(PLAYERCITYCOUNTS, defaultValue: 1);

    /// <summary>The number of fields that the player holds.</summary>
    public int GridAmount => Int(GRIDAMOUNT, defaultValue: 1);

    /// <summary>The maximum number of fields that the player can hold.</summary>
    public int GridMaxAmount => Int(GRIDMAXAMOUNT, defaultValue: 1);

    public LandLimit LandLimit => LandLimits.Of(GridAmount, GridMaxAmount);

    /// <summary>
    /// The public order of the player's cities. Officers can only do some of their work from a certain value on.
    /// </summary>
    public int CityStable => Int(CITYSTABLE);

    /// <summary>
    /// The prosperity of the player's cities. Officers can only do some of their work from a certain value on.
    /// </summary>
    public int CityBoom => Int(CITYBOOM);

    /// <summary>The server time from which on another tax collection on the same day is free.</summary>
    public long NextTaxationTime => Int64(NEXTTAXATIONTIME);

    /// <summary>How much the market gives for another resource, in percent of its amount. 0 without a market.</summary>
    public int MarketRatio => Int(MarketExchange);

    /// <summary>The number of levies that the player has raised today.</summary>
    public int ForceCollectSum => Int(ForceCollectCount);

    /// <summary>The server time until which an otherwise free levy costs silver.</summary>
    public long GetNextForceCollectTime => Int64(NextForceCollectTime);

    /// <summary>How often the player has renewed the treasures around their city today.</summary>
    public int PlayerResCount => Int(PLAYERRESCOUNT);

    /// <summary>The server time from which on the player can disband all armies again.</summary>
    public long FireAllArmyTime => Int64(FIREALLARMYTIME);

    /// <summary>Whether the player's armies defend the city in which they live.</summary>
    public bool ArmiesDefendCity => Int(DISABLEAutoDefend) == 0;

    /// <summary>The server time until which the player can give armies standing orders.</summary>
    public long AutoAssistEndDate => Int64(AUTO_ASSIST_END_DATE);

    /// <summary>The id of the look of the player's cities on the map.</summary>
    public int OuterCityStyle => Int(OUTERCITYSTYLE);

    /// <summary>The id of the look of the player's war flag.</summary>
    public int WarStyle => Int(WARSTYLE);

    /// <summary>The id of the look of the player's cities from inside.</summary>
    public int InnerCityStyle => Int(INNERCITYSTYLE);

    /// <summary>Whether the player's cities look European from inside, not Chinese.</summary>
    public bool HasEuropeanCity => InnerCityStyle == (int)BuildStyle.EuropeStyle;

    /// <summary>The id of the look of the player's marching armies.</summary>
    public int MarchStyle => Int(MARCH_STYLE);

    /// <summary>The level of the look of the player's marching armies.</summary>
    public int MarchLevel => Int(MARCH_LEVEL);

    /// <summary>The server time from which on the player can reset the level of a look again.</summary>
    public long StyleResetCDTime => Int64(STYLE_RESET_CD_TIME);

    // ---------- alliance

    public string GuildShort => WideText(GUILDSHORT);

    /// <summary>The rank of the player's alliance, such as a duchy, or 0 without an alliance.</summary>
    public int GuildState => Int(GUILDSTATE);

    /// <summary>The id of the player's office in the alliance; 0 for none.</summary>
    public int GuildPosition => Int(GUILDPOSTITON);

    /// <summary>
    /// The player's office in the alliance: its id, its name, and 1 if the alliance has created it or 0 if not,
    /// separated by semicolons. Empty without an office.
    /// </summary>
    public string GuildPositionStr => WideText(GUILDPOSTITONSTR);

    /// <summary>The player's rights in the alliance, one bit for each <see cref="EAllianceRight"/>.</summary>
    public int GuildRight => Int(GUILDRIGHT);

    /// <summary>
    /// The office that leads the player's group in the alliance, written like <see cref="GuildPositionStr"/>. Empty if
    /// the player has no group or is alone in it.
    /// </summary>
    public string GroupName => WideText(GROUPNAME);

    /// <summary>The number of current attacks on the player's alliance.</summary>
    public int GuildAttacted => Int(GUILD_ATTACTED);

    /// <summary>The server time from which on the player can join an alliance again.</summary>
    public long JoinGuildSecond => Int64(JOIN_GUILD_DATE);

    /// <summary>All contribution that the player has ever made to alliances.</summary>
    public int ContributionTotal => Int(CONTRIBUTIONTOTAL, defaultValue: 1);

    /// <summary>The contribution that the player can still spend.</summary>
    public int Contribution => Int(CONTRIBUTION, defaultValue: 1);

    /// <summary>The exploit that the player can still spend.</summary>
    public int ExploitCur => Int(EXPLOITCUR, defaultValue: 1);

    /// <summary>The points for breaking walls that the player can still spend.</summary>
    public int AtkCityValue => Int(CurAtkCityValue, defaultValue: 1);

    /// <summary>All points that the player has gained by breaking walls.</summary>
    public int TotalAtkCityValue => Int(TOTALATKCITYVALUE, withoutPlayer: 1);

    /// <summary>
    /// All points that the player has gained by breaking walls, which the ranks of nobility require. The same number as
    /// <see cref="TotalAtkCityValue"/>.
    /// </summary>
    public int HistoryAtkCityValue => Int(HISTORYATKCITYVALUE, withoutPlayer: 1);

    /// <summary>The id of the look of the player's ships.</summary>
    public int BoatStyle => mRoleObj == null ? 0 : Int(BOAT_STYLE, defaultValue: API.Setting.BoatType);
}
