using Common;
using Server.World;

namespace Server.Features;

/// <summary>A player's current trades. There is at most one for each house and for each fleet.</summary>
public static class Trades
{
    /// <summary>The stages of a trade.</summary>
    public const int Sails = (int)TaskState.TH_TASK_STATE_SRC_TO_DST, NeedsMoney = (int)TaskState.TH_TASK_STATE_NO_MONEY,
        Bought = (int)TaskState.TH_TASK_STATE_BUY_DONE, ComesBack = (int)TaskState.TH_TASK_STATE_DST_TO_SRC,
        IsBack = (int)TaskState.TH_TASK_STATE_CAN_SUBMIT, Opens = (int)TaskState.TH_TASK_STATE_CAN_GET_REWARD,
        Opened = (int)TaskState.TH_TASK_STATE_GETTED_REWARD;

    public static Table Of(Player player) => player.Thing.Table("trade_house_task_rec");
    public static Row? At(Player player, int house) => Of(player).RowBy("source trade", house);
    public static Row? With(Player player, Thing army) => Of(player).RowBy("army uid", army.Uid);

    /// <summary>Returns how many more boxes the player can open for free.</summary>
    public static int FreeBoxes(Row trade) => Math.Max(0, trade.Int("free count") - trade.Int("used count"));
}
