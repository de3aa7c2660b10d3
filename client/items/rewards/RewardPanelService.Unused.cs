namespace Ordovan.GameLogic.Service;

// An older name.
public sealed partial class RewardPanelService
{
    /// <summary>Adds the contents of these rewards to the list.</summary>
    public void GetAwardItemCellData(List<string> strAwardList, List<AwardItemCellData> list) =>
        list.AddRange(RewardItems.CellsOf(strAwardList));
}
