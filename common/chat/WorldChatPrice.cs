namespace Common;

/// <summary>The price of messages to the whole realm.</summary>
/// <param name="Free">The number of free messages that each player has every day.</param>
/// <param name="Amount">The price of each further message.</param>
public readonly record struct WorldChatPrice(int Free, CapitalType Money, int Amount)
{
    /// <summary>The setting with the three values, such as "100,1,100".</summary>
    public const string Setting = "WorldChatCost";

    /// <summary>Returns whether the next message costs nothing.</summary>
    /// <param name="sentToday">How many messages to the realm the player has already sent today.</param>
    public bool IsFree(int sentToday) => sentToday < Free;

    public static WorldChatPrice Read(string setting) =>
        setting.Split(',') is [var free, var money, var amount]
            ? new(Numbers.Read(free), (CapitalType)Numbers.Read(money), Numbers.Read(amount))
            : default;
}
