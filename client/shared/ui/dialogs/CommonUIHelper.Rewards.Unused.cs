namespace Ordovan.GameLogic.UI;

// A member that nothing calls.
public sealed partial class CommonUIHelper
{
    /// <summary>Adds the contents of the rewards with these ids to the list.</summary>
    public void GetAward(List<string> strAwardList, List<AwardItemCellData> list)
    {
        if (EnsureRunning(Award))
            Award.GetAwardItemCellData(strAwardList, list);
    }
}
