namespace Ordovan.GameLogic.Manager;

// Counters, rewards, cards, technology and trade.
public sealed partial class RolePropertyManager
{
    // ---------- daily counters, flags and rewards

    /// <summary>The number of messages that the player has sent to the whole world today.</summary>
    public int WorldChatCount => Int(WORLDCHATCOUNT);

    /// <summary>The number of messages that the player has sent to their region today.</summary>
    public int AreaChatCount => Int(AREACHATCOUNT);

    /// <summary>The number of letters that the player has sent from the pub to their region today.</summary>
    public int DailyAreaCount => Int(DAILYAREACOUNT);

    /// <summary>The number of letters that the player has sent from the pub to the whole realm today.</summary>
    public int DailyWorldCount => Int(DAILYWORLDCOUNT);

    /// <summary>The number of searches that the player's explorers have begun today.</summary>
    public int SingularityCount => Int(SINGULARITY_COUNT);

    /// <summary>The number of springs that have refreshed the player's heroes today.</summary>
    public int FountainCount => Int(FOUNTAIN_COUNT);
    public int UnreadReportAmount => Int(UNREAD_REPORT_NUM);

    /// <summary>How often the player can still hunt for treasures in the west today.</summary>
    public int TWW_Count => Int(TWW_COUNT);

    /// <summary>How often the player can still hunt for treasures in the south today.</summary>
    public int TTP_Count => Int(TTP_COUNT);

    /// <summary>How often the player has exchanged the guests of the pub today.</summary>
    public int PubRefreshCnt => Int(PUBREFRESHCNT);

    /// <summary>The server time at which the player last invited a great hero whom they had met before.</summary>
    public long LastSpecialRecruitTime => Int64(LASTSPECIALRECRUITTIME);

    /// <summary>Whether an attack is under way on a place of the player, or of the alliance that they lead.</summary>
    public bool AlertFlag => IsSet(ALERTFLAG);

    /// <summary>
    /// The challenges for which the player has a try left, one bit for each. The hero challenge is never among them.
    /// </summary>
    public int ChallengeFlag => Int(CHALLENGEFLAG);

    /// <summary>The last stage of the hero challenge that the player has won.</summary>
    public int GernalChallengLevel => Int(GERNALCHALLENGLEVEL);

    /// <summary>Whether a reward of the hero challenge is waiting for the player.</summary>
    public bool GeneralRewardStatus => IsSet(GENERALREWARDSTATUS);

    /// <summary>The last stage of the hero challenge that the player's castle allows.</summary>
    public int GeneralFinalRound => Int(GENERALFINALROUND);

    /// <summary>How often the player has changed the goods of the exploit shop today.</summary>
    public int ExploitRefCount => Int(EXPLOITREFCOUNT);

    /// <summary>The number of opponents that the player has beaten in this season of the ranked challenge.</summary>
    public int RankChallengeVecNum => Int(RANKCHALLENGEVECNUM);

    /// <inheritdoc cref="LOGIN_DAYS"/>
    public int LoginDays => Int(LOGIN_DAYS);

    /// <summary>
    /// The number of logins for which windows offer the tasks of the first days. Afterwards, growth and conquest tasks
    /// replace them. The days with their tasks are in the table "SevenLogin".
    /// </summary>
    public static int FirstDays =>
        API.Text.GetGameConfigInt("SevenDayTime") is var days and > 0 ? days : LoginGifts.WelcomeDays;

    public bool IsInFirstDays => LoginDays <= FirstDays;

    /// <summary>The vitality that the player has gained today.</summary>
    public int Vitality => Int(VITALITY);

    /// <summary>The boxes that the player has opened for today's vitality, one bit for each.</summary>
    public int OpenedBoxes => Int(OPENED_BOXES);

    /// <summary>
    /// The number of hero trainings that count towards today's limit. Heroes far below the highest level of the era
    /// train without one.
    /// </summary>
    public int HeroLvTrainCount => Int(HERO_TRAIN_COUNT);

    /// <summary>
    /// The number of small treasures whose contents are still doubled today, or -1 outside of the game.
    /// </summary>
    public int DoubleSilverLeftCount => RemainingDoubles(DOUBLESILVERLEFTCOUNT);

    /// <summary>
    /// How often fights for small treasures still give double experience today, or -1 outside of the game.
    /// </summary>
    public int DoubleExpLeftCount => RemainingDoubles(DOUBLEEXPLEFTCOUNT);

    /// <summary>How often the player has bought something in the conquerors' shop today.</summary>
    public int CS_CurBuyCount => Int(CS_CURBUYCOUNT, defaultValue: 1, withoutPlayer: -1);

    /// <summary>The points that the player has gained with great treasures.</summary>
    public int TreUniteScore => Int(TRE_UNITESCORE);

    /// <summary>Returns how many great treasures of a sort the player has taken today.</summary>
    /// <param name="sort">A sort from 1 to the number of <see cref="GreatTreasures.Counters"/>.</param>
    public int CountGreatTreasures(int sort) => Int(GreatTreasures.Counters[sort - 1]);

    /// <summary>The maximum number of medals that the player can show to others.</summary>
    public int MedalMax => Int(MEDALMAX);

    /// <summary>The number of medals that the player shows to others.</summary>
    public int MedalCur => Int(MEDALCUR);

    /// <summary>The number of medals that the player has given away today.</summary>
    public int MedalGiftCount => Int(MEDALGIFTCOUNT);

    /// <summary>The experience that is waiting for the heroes in the idle rewards.</summary>
    public int BattleField_TotalHeroExp => Int(BATTLEFIELD_TOTALHEROEXP);

    /// <summary>The seconds for which idle rewards are waiting.</summary>
    public int BattleField_TotalOnlineTime => Int(BATTLEFIELD_TOTALONLINETIME);

    /// <summary>The server time until which a curtain hides the map.</summary>
    public long BlackCurTain => Int64(BLACKCURTAIN);

    /// <summary>The reason for the curtain that hides the map, as a row of the table WaitForCleanMap.</summary>
    public int BlackType => Int(BLACKTYPE);

    // ---------- arena

    /// <summary>The player's grade in the arena, from 1, or 0 outside of the game.</summary>
    public int ArenaGrade => mRoleObj == null ? 0 : Math.Max(1, Int(ArenaRegion, defaultValue: 1));

    // Whether the player has signed up for the arena for today, and for tomorrow.
    public BattleState ArenaTodayState => (BattleState)Int(ArenaTodayStatus);
    public BattleState ArenaTomorrowState => (BattleState)Int(ArenaTomorrowStatus);

    public int ArenaTodayVictoryCount => Int(ARENATODAYVICTORY);
    public int ArenaTodayDrawCount => Int(ARENATODAYDRAW);
    public int ArenaTodayChallengeCount => Int(ARENATODAYCHALLENGECOUNT);
    public int ArenaTodayFailureCount => ArenaTodayChallengeCount - ArenaTodayDrawCount - ArenaTodayVictoryCount;

    /// <summary>How often the player has changed the goods of the arena shop today.</summary>
    public int ArenaRefCount => Int(ARENAREFCOUNT);

    /// <summary>The arena points that the player can still spend.</summary>
    public int ArenaScorePoint => Int(ARENASCOREPOINT);

    // ---------- payments and cards

    // The server's flags for the gift, the fund and the plans are set if they are above 0, but the flag for the rebate
    // only if it is 1.

    /// <summary>Whether the player can still get the gift for their first purchase.</summary>
    public bool CanGetFirstGift => Int(FIRSTPAYGIFT) <= 0;

    /// <summary>Whether the growth fund is sold here, and the player doesn't have it.</summary>
    public bool CanBuyFund => Int(GROWINGCARDSTATE) <= 0;

    /// <summary>Whether savings plans are sold here, and the player doesn't have one.</summary>
    public bool CanBuyPlan => Int(INVEST_CARD_STATE) <= 0;

    /// <summary>Whether silver that the player gets back for purchases is waiting for them.</summary>
    public bool HasRebate => !IsSet(RechargeFlag);

    /// <summary>
    /// The last day on which the monthly card is valid, in days since 30 December 1899; 0 if the player never had one.
    /// </summary>
    public double MonthCardEndDate => Double(MONTHCARDENDDATE);

    /// <summary>
    /// The last day on which the quarterly card is valid, in days since 30 December 1899; 0 if the player never had
    /// one.
    /// </summary>
    public double QuarterCardEndDate => Double(QUARTERCARDENDDATE);

    // ---------- technology

    /// <summary>The id of the technology that the player is researching, or 0.</summary>
    public int ScieTechID => Int(SCIETECHID);

    /// <summary>The server time at which the current research ends, or 0.</summary>
    public long STFinishTime => Int64(STFINISHTIME);

    /// <summary>By how many percent the player researches technologies for war faster.</summary>
    public int STMilitarySpeedAdd => Int(STMILITARYSPEEDADD);

    /// <summary>By how many percent the player researches technologies for farming and mining faster.</summary>
    public int STProduceSpeedAdd => Int(STPRODUCESPEEDADD);

    /// <summary>By how many percent the player researches technologies for cities faster.</summary>
    public int STInteriorSpeedAdd => Int(STINTERIORSPEEDADD);

    /// <summary>By how many percent the player's academy speeds up all research.</summary>
    public int STAllSpeedAdd => Int(STALLSPEEDADD);

    // ---------- trade

    /// <summary>The number of exchanges that the player has made in trade houses today.</summary>
    public int TradeHouseExchangeCount => Int(TRADEHOUSEEXCHANGECOUNT);
    public int TradeHouseRemainingExchangeCount => TradeHouseMaxExchangeCount - TradeHouseExchangeCount;

    /// <summary>
    /// The number of units that each of the player's fleets can carry because of the shipyard's level.
    /// </summary>
    public int TradeShipyardLevelUpCap => Int(TRADESHIPYARDLEVELUPCAP);

    /// <summary>The number of units that each of the player's fleets can carry in addition because of buffs.</summary>
    public int TradeBoatCap => Int(TRADEBOATCAP);

    /// <summary>The number of units that each of the player's fleets can carry.</summary>
    public int TradeCap => TradeShipyardLevelUpCap + TradeBoatCap;

    /// <summary>The number of trades that the player has begun today, without those that were called off.</summary>
    public int TradesToday => Int(TRADES_TODAY);

    /// <summary>The maximum number of sea trades that the player can do at the same time.</summary>
    public int MaxFleets => Int(MAX_FLEETS);

    /// <summary>The maximum number of sea trades that the player can begin in a day.</summary>
    public int MaxTradesADay => Int(MAX_TRADES_A_DAY);

    /// <summary>The number of sea trades that the player can still begin today.</summary>
    public int TradesLeft => Math.Max(0, MaxTradesADay - TradesToday);

    // ---------- platform privileges

    public BJType BjType => (BJType)Int(BJ_Type);
    public int BJLevel => Int(BJ_Level);

    /// <summary>1 if the player has paid the game hall for a whole year, otherwise 0.</summary>
    public int BJIsYear => Int(BJ_IsYear);

    /// <summary>1 if the player has taken the welcome gift for paying members of the game hall, otherwise 0.</summary>
    public int BJIsDrawNewGift => Int(BJ_IsDrawNewGift);

    /// <summary>1 if the player has taken the welcome gift for all users of the game hall, otherwise 0.</summary>
    public int BJIsDrawNewGiftForQQ => Int(BJ_IsDrawNewGiftForQQ);

    /// <summary>
    /// The server time at which the player last took the daily gift for paying members of the game hall.
    /// </summary>
    public long BJCurDrawTime => Int64(BJ_CurDrawTime);

    /// <summary>
    /// The server time at which the player last took the daily gift for luxury members of the game hall.
    /// </summary>
    public long BJLuxuryCurDrawTime => Int64(BJ_CurDrawTime1);

    /// <summary>
    /// The server time at which the player last took the daily gift for those who have paid the game hall for a year.
    /// </summary>
    public long BJAnnualCurDrawTime => Int64(BJ_CurDrawTime2);

    /// <summary>The server time at which the player last took the daily gift for all users of the game hall.</summary>
    public long BJCurDrawTimeForQQ => Int64(BJ_CurDrawTimeForQQ);

    // ---------- derived values

    public int TradeHouseMaxExchangeCount => SeaTrade.ExchangesADay;

    /// <summary>How many of the monthly and the quarterly card are valid.</summary>
    public int CardCount => (HasMonthCard ? 1 : 0) + (HasQuarterCard ? 1 : 0);

    public bool HasMonthCard => MonthCardEndDate >= API.UITools.GetCurrentEncodeDate2();
    public bool HasQuarterCard => QuarterCardEndDate >= API.UITools.GetCurrentEncodeDate2();

    /// <summary>The player's total exploit. Older servers send it as a 32-bit number.</summary>
    public long ExploitTotal
    {
        get
        {
            var total = Int64(EXPLOITTOTAL);
            return total != 0 ? total : Int(EXPLOITTOTAL);
        }
    }

    /// <summary>Returns how many doubled rewards are left today, or -1 if the player isn't in the game.</summary>
    int RemainingDoubles(string usedToday) =>
        mRoleObj == null ? -1 : SmallTreasures.DoubledPerDay - Int(usedToday, defaultValue: 1);
}
