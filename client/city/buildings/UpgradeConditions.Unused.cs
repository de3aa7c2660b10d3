/*
 * Builds single condition rows by passing the arguments unchanged to the matching Describe method.
 */
namespace Ordovan.Logic.InnerCity;

// Members that nothing calls.
public static partial class UpgradeConditions
{
    static UpgradeItemCellData SetQueueCellData(MainCityDataService data, int plot) => DescribeBusyCrew(data, plot);

    static UpgradeItemCellData SetBuildingCellData(MainCityDataService data, int type, int requiredLevel) =>
        DescribeNeededBuilding(data, type, requiredLevel);

    /// <summary>
    /// Owning 500 at a cost of 300 gives SATISFY and a Missing of -200.
    /// </summary>
    static UpgradeItemCellData SetResCellData(ResType kind, long cost, long ownedAmount) =>
        DescribeNeededResource(kind, cost, ownedAmount);
}
