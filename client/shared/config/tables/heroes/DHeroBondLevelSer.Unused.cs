/*
 * Looks up bond levels by one column, without regard to the bond.
 */
namespace Ordovan.GameLogic.Xml.Serializer;

// Members that nothing calls yet.
public sealed partial class DHeroBondLevelSer
{
    public DHeroBondLevelInfo? GetByID(int id) => mArrays.First(id, static (row, key) => row.ID == key);

    /// <summary>
    /// Different bonds can have the same level, so the level alone doesn't determine which bond the
    /// row belongs to.
    /// </summary>
    public DHeroBondLevelInfo? GetByLevel(int level) => mArrays.First(level, static (row, key) => row.Level == key);

    public DHeroBondLevelInfo? GetByPackID(int packid) => mArrays.First(packid, static (row, key) => row.PackID == key);

    /// <summary>
    /// Matches only the list object that a row itself holds; another list with equal heroes and
    /// stars finds nothing.
    /// </summary>
    public DHeroBondLevelInfo? GetByHeroInfo(List<SI_ItemInfo> list) =>
        mArrays.First(list, static (row, own) => ReferenceEquals(row.HeroInfo, own));
}
