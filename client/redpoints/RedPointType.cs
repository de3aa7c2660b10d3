namespace Ordovan.GameLogic.RedPoint;

/// <summary>
/// The red points that other code refers to by a number. New red points don't need a number: the name of their class is
/// enough.
/// </summary>
public enum RedPointType
{
    NONE = 0,

    /// <summary>The reward of a main, branch or guest task can be collected.</summary>
    RED_TYPE_TASK = 1,

    /// <summary>The player has unread mail, mail with gifts to collect, or an unread private message.</summary>
    RED_TYPE_MAIL = 2,

    /// <summary>The player can send a free letter from the pub to invite guests.</summary>
    RED_TYPE_PUB = 3,

    /// <summary>A request or an offer to the alliance waits for the player's decision.</summary>
    RED_TYPE_GUILD = 4,

    /// <summary>The player has unread battle reports.</summary>
    RED_TYPE_BATTLEREPORT = 5,

    /// <summary>The player can create another army.</summary>
    RED_TYPE_ARMY = 6,

    /// <summary>A hero can be improved.</summary>
    RED_TYPE_HERO = 7,

    /// <summary>The gift of an era can be collected.</summary>
    RED_TYPE_ERA = 8,

    /// <summary>A new era has begun, and the player hasn't looked at it.</summary>
    RED_TYPE_NEW_ERA = 9,

    /// <summary>A city's market has new goods that the player can afford.</summary>
    RED_TYPE_TRADE = 10,

    /// <summary>The infantry camp is idle and could train reserves.</summary>
    RED_TYPE_INFREDIF = 11,

    /// <summary>The cavalry camp is idle and could train reserves.</summary>
    RED_TYPE_CAVREDIF = 12,

    /// <summary>The archers' camp is idle and could train reserves.</summary>
    ED_TYPE_ARCREDIF = 13,

    /// <summary>
    /// The player can collect a free tax or, after the last one of the day, afford a tax decree that they haven't
    /// looked at.
    /// </summary>
    RED_TYPE_TAXTION = 14,

    /// <summary>
    /// The player can levy resources for free or, after the last free levy of the day, afford the next one and hasn't
    /// seen its price.
    /// </summary>
    RED_TYPE_FORCERES = 15,

    /// <summary>The player can start a formation challenge.</summary>
    RED_TYPE_CGFOMATION = 16,

    /// <summary>One of the player's heroes is strong enough for the next stage of the hero challenge.</summary>
    RED_TYPE_CGGENERAL = 17,

    /// <summary>The player can start an elite challenge.</summary>
    RED_TYPE_ELITE = 18,

    /// <summary>A part of the city can be unlocked.</summary>
    RED_TYPE_UNLOCK_AREA = 19,

    /// <summary>The player has friend requests.</summary>
    RED_TYPE_FRIEND = 20,

    /// <summary>The reward of an achievement can be collected.</summary>
    RED_TYPE_ACHIEVEMENT = 21,

    /// <summary>The player can sign up for the arena or fight there, and hasn't opened it since.</summary>
    RED_TYPE_BATTLEARENA = 22,

    /// <summary>A hero can be trained without silver.</summary>
    RED_TYPE_TRAINGENERAL = 23,

    /// <summary>A reward of the first seven days can be collected.</summary>
    RED_TYPE_SENVENLOGIN = 24,

    /// <summary>The player's armies have had enough soldiers for another reward.</summary>
    RED_TYPE_TROOPSREDPOINT = 25,

    /// <summary>A reward of the hero challenge can be collected.</summary>
    RED_TYPE_CHALLENGEREDPOINT = 26,

    /// <summary>A page or an activity in the activities window needs the player's attention.</summary>
    RED_TYPE_OPERATIONREDPOINT = 27,

    /// <summary>The player can collect gifts from members of their alliance.</summary>
    RED_TYPE_HBGIFT = 28,

    /// <summary>The player has enough vitality for one of today's boxes.</summary>
    RED_TYPE_VITALITYTASK = 29,

    /// <summary>A task of the ruins is done, or the player hasn't seen the news about them.</summary>
    RED_TYPE_RUINSBATTLE = 30,

    /// <summary>The player can replace the treasures near their city for free.</summary>
    RED_TYPE_TREASURE = 31,

    /// <summary>A daily login gift can be collected.</summary>
    RED_TYPE_LOGIN_ACTIVITY = 32,

    /// <summary>A hero task is done, or the player has hero packs to open.</summary>
    RED_TYPE_WELFARE_ACTIVITY = 33,

    /// <summary>The red point of the page with the growth packs.</summary>
    RED_TYPE_WELFARE_GROUTH = 34,

    /// <summary>The red point of the page with the savings plans.</summary>
    RED_TYPE_WELFARE_INVEST = 35,

    /// <summary>The red point of the page with the weekly packs.</summary>
    RED_TYPE_WELFARE_WEEK = 36,

    /// <summary>The red point of the page with the monthly packs.</summary>
    RED_TYPE_WELFARE_MONTH = 37,

    /// <summary>The red point of the page with the bonus for the first purchase.</summary>
    RED_TYPE_WELFARE_FIRST_PAY = 38,

    /// <summary>The red point of the page of the growth fund.</summary>
    RED_TYPE_WELFARE_FOUNDATION = 39,

    /// <summary>The player can afford an exchange, and hasn't looked at them today.</summary>
    RED_TYPE_WELFARE_EXCHANGE = 40,

    /// <summary>The reward of a growth or conquest task can be collected.</summary>
    RED_TYPE_OTHER_TASK = 41,

    /// <summary>An officer has brought a reward, or a free post can be filled.</summary>
    HERO_ASSIST = 42,

    /// <summary>The welcome gift for paying members of the game hall can be collected.</summary>
    BD_Noob = 43,

    /// <summary>The daily gift for paying members of the game hall can be collected.</summary>
    BD_DiaryGift = 44,

    /// <summary>A level gift for paying members of the game hall can be collected.</summary>
    BD_UpgradeGift = 45,

    /// <summary>The game hall's welcome gift can be collected.</summary>
    QQDT_Noob = 46,

    /// <summary>The game hall's daily gift can be collected.</summary>
    QQDT_DiaryGift = 47,

    /// <summary>A level gift of the game hall can be collected.</summary>
    QQDT_UpgradeGift = 48,

    /// <summary>The player can start a formation challenge of the new kind.</summary>
    RED_TYPE_NEW_FOMATION = 50,

    /// <summary>The player can start a formation challenge with a ranking.</summary>
    RED_TYPE_RANK_FOMATION = 51,

    /// <summary>The shipyard can send out a fleet, or a fleet waits for the player.</summary>
    RED_TYPE_RANK_SEABORNETRADE = 52,

    /// <summary>The player can still search for a singularity today.</summary>
    RED_TYPE_WORLD_SIN_SEED = 53,

    /// <summary>
    /// The player hasn't gathered anything or doubled a reward in the wild today, and hasn't looked at the page about
    /// it.
    /// </summary>
    RED_TYPE_WORLD_LAND_COLLECT = 54,
}
