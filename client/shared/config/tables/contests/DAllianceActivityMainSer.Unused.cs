/*
 * Finds a contest by the exact text of a column other than its id.
 */
namespace Ordovan.GameLogic.Xml.Serializer;

// Members that nothing calls yet.
public sealed partial class DAllianceActivityMainSer
{
    /// <summary>
    /// The key must be the whole list: "3" doesn't match a row with "3,4".
    /// </summary>
    public DAllianceActivityMainInfo? GetByGroup(string group) =>
        mArrays.First(group, static (row, key) => row.Group == key);

    public DAllianceActivityMainInfo? GetByTitleDesc(string titledesc) =>
        mArrays.First(titledesc, static (row, key) => row.TitleDesc == key);

    public DAllianceActivityMainInfo? GetByUIType(string uitype) =>
        mArrays.First(uitype, static (row, key) => row.UIType == key);
}
