/*
 * Adds lookups to the building gift table that compare one column for equality, whereas HasReward
 * tests whether a level lies within a row's range.
 */
namespace Ordovan.GameLogic.Xml.Serializer;

// Members that nothing calls yet.
public sealed partial class DBuildLevelRewardSer
{
    public DBuildLevelRewardInfo? GetByBuildType(int buildtype) =>
        mArrays.First(buildtype, static (row, key) => row.BuildType == key);

    /// <summary>
    /// For a row that covers levels 5 to 10, 5 matches but 7 does not.
    /// </summary>
    public DBuildLevelRewardInfo? GetByStartLevel(int startlevel) =>
        mArrays.First(startlevel, static (row, key) => row.StartLevel == key);

    public DBuildLevelRewardInfo? GetByEndLevel(int endlevel) =>
        mArrays.First(endlevel, static (row, key) => row.EndLevel == key);

    public DBuildLevelRewardInfo? GetByDropID(int dropid) =>
        mArrays.First(dropid, static (row, key) => row.DropID == key);
}
