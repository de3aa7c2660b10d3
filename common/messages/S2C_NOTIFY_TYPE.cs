namespace Common;

/// <summary>
/// Answers that tell a client that something waits for the player, where it can't know itself. Values unless a member
/// says otherwise: 1 if something waits, how much.
/// </summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_NEW_NOTIFY)]
public enum S2C_NOTIFY_TYPE
{
    /// <summary>
    /// Something waits for an officer of the alliance. Values: <see cref="S2C_ALI_NOITIFY_TYPE"/>, 1 if something
    /// waits, how much.
    /// </summary>
    NEW_NOTIFY_GUILD = 0,

    /// <summary>The player can raise a further army.</summary>
    NEW_NOTIFY_ARMY = 1,

    /// <summary>Not in use.</summary>
    NEW_NOTIFY_TALENT_CHANGE = 2,

    /// <summary>A new era has begun. Values: 1.</summary>
    NEW_NOTIFY_NEW_ERA = 3,

    /// <summary>Rewards of eras.</summary>
    NEW_NOTIFY_ERA_REWARD_NOT_GET = 4,

    /// <summary>Rewards for strong armies. Values: 1 if any waits.</summary>
    NEW_NOTIFY_CAPACITY_REWARD_NOT_GET = 5,

    /// <summary>Rewards of the first seven days.</summary>
    NEW_NOTIFY_WEEK_REWARD_NOT_GET = 6,

    /// <summary>Prizes of activities. Values: 1 if any waits.</summary>
    NEW_NOTIFY_DYNAMIC_REWARD_NOT_GET = 7,

    /// <summary>Shares of gifts to the alliance.</summary>
    NEW_NOTIFY_GUILD_LUCKY_GIFT_NOT_GET = 8,

    /// <summary>Growth packs that the player hasn't looked at.</summary>
    NEW_NOTIFY_WELFARE_GROUTH = 9,

    /// <summary>Payouts of the two investment plans.</summary>
    NEW_NOTIFY_WELFARE_INVEST = 10,

    /// <summary>Weekly packs that the player hasn't looked at.</summary>
    NEW_NOTIFY_WELFARE_WEEK = 11,

    /// <summary>Monthly packs that the player hasn't looked at.</summary>
    NEW_NOTIFY_WELFARE_MONTH = 12,

    /// <summary>The gift for the first purchase.</summary>
    NEW_NOTIFY_WELFARE_FIRST_PAY = 13,

    /// <summary>Payouts of the growth fund.</summary>
    NEW_NOTIFY_WELFARE_FOUNDATION = 14,
}

/// <summary>What may wait for officers of an alliance: requests to join, or offers of relations.</summary>
public enum S2C_ALI_NOITIFY_TYPE
{
    NEW_NOTIFY_GUILD_ADD_MEMBER = 1,
    NEW_NOTIFY_GUILD_RELATION = 2,
}
