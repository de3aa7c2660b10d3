/*
 * Looks up drill ground rows by a single column, without the dictionary that GetByResTypeAndResLv
 * fills and reuses.
 */
namespace Ordovan.GameLogic.Xml.Serializer;

// Members that nothing calls yet.
public sealed partial class DResMaxLevelSer
{
    public DResMaxLevelInfo? GetByID(int id) => mArrays.First(id, static (row, key) => row.ID == key);

    /// <summary>
    /// The kind is only half of the key in GetByResTypeAndResLv, so rows of several levels can
    /// match.
    /// </summary>
    public DResMaxLevelInfo? GetByResType(int restype) =>
        mArrays.First(restype, static (row, key) => row.ResType == key);

    public DResMaxLevelInfo? GetByResLevel(int reslevel) =>
        mArrays.First(reslevel, static (row, key) => row.ResLevel == key);

    public DResMaxLevelInfo? GetByMaxLevel(int maxlevel) =>
        mArrays.First(maxlevel, static (row, key) => row.MaxLevel == key);

    public DResMaxLevelInfo? GetByRemarks2(string remarks2) =>
        mArrays.First(remarks2, static (row, key) => row.Remarks2 == key);
}
