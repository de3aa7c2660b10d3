namespace Ordovan.GameLogic.UI;

// An older name for a member of this class, or of one that it uses.
public sealed partial class BoursePanel
{
    void OnClickTaskHandler(TradeInfo offer) => Raise(OnClickTaskEvent, offer);
}
