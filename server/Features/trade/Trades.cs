using Common;
using Server.World;

namespace Server.Features;

/// <summary>A player's current trades. There is at most one for each house and for each fleet.</summary>
public static class Trades
{
    public static Table Of(Player player) => player.Thing.Table(RecordNameDefine.PLAYER_TRADE_HOUSE_DATA_REC);

    /// <summary>Returns the player's trade for a house, or null.</summary>
    public static Row? At(Player player, int house) => Of(player).RowBy("source trade", house);

    public static Row? With(Player player, Thing army) => Of(player).RowBy("army uid", army.Uid);

    /// <summary>Returns how many more boxes the player can open for free after a trade.</summary>
    public static int FreeBoxes(Row trade) => Math.Max(0, trade.Int("free count") - trade.Int("used count"));
}
