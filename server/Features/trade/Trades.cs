using Common;
using Server.World;

namespace Server.Features;

/// <summary>A player's current trades. There is at most one for each house and for each fleet.</summary>
public static class Trades
{
    public static Table<Trade> Of(Player player) => player.Role.Trades;

    /// <summary>Returns the player's trade for a house, or null.</summary>
    public static Trade? At(Player player, int house) => Of(player).Find(trade => trade.SourceTrade == house);

    /// <summary>Returns the trade to which a fleet belongs, or null.</summary>
    public static Trade? With(Player player, Army army) => Of(player).Find(trade => trade.ArmyUid == army.Uid);

    /// <summary>Returns how many more of the player's fleets can trade at the same time.</summary>
    public static int FreeFleets(Player player) =>
        player.Role.TradeHouseTaskMaxDispatchCount - player.Role.Trades.Count;

    /// <summary>Returns how many more boxes the player can open for free after a trade.</summary>
    public static int FreeBoxes(Trade trade) => SeaTrade.FreeBoxesLeft(trade.FreeCount, trade.UsedCount);
}
