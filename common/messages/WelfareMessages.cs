namespace Common;

/// <summary>
/// Orders about gifts for logging in, rewards that purchases pay out in steps, and packs that are sold a limited number
/// of times.
/// </summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_LOGIN_REWARD)]
public enum CS_LOGIN_REWARD
{
    /// <summary>Asks for the daily gifts.</summary>
    CS_LOGIN_REWARD_LIST = 0,

    /// <summary>Collects a daily gift. Values: gift id.</summary>
    CS_LOGIN_REWARD_GET = 1,

    /// <summary>Asks for the welcome gifts, which players get on the first seven days on which they log in.</summary>
    CS_LOGIN_WEEK_REWARD_LIST = 2,

    /// <summary>Collects a welcome gift. Values: day.</summary>
    CS_LOGIN_WEEK_REWARD_GET = 3,

    /// <summary>Asks for the payouts of the growth fund, the savings plans and the first purchase.</summary>
    CS_LOGIN_PAY_REWARD_LIST = 4,

    /// <summary>Collects a payout of a purchase. Values: payout id.</summary>
    CS_LOGIN_PAY_REWARD_GET = 5,

    /// <summary>Collects the gift for players who follow the game on its community page.</summary>
    CS_LOGIN_FB_REWARD_GET = 6,

    /// <summary>The player has opened the community page, so the gift for followers is ready.</summary>
    CS_LOGIN_FB_REWARD_ACTIVE = 7,

    /// <summary>Asks for the packs that players can buy again each week.</summary>
    CS_ONE_WEEK_REWARD_LIST = 8,

    /// <summary>Not in use: collects a weekly pack.</summary>
    CS_ONE_WEEK_REWARD_GET = 9,

    /// <summary>Asks for the packs that players can buy again each month.</summary>
    CS_ONE_MONTY_REWARD_LIST = 10,

    /// <summary>Not in use: collects a monthly pack.</summary>
    CS_ONE_MONTY_REWARD_GET = 11,

    /// <summary>Asks for the growth packs, which are unlocked by the levels of the player's heroes.</summary>
    CS_LEVELUP_REWARD_LIST = 12,

    /// <summary>Not in use: collects a growth pack.</summary>
    CS_LEVELUP_REWARD_GET = 13,
}

/// <summary>
/// Answers about gifts for logging in, rewards that purchases pay out in steps, and packs that are sold a limited
/// number of times.
/// </summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_LOGIN_REWARD)]
public enum SC_LOGIN_REWARD
{
    /// <summary>Lists the daily gifts. Values: <see cref="DailyGifts"/>.</summary>
    SC_LOGIN_REWARD_LIST = 0,

    /// <summary>Answers the order to collect a daily gift. Values: <see cref="CollectedReward"/>.</summary>
    SC_LOGIN_REWARD_GET = 1,

    /// <summary>Lists the welcome gifts. Values: <see cref="WelcomeGifts"/>.</summary>
    SC_LOGIN_WEEK_REWARD_LIST = 2,

    /// <summary>Answers the order to collect a welcome gift. Values: <see cref="CollectedReward"/>.</summary>
    SC_LOGIN_WEEK_REWARD_GET = 3,

    /// <summary>
    /// Lists the payouts of the growth fund, savings plans and the first purchase. Values: <see cref="PayoutList"/>.
    /// </summary>
    SC_LOGIN_PAY_REWARD_LIST = 4,

    /// <summary>Answers the order to collect a payout. Values: <see cref="CollectedPayout"/>.</summary>
    SC_LOGIN_PAY_REWARD_GET = 5,

    /// <summary>
    /// A purchase was paid. Values: its <see cref="PayoutKind"/>, or <see cref="PayoutKind.FirstPurchase"/> for
    /// products that don't pay out in steps.
    /// </summary>
    SC_LOGIN_PAY_REWARD_NOTIFY = 6,

    /// <summary>Answers the order to collect the gift for followers. Values: <see cref="FollowerGift"/>.</summary>
    SC_LOGIN_FB_REWARD_GET = 7,

    /// <summary>Lists the weekly packs. Values: <see cref="PackOffers"/>.</summary>
    SC_ONE_WEEK_REWARD_LIST = 8,

    /// <summary>Not in use: a weekly pack was collected.</summary>
    SC_ONE_WEEK_REWARD_GET = 9,

    /// <summary>Lists the monthly packs. Values: <see cref="PackOffers"/>.</summary>
    SC_ONE_MONTY_REWARD_LIST = 10,

    /// <summary>Not in use: a monthly pack was collected.</summary>
    SC_ONE_MONTY_REWARD_GET = 11,

    /// <summary>Lists the growth packs. Values: <see cref="PackOffers"/>.</summary>
    SC_LEVELUP_REWARD_LIST = 12,

    /// <summary>Not in use: a growth pack was collected.</summary>
    SC_LEVELUP_REWARD_GET = 13,
}

/// <summary>Orders about the hero tasks, which reward players for gaining heroes and making them stronger.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_HERO_WELFARE)]
public enum HeroWelfareOrders
{
    /// <summary>
    /// The player has opened the page. The server has nothing to do, because the page reads a table that the client
    /// already has.
    /// </summary>
    CS_CHALLENGE_MSG_HEROW_OPEN_FORM = 0,

    /// <summary>Collects the reward of a finished task. Values: task id.</summary>
    CS_CHALLENGE_MSG_HEROW_GET_REWARD = 1,
}

/// <summary>Answers about the hero tasks.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_HERO_WELFARE)]
public enum HeroWelfareAnswers
{
    /// <summary>The reward of a task was given. Values: task id.</summary>
    SC_SUB_MSG_HEROW_GET_REWARD_SUCCE = 0,
}

/// <summary>Orders about the purchase that immediately raises one hero to a high level.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_SPEED_UPGRADE)]
public enum FastUpgradeOrders
{
    /// <summary>Asks which hero the purchase would raise.</summary>
    SPEED_UPGRADE_CS_QUERY_BUY = 1,
}

/// <summary>Answers about the purchase that raises one hero to a high level.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_SPEED_UPGRADE)]
public enum FastUpgradeAnswers
{
    /// <summary>Says which hero would be raised. Values: <see cref="HeroToRaise"/>.</summary>
    SPEED_UPGRADE_SC_QUERY_BUY = 1,

    /// <summary>The purchase was paid and the hero has been raised. Values: 1.</summary>
    SPEED_UPGRADE_SC_UPDATE_HERO = 2,
}
