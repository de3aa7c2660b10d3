namespace Ordovan.GameLogic.UI;

// A member that nothing calls. The game calls TradeVisits.Enter itself.
public sealed partial class CommonUIHelper
{
    public OpenTradeType OpenTrade(int posx, int posy) =>
        TradePlaces.FindAt(new(posx, posy)) is { } house ? TradeVisits.Enter(house) : OpenTradeType.NoneArmy;
}
