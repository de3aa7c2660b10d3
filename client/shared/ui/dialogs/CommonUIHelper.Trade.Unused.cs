namespace Ordovan.GameLogic.UI;

// An older name for a member of this class, or of one that it uses.
public sealed partial class CommonUIHelper
{
    public OpenTradeType OpenTrade(int posx, int posy) =>
        TradePlaces.FindAt(new(posx, posy)) is { } house ? TradeVisits.Enter(house) : OpenTradeType.NoneArmy;
}
