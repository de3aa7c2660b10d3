using static Common.ARMY_DYNAMIC_STATUS;

namespace Ordovan.GameLogic.UI;

/// <summary>The result of visiting a trade house.</summary>
public enum OpenTradeType
{
    /// <summary>The trade house stays closed, usually because the player has no army there.</summary>
    NoneArmy,

    /// <summary>The player can use the trade house.</summary>
    Open,

    /// <summary>The player's army is still on its way back to the trade house.</summary>
    WaitArmy,
}

// Functions that open the trade houses on the world map. A house is only open to players whose army is there.
public sealed partial class CommonUIHelper
{
    const int TradeHouseDialog = 460000;

    public bool VisitTrade(int tradeID) => TradePlaces.Find(tradeID) is { } house && VisitTrade(house.PosX, house.PosZ);

    /// <summary>Opens the trade house, or tells the player why it is closed.</summary>
    /// <returns>False when the player must first send an army there.</returns>
    public bool VisitTrade(int posx, int posy)
    {
        var result = OpenTrade(posx, posy);
        if (result == OpenTradeType.Open)
            return true;
        if (result == OpenTradeType.WaitArmy)
        {
            ShowSystemText(API.Text.GetStringPlus("UI_CmpleteTask2")); // "Your army is still on its way back to this…"
            return true;
        }
        // If one of the player's armies already trades from this house, it accepts no second one.
        var hasTrader = TradePlaces.FindAt(new(posx, posy)) is { } house && TradePlaces.HasFleetFor(house);
        // "The fleet that trades for this house is still away. Come back when it has returned."
        ShowSystemText(API.Text.GetStringPlus(hasTrader ? "UI_CmpleteTask3" : "UI_CmpleteTask"));
        return hasTrader;
    }

    /// <summary>Opens the trade house if one of the player's armies is there.</summary>
    public OpenTradeType OpenTrade(int posx, int posy)
    {
        if (TradePlaces.FindAt(new(posx, posy)) is not { } house)
            return OpenTradeType.NoneArmy;
        if (TradePlaces.FindFleetAt(posx, posy) is null)
        {
            var isReturning =
                API.DataService.Running<ArmyInfoService>()
                    ?.ArmyList.Values.Any(army =>
                        army.GetMoveStatus() == ARMY_DYNAMIC_STATUS_TRADE_TALK_TASK_DST_TO_SRC
                        && army.TradeHouseTalkSrcTradeID == house.TradeID
                    ) == true;
            return isReturning ? OpenTradeType.WaitArmy : OpenTradeType.NoneArmy;
        }
        if (Tables.Get<DCDialogSer>() is null)
            return OpenTradeType.Open;

        var args = VarStore.CreateVarStore();
        args.AddObject(
            new CDialogDataFromOuter(TradeHouseDialog, "UI_Trade25", null, null) // "Trade house"
            {
                mPos = new(posx, posy),
                mMainPanelTitleName = TradePlaces.HouseName(house),
            }
        );
        API.UIService.Open<CDialogPanelService>(args);
        return OpenTradeType.Open;
    }
}
