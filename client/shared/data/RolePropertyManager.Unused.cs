namespace Ordovan.GameLogic.Manager;

// Properties of the player that nothing reads yet.
public sealed partial class RolePropertyManager
{
    // The server's names of these properties. The space in one of them is part of the name.
    public const string OLDNAME = "OldName";
    public const string ISSUERID = "IssuerID";
    public const string PLAYEREXP = "PlayerExp";
    public const string PLAYERUPGRADEEXP = "PlayerUpgradeExp";
    public const string FORMATION_HERONUM = "FormationHeroNum";
    public const string ANCIENTOPEN = "CreateRoleCountry";
    public const string ANCIENTID = OLDNATION;
    public const string FLTPOSX = "fltPosX";
    public const string FLTPOSZ = "fltPosZ";
    public const string OPENNEWCHALLENGE = "OpenNewChallenge";
    public const string MEMBERIDENTITY = "MemberIdentity";
    public const string TREASUREREWARDCOUNT = "TreasureRewardCount";
    public const string GTREWARDCOUNT = "GTRewardCount";
    public const string GTFREWARDCOUNT = "GTFRewardCount";
    public const string PTREWARDCOUNT = "PTRewardCount";
    public const string TRIBEREWARDCOUNT = "TribeRewardCount";
    public const string BATTLEFIELD_LASTBALANCETIME = "BattleField_LastBalanceTime";
    public const string BATTLEFIELD_GEAR = "BattleField_Gear";
    public const string AllKindPay = "AllKindPay";
    public const string ALLGROUTHPAY = "AllGrouthPay";
    public const string INVESTCARDSTATE = INVEST_CARD_STATE;
    public const string STEXTANDRANDCOUNT = "STExtandRandCount";
    public const string STREFRESHCOUNT = "STRefreshCount";
    public const string BJ_IsQQUser = " BJ_IsQQUser";
    public const string SKILL = "Skill";

    /// <summary>The old nations that players can join. <see cref="LandType"/> has the same numbers.</summary>
    public enum AncientEnum
    {
        AncientNeutral = 0,
        AncientChina = 1,
        AncientRome = 2,
        AncientEgypt = 3,
        AncientPersia = 4,
    }

    /// <summary>The old nation that the player has joined. AncientNeutral for none.</summary>
    public AncientEnum AncientType => (AncientEnum)AncientID;

    /// <summary>The player's name before they changed it, or empty.</summary>
    public string OldName => WideText(OLDNAME);

    /// <summary>The issuer's id. The server never sets it.</summary>
    public int IssuerID => Int(ISSUERID);

    /// <summary>The player's skills. The server never sets them.</summary>
    public string Skill => Text(SKILL);

    /// <summary>The player's experience. The server never sets it.</summary>
    public int PlayerExp => Int(PLAYEREXP);

    /// <summary>The experience that the next level needs. The server never sets it.</summary>
    public int PlayerUpgradeExp => Int(PLAYERUPGRADEEXP);

    /// <summary>The number of heroes that a formation can have.</summary>
    public int FormationHeroNum => Int(FORMATION_HERONUM);

    public bool IsNewWorld2 => WorldType >= (int)WorldTypeDefine.NewWorld2;
    public bool IsNewWorld3 => WorldType >= (int)WorldTypeDefine.NewWorld3;

    /// <summary>The id of the player's region. The server never sets it.</summary>
    public string RegionUID => Text(REGIONUID);

    /// <summary>The countries among which new players can choose. The server never sets them.</summary>
    public string AncientOpen => Text(ANCIENTOPEN);

    /// <summary>
    /// The x coordinate of the treasure with CDType 5 in BigTreasureData that the player took today, or 0.
    /// </summary>
    public int fltPosX => Int(FLTPOSX);

    /// <summary>
    /// The y coordinate of the treasure with CDType 5 in BigTreasureData that the player took today, or 0.
    /// </summary>
    public int fltPosZ => Int(FLTPOSZ);

    /// <summary>Whether the formation challenge is open. The server never sets this.</summary>
    public bool OpenNewChallenge => IsSet(OPENNEWCHALLENGE);

    /// <summary>The player's <see cref="MemberRank"/> in the alliance.</summary>
    public int MemberIdentity => Int(MEMBERIDENTITY, defaultValue: -1);

    /// <summary>Whether the player holds an office in their alliance, or may manage its members in some way.</summary>
    public bool GuildOperator =>
        HasGuildRight(EAllianceRight.GUILD_AUZ_EXPEL_MEMBER)
        || HasGuildRight(EAllianceRight.GUILD_AUZ_GROUP_MANAGER)
        || HasGuildRight(EAllianceRight.GUILD_AUZ_CHANGE_IDENTITY)
        || GuildPosition > 0;

    /// <summary>
    /// The number of great treasures with CDType 1 in the table BigTreasureData that the player has taken today.
    /// </summary>
    public int TreasureRewardCount => Int(TREASUREREWARDCOUNT);

    /// <summary>
    /// The number of great treasures with CDType 2 in the table BigTreasureData that the player has taken today.
    /// </summary>
    public int GTRewardCount => Int(GTREWARDCOUNT);

    /// <summary>
    /// The number of great treasures of another kind that the player has taken today. The server never sets it.
    /// </summary>
    public int GTFRewardCount => Int(GTFREWARDCOUNT);

    /// <summary>
    /// The number of great treasures with CDType 4 in the table BigTreasureData that the player has taken today.
    /// </summary>
    public int PTRewardCount => Int(PTREWARDCOUNT);

    /// <summary>
    /// The number of great treasures with CDType 3 in the table BigTreasureData that the player has taken today.
    /// </summary>
    public int TribeRewardCount => Int(TRIBEREWARDCOUNT);

    /// <summary>The server time up to which idle rewards are counted.</summary>
    public long BattleField_LastBalanceTime => Int64(BATTLEFIELD_LASTBALANCETIME);

    /// <summary>The gear of the idle rewards. The server never sets it.</summary>
    public int BattleField_Gear => Int(BATTLEFIELD_GEAR);

    /// <summary>Whether the player has bought offers of all kinds. The server never sets this.</summary>
    public bool AllPay => IsSet(AllKindPay);

    /// <summary>Whether the player has bought all growth offers. The server never sets this.</summary>
    public bool AllGrouthPay => IsSet(ALLGROUTHPAY);

    /// <summary>Above 0 if the player has a savings plan, or can't buy it here.</summary>
    public int InvestCardState => Int(INVEST_CARD_STATE);

    /// <summary>
    /// The number of additional technologies that the academy offers at random. The server never sets it.
    /// </summary>
    public int STExtandRandCount => Int(STEXTANDRANDCOUNT);

    /// <summary>
    /// How often the player can replace the technologies that the academy offers. The server never sets this.
    /// </summary>
    public int STRefreshCount => Int(STREFRESHCOUNT);

    /// <summary>Whether the player is a user of the game hall. The server never sets this.</summary>
    public int BJIsQQUser => Int(BJ_IsQQUser);

    /// <summary>
    /// The maximum number of trades per day. An active monthly card adds one, and so does an active quarterly card. Use
    /// <see cref="TradeHouseTaskMaxCompleteCount"/> instead, which comes from the server.
    /// </summary>
    public int TradeHouseTaskMaxCount => SeaTrade.TradesADay + CardCount;

    /// <inheritdoc cref="RechargeFlag"/>
    public int IsRechargeFlag => Int(RechargeFlag);

    /// <summary>
    /// 1 if the player has switched off the automatic defence of their cities, otherwise 0. Use
    /// <see cref="ArmiesDefendCity"/> instead.
    /// </summary>
    public int AutoDefend => Int(DISABLEAutoDefend);

    // ---------- older names

    public const string MONTHLYLOGINCOUNT = LOGIN_DAYS;
    public const string ACTIVITYVAULE = VITALITY;
    public const string ACTIVITYAWARD = OPENED_BOXES;
    public const string TRADEHOUSETASKMAXCOMPLETECOUNT = MAX_TRADES_A_DAY;
    public const string TRADEHOUSETASKMAXDISPATCHCOUNT = MAX_FLEETS;
    public const string TRADEHOUSETASKCOMPLETECOUNT = TRADES_TODAY;

    public int MonthlyLoginCount => LoginDays;
    public int ActivityVaule => Vitality;
    public int ActivityAward => OpenedBoxes;
    public bool IsFirstPayGift => !CanGetFirstGift;
    public bool IsGrowingCardState => !CanBuyFund;
    public bool IsInvestCardState => !CanBuyPlan;
    public int FaceBookState => (int)FollowerGift;
    public int TradeHouseTaskMaxCompleteCount => MaxTradesADay;
    public int TradeHouseTaskMaxDispatchCount => MaxFleets;
    public int TradeHouseTaskCompleteCount => TradesToday;
}
