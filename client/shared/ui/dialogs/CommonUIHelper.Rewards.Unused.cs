namespace Ordovan.GameLogic.UI;

// An older name for a member of this class, or of one that it uses.
public sealed partial class CommonUIHelper
{
    /// <summary>Adds the contents of the rewards with these ids to the list.</summary>
    public void GetAward(List<string> strAwardList, List<AwardItemCellData> list)
    {
        if (EnsureRunning(Award))
            Award.GetAwardItemCellData(strAwardList, list);
    }
}
