namespace Ordovan.GameLogic.UI;

// A member that nothing calls. The game calls TradeVisits.TryEnter itself.
public sealed partial class CommonUIHelper
{
    public OpenTradeType OpenTrade(int posx, int posy) =>
        TradePlaces.FindAt(new(posx, posy)) is { } house ? TradeVisits.TryEnter(house) : OpenTradeType.NoneArmy;
}
