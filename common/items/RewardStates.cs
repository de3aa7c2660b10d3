namespace Common;

/// <summary>Whether a reward can be collected. The values are those that the server's messages use.</summary>
public enum GetAwardState
{
    /// <summary>There is no reward. The server only sends this in place of a gift for the first purchase.</summary>
    ACT_AWARD_STATE_UNKOWN = 0,

    /// <summary>The reward can't be collected yet.</summary>
    ACT_AWARD_STATE_CANNOT = 1,

    /// <summary>The reward was collected.</summary>
    ACT_AWARD_STATE_GOT = 2,

    /// <summary>The reward can be collected.</summary>
    ACT_AWARD_STATE_CAN = 3,
}

/// <summary>Functions for the states of rewards.</summary>
public static class RewardStates
{
    /// <summary>Returns the state of a reward that a player can collect once.</summary>
    public static GetAwardState Of(bool isCollected, bool isEarned)
    {
        if (isCollected)
            return GetAwardState.ACT_AWARD_STATE_GOT;
        return isEarned ? GetAwardState.ACT_AWARD_STATE_CAN : GetAwardState.ACT_AWARD_STATE_CANNOT;
    }
}

/// <summary>Whether a reward for a challenge can be collected.</summary>
public enum GernaerRewardStatus
{
    /// <summary>Not in use: there is no reward.</summary>
    GENERAL_REWARD_STATUS_NONE = 0,

    /// <summary>The reward can't be collected yet.</summary>
    GENERAL_REWARD_STATUS_CANNOT = 1,

    /// <summary>The reward can be collected.</summary>
    GENERAL_REWARD_STATUS_CAN_GET = 2,

    /// <summary>The reward was collected.</summary>
    GENERAL_REWARD_STATUS_DONE = 3,
}

/// <summary>The state of a hero task.</summary>
public enum HeroWelfareState
{
    /// <summary>The task isn't done yet.</summary>
    HERO_WELFARE_STATE_NO_GET = 0,

    /// <summary>The player has collected the reward.</summary>
    HERO_WELFARE_STATE_GET = 1,

    /// <summary>The player can collect the reward.</summary>
    HERO_WELFARE_STATE_CAN_GET = 2,
}

/// <summary>The state of an achievement's current stage.</summary>
public enum AchievementState
{
    /// <summary>The player has collected the last reward.</summary>
    ACHIEVEMENT_STATE_AWD_RECIEVE = 0,

    /// <summary>The player hasn't reached the stage yet.</summary>
    ACHIEVEMENT_STATE_DOING = 1,

    /// <summary>The reward can be collected.</summary>
    ACHIEVEMENT_STATE_DONE = 2,

    /// <summary>Not in use: nothing is known about the achievement.</summary>
    ACHIEVEMENT_STATE_NONE = 3,
}

/// <summary>Whether the reward of an era was collected.</summary>
public enum TrendAwardState
{
    /// <summary>The era hasn't begun yet, so it has no reward for the player.</summary>
    None = -1,

    /// <summary>The reward waits for the player.</summary>
    ERA_REWARD_NOT_RECEIVE = 0,

    /// <summary>The reward was collected.</summary>
    ERA_REWARD_RECEIVE = 1,
}
