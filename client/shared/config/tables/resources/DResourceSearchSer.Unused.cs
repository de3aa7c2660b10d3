/*
 * Finds one kind of land by id, tab, icon or level list, testing rows with a predicate.
 */
namespace Ordovan.GameLogic.Xml.Serializer;

// Members that nothing calls yet.
public sealed partial class DResourceSearchSer
{
    public DResourceSearchInfo? GetByID(int id) => mArrays.First(id, static (row, key) => row.ID == key);

    public DResourceSearchInfo? GetByShowType(int showtype) =>
        mArrays.First(showtype, static (row, key) => row.ShowType == key);

    public DResourceSearchInfo? GetByIcon(string icon) => mArrays.First(icon, static (row, key) => row.Icon == key);

    /// <summary>
    /// Compares identity, not contents: pass the LevelRange object of a loaded row, as a new list
    /// with equal numbers doesn't match.
    /// </summary>
    public DResourceSearchInfo? GetByLevelRange(List<int> list) =>
        mArrays.First(list, static (row, own) => ReferenceEquals(row.LevelRange, own));
}
