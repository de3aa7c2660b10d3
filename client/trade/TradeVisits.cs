using static Common.ARMY_DYNAMIC_STATUS;

namespace Ordovan.GameLogic.UI;

/// <summary>The result of the attempt to enter a trade house.</summary>
public enum OpenTradeType
{
    /// <summary>The trade house stays closed, usually because the player has no fleet there.</summary>
    NoneArmy,

    /// <summary>The player can use the trade house.</summary>
    Open,

    /// <summary>The player's fleet is still on its way back to the trade house.</summary>
    WaitArmy,
}

/// <summary>
/// The player's visits to the trade houses on the world map. A house is only open to players whose fleet is there.
/// </summary>
static class TradeVisits
{
    /// <summary>The id of the keeper's greeting in the table CDialog.</summary>
    const int Greeting = 460000;

    /// <summary>Enters a trade house, or tells the player why it is closed.</summary>
    /// <returns>False when the player must first send a fleet there.</returns>
    public static bool EnterOrExplain(DTradeHouseBaseDataInfo house)
    {
        var result = TryEnter(house);
        if (result == OpenTradeType.Open)
            return true;
        if (result == OpenTradeType.WaitArmy)
        {
            Tell("UI_CmpleteTask2"); // "Your army is still on its way back to this…"
            return true;
        }
        // If one of the player's fleets already trades for this house, it accepts no second one.
        var hasTrader = TradePlaces.HasFleetFor(house);
        // "The fleet that trades for this house is still away. Come back when it has returned."
        Tell(hasTrader ? "UI_CmpleteTask3" : "UI_CmpleteTask");
        return hasTrader;

        static void Tell(string textKey) => API.CommonUI.ShowSystemText(API.Text.GetStringPlus(textKey));
    }

    /// <summary>Starts the conversation with the keeper if one of the player's fleets is at the house.</summary>
    public static OpenTradeType TryEnter(DTradeHouseBaseDataInfo house)
    {
        if (TradePlaces.FindFleetAt(house.PosX, house.PosZ) is null)
        {
            var isReturning =
                API.DataService.Running<ArmyInfoService>()
                    ?.ArmyList.Values.Any(army =>
                        army.GetMoveStatus() == ARMY_DYNAMIC_STATUS_TRADE_TALK_TASK_DST_TO_SRC
                        && army.TradeHouseTalkSrcTradeID == house.TradeID
                    ) == true;
            return isReturning ? OpenTradeType.WaitArmy : OpenTradeType.NoneArmy;
        }
        if (Tables.Get<DCDialogSer>() is not null)
            API.UIService.Open<CDialogPanelService>(
                new CDialogDataFromOuter(Greeting, "UI_Trade25") // "Trade house"
                {
                    mPos = new(house.PosX, house.PosZ),
                    mMainPanelTitleName = TradePlaces.HouseName(house),
                }
            );
        return OpenTradeType.Open;
    }
}
