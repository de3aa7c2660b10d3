/*
 * Finds soldier-count rewards by columns other than the id, passing the key separately so that the
 * lambdas capture nothing.
 */
namespace Ordovan.GameLogic.Xml.Serializer;

// Members that nothing calls yet.
public sealed partial class DCapacityRewardSer
{
    /// <summary>
    /// Needs the exact number: 600 doesn't match a row for 500.
    /// </summary>
    public DCapacityRewardInfo? GetByCapacity(int capacity) =>
        mArrays.First(capacity, static (row, key) => row.Capacity == key);

    public DCapacityRewardInfo? GetByName(string name) => mArrays.First(name, static (row, key) => row.Name == key);

    public DCapacityRewardInfo? GetByRewardID(string rewardid) =>
        mArrays.First(rewardid, static (row, key) => row.RewardID == key);

    /// <summary>
    /// Compares the text key, not the displayed text.
    /// </summary>
    public DCapacityRewardInfo? GetByDesc(string desc) => mArrays.First(desc, static (row, key) => row.Desc == key);
}
