namespace Ordovan.GameLogic.Manager;

// Counters, rewards, cards, technology and trade.
public sealed partial class RolePropertyManager
{
    // ---------- daily counters, flags and rewards

    public int WorldChatCount => Int(WORLDCHATCOUNT);
    public int AreaChatCount => Int(AREACHATCOUNT);
    public int DailyAreaCount => Int(DAILYAREACOUNT);
    public int DailyWorldCount => Int(DAILYWORLDCOUNT);
    public int SingularityCount => Int(SINGULARITY_COUNT);
    public int FountainCount => Int(FOUNTAIN_COUNT);
    public int UnreadReportAmount => Int(UNREAD_REPORT_NUM);
    public int TWW_Count => Int(TWW_COUNT);
    public int TTP_Count => Int(TTP_COUNT);
    public int PubRefreshCnt => Int(PUBREFRESHCNT);
    public long LastSpecialRecruitTime => Int64(LASTSPECIALRECRUITTIME);
    public bool AlertFlag => Int(ALERTFLAG) == 1;
    public int ChallengeFlag => Int(CHALLENGEFLAG);
    public int GernalChallengLevel => Int(GERNALCHALLENGLEVEL);
    public bool GeneralRewardStatus => Int(GENERALREWARDSTATUS) == 1;
    public int GeneralFinalRound => Int(GENERALFINALROUND);
    public int ExploitRefCount => Int(EXPLOITREFCOUNT);
    public int RankChallengeVecNum => Int(RANKCHALLENGEVECNUM);
    public int MonthlyLoginCount => Int(MONTHLYLOGINCOUNT);
    public int ActivityVaule => Int(ACTIVITYVAULE);
    public int ActivityAward => Int(ACTIVITYAWARD);
    public int HeroLvTrainCount => Int(HERO_TRAIN_COUNT);
    public int DoubleSilverLeftCount => RemainingDoubles(DOUBLESILVERLEFTCOUNT);
    public int DoubleExpLeftCount => RemainingDoubles(DOUBLEEXPLEFTCOUNT);
    public int CS_CurBuyCount => Int(CS_CURBUYCOUNT, 1, withoutPlayer: -1);
    public int TreUniteScore => Int(TRE_UNITESCORE);
    public int TreasureRewardCount => Int(TREASUREREWARDCOUNT);
    public int GTRewardCount => Int(GTREWARDCOUNT);
    public int GTFRewardCount => Int(GTFREWARDCOUNT);
    public int PTRewardCount => Int(PTREWARDCOUNT);
    public int TribeRewardCount => Int(TRIBEREWARDCOUNT);
    public int MedalMax => Int(MEDALMAX);
    public int MedalCur => Int(MEDALCUR);
    public int MedalGiftCount => Int(MEDALGIFTCOUNT);
    public long BattleField_LastBalanceTime => Int64(BATTLEFIELD_LASTBALANCETIME);
    public int BattleField_TotalHeroExp => Int(BATTLEFIELD_TOTALHEROEXP);
    public int BattleField_TotalOnlineTime => Int(BATTLEFIELD_TOTALONLINETIME);
    public int BattleField_Gear => Int(BATTLEFIELD_GEAR);
    public long BlackCurTain => Int64(BLACKCURTAIN);
    public int BlackType => Int(BLACKTYPE);

    // ---------- arena

    public int ArenaGrade => mRoleObj == null ? 0 : Math.Max(1, Int(ArenaRegion, 1));
    public int ArenaTodayState => Int(ArenaTodayStatus);
    public int ArenaTomorrowState => Int(ArenaTomorrowStatus);
    public int ArenaTodayVictoryCount => Int(ARENATODAYVICTORY);
    public int ArenaTodayDrawCount => Int(ARENATODAYDRAW);
    public int ArenaTodayChallengeCount => Int(ARENATODAYCHALLENGECOUNT);
    public int ArenaTodayFailureCount => ArenaTodayChallengeCount - ArenaTodayDrawCount - ArenaTodayVictoryCount;
    public int ArenaRefCount => Int(ARENAREFCOUNT);
    public int ArenaScorePoint => Int(ARENASCOREPOINT);

    // ---------- payments and cards

    public bool AllPay => Int(AllKindPay) == 1;
    public bool AllGrouthPay => Int(ALLGROUTHPAY) == 1;
    public bool IsFirstPayGift => Int(FIRSTPAYGIFT) > 0;
    public bool IsGrowingCardState => Int(GROWINGCARDSTATE) > 0;
    public bool IsInvestCardState => Int(INVEST_CARD_STATE) > 0;
    public int InvestCardState => Int(INVEST_CARD_STATE);
    public int IsRechargeFlag => Int(RechargeFlag);
    public double MonthCardEndDate => Double(MONTHCARDENDDATE);
    public double QuarterCardEndDate => Double(QUARTERCARDENDDATE);

    // ---------- technology

    public int ScieTechID => Int(SCIETECHID);
    public long STFinishTime => Int64(STFINISHTIME);
    public int STMilitarySpeedAdd => Int(STMILITARYSPEEDADD);
    public int STProduceSpeedAdd => Int(STPRODUCESPEEDADD);
    public int STInteriorSpeedAdd => Int(STINTERIORSPEEDADD);
    public int STAllSpeedAdd => Int(STALLSPEEDADD);
    public int STExtandRandCount => Int(STEXTANDRANDCOUNT);
    public int STRefreshCount => Int(STREFRESHCOUNT);

    // ---------- trade

    public int TradeHouseExchangeCount => Int(TRADEHOUSEEXCHANGECOUNT);
    public int TradeHouseRemainingExchangeCount => TradeHouseMaxExchangeCount - TradeHouseExchangeCount;
    public int TradeShipyardLevelUpCap => Int(TRADESHIPYARDLEVELUPCAP);
    public int TradeBoatCap => Int(TRADEBOATCAP);
    public int TradeCap => TradeShipyardLevelUpCap + TradeBoatCap;
    public int TradeHouseTaskCompleteCount => Int(TRADEHOUSETASKCOMPLETECOUNT);
    public int TradeHouseTaskMaxDispatchCount => Int(TRADEHOUSETASKMAXDISPATCHCOUNT);
    public int TradeHouseTaskMaxCompleteCount => Int(TRADEHOUSETASKMAXCOMPLETECOUNT);

    // ---------- platform privileges

    public int BJIsQQUser => Int(BJ_IsQQUser);
    public BJType BjType => (BJType)Int(BJ_Type);
    public int BJLevel => Int(BJ_Level);
    public int BJIsYear => Int(BJ_IsYear);
    public int BJIsDrawNewGift => Int(BJ_IsDrawNewGift);
    public int BJIsDrawNewGiftForQQ => Int(BJ_IsDrawNewGiftForQQ);
    public long BJCurDrawTime => Int64(BJ_CurDrawTime);
    public long BJLuxuryCurDrawTime => Int64(BJ_CurDrawTime1);
    public long BJAnnualCurDrawTime => Int64(BJ_CurDrawTime2);
    public long BJCurDrawTimeForQQ => Int64(BJ_CurDrawTimeForQQ);

    // ---------- derived values

    public int TradeHouseMaxExchangeCount => SeaTrade.ExchangesADay;

    /// <summary>The maximum number of trade tasks. Each active card adds one.</summary>
    public int TradeHouseTaskMaxCount => SeaTrade.TradesADay + (HasMonthCard ? 1 : 0) + (HasQuarterCard ? 1 : 0);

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
    int RemainingDoubles(string usedToday) => mRoleObj == null ? -1 : DoubleTime.FirstOfDay - Int(usedToday, 1);
}
