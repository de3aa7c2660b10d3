namespace Common;

/// <summary>
/// Red packets are gifts for a whole alliance, from which each member can take a portion. They come with great packs
/// that members buy for real money.
/// </summary>
public static class RedPackets
{
    /// <summary>The largest number of red packets that the window lists.</summary>
    public const int MaxListed = 50;

    /// <summary>Returns whether a red packet still has a portion for a player.</summary>
    /// <param name="hasTaken">Whether the player has taken a portion of it.</param>
    public static RedPacketState StateOf(int portionsTaken, int portions, bool hasTaken) =>
        portionsTaken >= portions ? RedPacketState.None
        : hasTaken ? RedPacketState.HasGet
        : RedPacketState.NoGet;

    /// <summary>
    /// Returns the number of portions in the red packet that comes with a purchased pack, or 0 if there is none. This
    /// depends on the price in shop_item_full.xml. Clients to which the platform's store has sent another text, such as
    /// "$198", don't mention the red packet.
    /// </summary>
    public static int Portions(string? shownPrice) =>
        shownPrice switch
        {
            "198" => 10,
            "328" => 20,
            "648" => 40,
            _ => 0,
        };
}

/// <summary>Whether a red packet still has a portion for the player.</summary>
public enum RedPacketState
{
    /// <summary>The player can still take a portion.</summary>
    NoGet,

    /// <summary>The player has taken a portion, and there are some left for others.</summary>
    HasGet,

    /// <summary>All portions are taken.</summary>
    None,
}
