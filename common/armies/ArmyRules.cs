namespace Common;

/// <summary>The size of armies, how many a city has room for, and when they can be withdrawn.</summary>
public static class ArmyRules
{
    /// <summary>The position of the hero who leads an army. Positions are counted from 1.</summary>
    public const int Leader = 1;

    /// <summary>The largest number of heroes in an army, which is also the last position.</summary>
    public const int MaxHeroes = 5;

    /// <summary>
    /// The number of army slots in a city. An army keeps its slot while it lives in a fort. How many slots players can
    /// use depends on their level, title and buildings.
    /// </summary>
    public const int SlotsOfCity = 5;

    /// <summary>
    /// The game's setting for how many percent of their soldiers armies lose when the player withdraws them, so that
    /// they are home immediately.
    /// </summary>
    public const string WithdrawalLossSetting = "MarchArmyRetreat";

    /// <summary>The text key of the message that an army is busy.</summary>
    public const string Busy = "UIArmyInBusy";

    /// <summary>The text key of the message that the player can't have any more armies.</summary>
    public const string TooManyArmies = "CreateArmyMaxCount";

    /// <summary>The text key of the message that heroes can't join an army that lives in a fort.</summary>
    public const string LivesInFort = "army_msg_error_13"; // "Heroes can only join an army that is at home in a city."

    /// <summary>Returns why the player can't withdraw or disband an army that is out, as a text key, or null.</summary>
    /// <param name="isAtSea">Whether the army is a trading fleet outside of a harbour.</param>
    public static string? WithdrawalObstacle(ARMY_DYNAMIC_STATUS status, bool isAtSea) =>
        status switch
        {
            ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_FIGHT or ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_YANWU => Busy,
            // "This army is on the march."
            _ when isAtSea || status == ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_MARCH => "UIFormationMsg16",
            _ => null,
        };

    /// <summary>Returns the speed of an army on the map.</summary>
    /// <param name="slowestSoldiers">The speed of the army's slowest soldiers.</param>
    /// <param name="bonus">The player's bonus for all armies: 0.1 for 10%.</param>
    public static float Speed(float slowestSoldiers, float bonus) => slowestSoldiers * (1 + bonus);
}
