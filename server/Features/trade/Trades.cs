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

    // ---------- boxes, which the player can open after a trade

    /// <summary>Returns how many more boxes the player can open for free.</summary>
    public static int FreeBoxes(Trade trade) => SeaTrade.FreeBoxesLeft(trade.FreeCount, trade.UsedCount);

    public static bool IsOpen(Trade trade, int box) => trade.IndexList.Split(':').Contains($"{box}");

    /// <summary>Records that the player has opened a box, and what was in it.</summary>
    public static void AddOpenBox(Trade trade, int box, Drop prize)
    {
        trade.ItemGroupsText = Append(trade.ItemGroupsText, $"{prize.Id},{prize.Count}");
        trade.IndexList = Append(trade.IndexList, $"{box}");
        trade.UsedCount += 1;

        static string Append(string entries, string entry) => entries.Length > 0 ? $"{entries}:{entry}" : entry;
    }
}
