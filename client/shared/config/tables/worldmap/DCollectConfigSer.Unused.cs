/*
 * Adds lookups by single columns to the serializer, whose other part reads the rows. They go
 * through the shared rows in order and return the first match, or null.
 */
namespace Ordovan.GameLogic.Xml.Serializer;

// Members that nothing calls yet.
public sealed partial class DCollectConfigSer
{
    public DCollectConfigInfo? GetByID(int id) => mArrays.First(id, static (row, key) => row.ID == key);

    /// <summary>
    /// Several kinds of work can have the same count, and then only the earliest row is returned.
    /// </summary>
    public DCollectConfigInfo? GetByMaxCount(int maxcount) =>
        mArrays.First(maxcount, static (row, key) => row.MaxCount == key);

    public DCollectConfigInfo? GetByTimeCost(int timecost) =>
        mArrays.First(timecost, static (row, key) => row.TimeCost == key);

    public DCollectConfigInfo? GetByExpAdd(int expadd) => mArrays.First(expadd, static (row, key) => row.ExpAdd == key);

    public DCollectConfigInfo? GetByResSoldierFactor(int ressoldierfactor) =>
        mArrays.First(ressoldierfactor, static (row, key) => row.ResSoldierFactor == key);

    public DCollectConfigInfo? GetByRewardID(int rewardid) =>
        mArrays.First(rewardid, static (row, key) => row.RewardID == key);

    /// <summary>
    /// Compares floats exactly, so a computed value that differs by a rounding error finds nothing.
    /// </summary>
    public DCollectConfigInfo? GetByResMul(float resmul) =>
        mArrays.First(resmul, static (row, key) => row.ResMul == key);

    public DCollectConfigInfo? GetByMainID(string mainid) =>
        mArrays.First(mainid, static (row, key) => row.MainID == key);

    /// <summary>
    /// Matches only the very list object that a row holds. A new list with the same numbers, such
    /// as 10 and 20, finds nothing.
    /// </summary>
    public DCollectConfigInfo? GetByExpBase(List<int> list) =>
        mArrays.First(list, static (row, own) => ReferenceEquals(row.ExpBase, own));
}
