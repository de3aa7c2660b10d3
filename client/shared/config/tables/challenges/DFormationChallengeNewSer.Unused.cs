/*
 * Finds a difficulty level of the formation challenge by its terrain, its type or one of its three
 * army lists.
 */
namespace Ordovan.GameLogic.Xml.Serializer;

// Members that nothing calls yet.
public sealed partial class DFormationChallengeNewSer
{
    public DFormationChallengeNewInfo? GetByTerrian(int terrian) =>
        mArrays.First(terrian, static (row, key) => row.Terrian == key);

    public DFormationChallengeNewInfo? GetByType(int type) => mArrays.First(type, static (row, key) => row.Type == key);

    /// <summary>
    /// Only the very list object that a row holds matches. A new list with the same ids finds
    /// nothing, which also applies to the two methods below.
    /// </summary>
    public DFormationChallengeNewInfo? GetByNpcIDA(List<int> list) =>
        mArrays.First(list, static (row, own) => ReferenceEquals(row.NpcIDA, own));

    public DFormationChallengeNewInfo? GetByNpcIDB(List<int> list) =>
        mArrays.First(list, static (row, own) => ReferenceEquals(row.NpcIDB, own));

    public DFormationChallengeNewInfo? GetByNpcIDC(List<int> list) =>
        mArrays.First(list, static (row, own) => ReferenceEquals(row.NpcIDC, own));
}
