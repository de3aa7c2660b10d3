namespace Ordovan.GameLogic.UI;

// An older name for raising the event OnClickTaskEvent.
public sealed partial class BoursePanel
{
    void OnClickTaskHandler(TradeInfo offer) => Raise(OnClickTaskEvent, offer);
}
