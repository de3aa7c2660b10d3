/*
 * Looks up a language by columns other than its number, comparing row by row instead of going
 * through a dictionary as GetBynationid does.
 */
namespace Ordovan.GameLogic.Xml.Serializer;

// Members that nothing calls yet.
public sealed partial class DlanguageSer
{
    /// <summary>
    /// Languages with the normal reward tables share the number 0, so a result for 0 is just one of
    /// them.
    /// </summary>
    public DlanguageInfo? GetByRewardType(int rewardtype) =>
        mArrays.First(rewardtype, static (row, key) => row.RewardType == key);

    public DlanguageInfo? GetByprefixion1(string prefixion1) =>
        mArrays.First(prefixion1, static (row, key) => row.prefixion1 == key);

    public DlanguageInfo? GetBynationname(string nationname) =>
        mArrays.First(nationname, static (row, key) => row.nationname == key);

    public DlanguageInfo? GetByprefixion2(string prefixion2) =>
        mArrays.First(prefixion2, static (row, key) => row.prefixion2 == key);

    public DlanguageInfo? GetByfilenamelist(string filenamelist) =>
        mArrays.First(filenamelist, static (row, key) => row.filenamelist == key);
}
