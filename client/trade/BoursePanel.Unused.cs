namespace Ordovan.GameLogic.UI;

// An older name.
public sealed partial class BoursePanel
{
    void OnClickTaskHandler(TradeInfo offer) => Raise(OnClickTaskEvent, offer);
}
