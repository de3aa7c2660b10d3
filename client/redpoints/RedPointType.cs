namespace Ordovan.GameLogic.RedPoint;

/// <summary>
/// The names by which layouts and code refer to older red points, each with its class. New red points don't need one:
/// layouts can use the name of their class.
/// </summary>
public enum RedPointType
{
    NONE = 0,

    /// <inheritdoc cref="TaskRedPoint"/>
    RED_TYPE_TASK = 1,

    /// <inheritdoc cref="MailRedPoint"/>
    RED_TYPE_MAIL = 2,

    /// <inheritdoc cref="PubRedPoint"/>
    RED_TYPE_PUB = 3,

    /// <inheritdoc cref="GuildRedPoint"/>
    RED_TYPE_GUILD = 4,

    /// <inheritdoc cref="BattleReportRedPoint"/>
    RED_TYPE_BATTLEREPORT = 5,

    /// <inheritdoc cref="ArmyRedPoint"/>
    RED_TYPE_ARMY = 6,

    /// <inheritdoc cref="HeroRedPoint"/>
    RED_TYPE_HERO = 7,

    /// <inheritdoc cref="EraRedPoint"/>
    RED_TYPE_ERA = 8,

    /// <inheritdoc cref="NewEraRedPoint"/>
    RED_TYPE_NEW_ERA = 9,

    /// <inheritdoc cref="TradeRedpoint"/>
    RED_TYPE_TRADE = 10,

    /// <inheritdoc cref="InfRedifRedPoint"/>
    RED_TYPE_INFREDIF = 11,

    /// <inheritdoc cref="CavRedifRedPoint"/>
    RED_TYPE_CAVREDIF = 12,

    /// <inheritdoc cref="ArcRedifRedPoint"/>
    ED_TYPE_ARCREDIF = 13,

    /// <inheritdoc cref="TaxtionRedPoint"/>
    RED_TYPE_TAXTION = 14,

    /// <inheritdoc cref="ForceResRedPoint"/>
    RED_TYPE_FORCERES = 15,

    /// <inheritdoc cref="ChallengFomationRedPoint"/>
    RED_TYPE_CGFOMATION = 16,

    /// <inheritdoc cref="ChallengeGeneralRedPoint"/>
    RED_TYPE_CGGENERAL = 17,

    /// <inheritdoc cref="ChallengeEliteRedPoint"/>
    RED_TYPE_ELITE = 18,

    /// <inheritdoc cref="UnLockAreaRedPoint"/>
    RED_TYPE_UNLOCK_AREA = 19,

    /// <inheritdoc cref="FriendRedPoint"/>
    RED_TYPE_FRIEND = 20,

    /// <inheritdoc cref="AchievementRedPoint"/>
    RED_TYPE_ACHIEVEMENT = 21,

    /// <inheritdoc cref="BattleArenaRedPoint"/>
    RED_TYPE_BATTLEARENA = 22,

    /// <inheritdoc cref="TrainGeneralRedPoint"/>
    RED_TYPE_TRAINGENERAL = 23,

    /// <inheritdoc cref="SenvenLoginRedPoint"/>
    RED_TYPE_SENVENLOGIN = 24,

    /// <inheritdoc cref="TroopsRedPoint"/>
    RED_TYPE_TROOPSREDPOINT = 25,

    /// <inheritdoc cref="ChallengeRedPoint"/>
    RED_TYPE_CHALLENGEREDPOINT = 26,

    /// <inheritdoc cref="OperationRedPoint"/>
    RED_TYPE_OPERATIONREDPOINT = 27,

    /// <inheritdoc cref="HongBaoRedPoint"/>
    RED_TYPE_HBGIFT = 28,

    /// <inheritdoc cref="VitalityTaskRedPoint"/>
    RED_TYPE_VITALITYTASK = 29,

    /// <inheritdoc cref="RuinsBattleRedPoint"/>
    RED_TYPE_RUINSBATTLE = 30,

    /// <inheritdoc cref="TreasureRedPoint"/>
    RED_TYPE_TREASURE = 31,

    /// <inheritdoc cref="LoginActivityRedPoint"/>
    RED_TYPE_LOGIN_ACTIVITY = 32,

    /// <inheritdoc cref="WelfareActivityRedPoint"/>
    RED_TYPE_WELFARE_ACTIVITY = 33,

    /// <inheritdoc cref="WelfareGrouthRedPoint"/>
    RED_TYPE_WELFARE_GROUTH = 34,

    /// <inheritdoc cref="WelfareInvestRedPoint"/>
    RED_TYPE_WELFARE_INVEST = 35,

    /// <inheritdoc cref="WelfareWeekRedPoint"/>
    RED_TYPE_WELFARE_WEEK = 36,

    /// <inheritdoc cref="WelfareMonthRedPoint"/>
    RED_TYPE_WELFARE_MONTH = 37,

    /// <inheritdoc cref="WelfareFirstPayRedPoint"/>
    RED_TYPE_WELFARE_FIRST_PAY = 38,

    /// <inheritdoc cref="WelfareFoundationRedPoint"/>
    RED_TYPE_WELFARE_FOUNDATION = 39,

    /// <inheritdoc cref="WelfareExchangeRedPoint"/>
    RED_TYPE_WELFARE_EXCHANGE = 40,

    /// <inheritdoc cref="OtherTaskRedPoint"/>
    RED_TYPE_OTHER_TASK = 41,

    /// <inheritdoc cref="HeroAssistRedPoint"/>
    HERO_ASSIST = 42,

    /// <inheritdoc cref="BDNoobRedPoint"/>
    BD_Noob = 43,

    /// <inheritdoc cref="BDDiaryGiftRedPoint"/>
    BD_DiaryGift = 44,

    /// <inheritdoc cref="BDUpgradeGiftRedPoint"/>
    BD_UpgradeGift = 45,

    /// <inheritdoc cref="QQDTNoobRedPoint"/>
    QQDT_Noob = 46,

    /// <inheritdoc cref="QQDTDiaryGiftRedPoint"/>
    QQDT_DiaryGift = 47,

    /// <inheritdoc cref="QQDTUpgradeGiftRedPoint"/>
    QQDT_UpgradeGift = 48,

    /// <inheritdoc cref="ChallengNewFomationRedPoint"/>
    RED_TYPE_NEW_FOMATION = 50,

    /// <inheritdoc cref="ChallengRankFomationRedPoint"/>
    RED_TYPE_RANK_FOMATION = 51,

    /// <inheritdoc cref="VivuzovedTradeRedPoint"/>
    RED_TYPE_RANK_SEABORNETRADE = 52,

    /// <inheritdoc cref="WorldSinguSeedRedPoint"/>
    RED_TYPE_WORLD_SIN_SEED = 53,

    /// <inheritdoc cref="CollectLandRedPoint"/>
    RED_TYPE_WORLD_LAND_COLLECT = 54,
}
