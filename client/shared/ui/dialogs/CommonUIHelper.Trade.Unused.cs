namespace Ordovan.GameLogic.UI;

// An older name.
public sealed partial class CommonUIHelper
{
    public OpenTradeType OpenTrade(int posx, int posy) =>
        TradePlaces.FindAt(new(posx, posy)) is { } house ? TradeVisits.Enter(house) : OpenTradeType.NoneArmy;
}
