namespace Common;

/// <summary>The terms on which a shop that takes points replaces its goods.</summary>
/// <param name="Cost">The silver for which the player gets new goods immediately.</param>
/// <param name="MaxFresh">How often the player can buy new goods each day.</param>
/// <param name="TimerFresh">The time at which new goods come for free, such as "02:20". Only for display.</param>
public readonly record struct NewGoodsTerms(int Cost, int MaxFresh, string TimerFresh)
{
    // The settings with the terms of each shop.
    public const string ExploitShop = "ExploitShopCfg";
    public const string ArenaShop = "ArenaShopCfg";

    /// <summary>Returns whether the player can buy new goods again today.</summary>
    /// <param name="timesBought">How often the player has bought new goods today.</param>
    public bool CanBuyAgain(int timesBought) => timesBought < MaxFresh;

    /// <param name="setting">The three values, such as "20,3,02:20".</param>
    public static NewGoodsTerms Read(string setting) =>
        setting.Split(',') is [var cost, var maxFresh, var timerFresh]
            ? new(Numbers.Read(cost), Numbers.Read(maxFresh), timerFresh)
            : default;
}
