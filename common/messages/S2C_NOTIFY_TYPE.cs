namespace Common;

/// <summary>
/// Answers that say whether something waits for the player, if the client can't know it itself. Their values are a <see
/// cref="RedPointState"/>, except for <see cref="NEW_NOTIFY_GUILD"/>.
/// </summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_NEW_NOTIFY)]
public enum S2C_NOTIFY_TYPE
{
    /// <summary>
    /// Requests to join, or offers of relations, wait for an officer of the alliance. Values: <see
    /// cref="OfficerRedPointState"/>.
    /// </summary>
    NEW_NOTIFY_GUILD = 0,

    /// <summary>The player can raise a further army.</summary>
    NEW_NOTIFY_ARMY = 1,

    /// <summary>Not in use: the talents have changed.</summary>
    NEW_NOTIFY_TALENT_CHANGE = 2,

    /// <summary>A new era has begun.</summary>
    NEW_NOTIFY_NEW_ERA = 3,

    /// <summary>Rewards of eras wait for the player.</summary>
    NEW_NOTIFY_ERA_REWARD_NOT_GET = 4,

    /// <summary>Rewards for strong armies wait for the player.</summary>
    NEW_NOTIFY_CAPACITY_REWARD_NOT_GET = 5,

    /// <summary>Welcome gifts wait for the player.</summary>
    NEW_NOTIFY_WEEK_REWARD_NOT_GET = 6,

    /// <summary>Prizes of activities wait for the player.</summary>
    NEW_NOTIFY_DYNAMIC_REWARD_NOT_GET = 7,

    /// <summary>Portions of gifts to the alliance wait for the player.</summary>
    NEW_NOTIFY_GUILD_LUCKY_GIFT_NOT_GET = 8,

    /// <summary>There are growth packs that the player hasn't looked at.</summary>
    NEW_NOTIFY_WELFARE_GROUTH = 9,

    /// <summary>Payouts of the savings plans wait for the player.</summary>
    NEW_NOTIFY_WELFARE_INVEST = 10,

    /// <summary>There are weekly packs that the player hasn't looked at.</summary>
    NEW_NOTIFY_WELFARE_WEEK = 11,

    /// <summary>There are monthly packs that the player hasn't looked at.</summary>
    NEW_NOTIFY_WELFARE_MONTH = 12,

    /// <summary>The gift for the first purchase waits for the player.</summary>
    NEW_NOTIFY_WELFARE_FIRST_PAY = 13,

    /// <summary>Payouts of the growth fund wait for the player.</summary>
    NEW_NOTIFY_WELFARE_FOUNDATION = 14,
}

/// <summary>The things that can wait for officers of an alliance: requests to join, or offers of relations.</summary>
public enum S2C_ALI_NOITIFY_TYPE
{
    /// <summary>A player asks to join the alliance.</summary>
    NEW_NOTIFY_GUILD_ADD_MEMBER = 1,

    /// <summary>Another alliance offers a relation.</summary>
    NEW_NOTIFY_GUILD_RELATION = 2,
}
