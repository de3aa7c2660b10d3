namespace Ordovan.GameLogic.Service;

// An older form of the function RewardItems.CellsOf.
public sealed partial class RewardPanelService
{
    /// <summary>Adds the contents of these rewards to the list.</summary>
    public void GetAwardItemCellData(List<string> strAwardList, List<AwardItemCellData> list) =>
        list.AddRange(RewardItems.CellsOf(strAwardList));
}
