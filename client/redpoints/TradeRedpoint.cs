/*
 * Keeps the red point on while the market's end time lies ahead, and reckons again when that time
 * changes or is reached.
 */
namespace Ordovan.GameLogic.RedPoint;

/// <summary>The market of a city has goods that were not bought, until new ones come.</summary>
public sealed class TradeRedpoint(VirtualCityObject virtualCity) : BaseRedPoint(RedPointType.RED_TYPE_TRADE)
{
    const string Renewal = "MarketToTime", Due = "MarketOpenState";

    public override void Init() => virtualCity.BindProp(Renewal, Changed, true);

    public override void Destroy()
    {
        Helper.Timer?.DestroyTimer(Due);
        virtualCity.UnBindProp(Renewal, Changed);
    }

    void Changed() => Reckon(null);

    void Reckon(VarStore? varStore)
    {
        Helper.Timer.DestroyTimer(Due);
        var left = virtualCity.MarketOpenTime - GameTime.GetServerTimestamp;
        Value = left > 0;
        // With 90 seconds left, the timer calls this again after 90, when nothing is left and the
        // value turns false.
        if (left > 0) Helper.Timer.CreateNormalTimer(Due, left, Reckon);
    }
}
