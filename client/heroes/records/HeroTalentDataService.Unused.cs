/*
 * Exposes the talent rows held in trees and books: the queries refresh them, and the getters
 * regroup the tree rows by node or by tree.
 */
namespace Ordovan.GameLogic.Service;

// Members that nothing calls yet.
public sealed partial class HeroTalentDataService
{
    /// <summary>The talents from talent trees, by the hero's slot.</summary>
    public Dictionary<int, HeroTalentTreeRecord> HeroTalentTreeRecordDic => trees.All;

    /// <summary>The talents from books, by the hero's slot.</summary>
    public Dictionary<int, HeroFreeTalentTreeRecord> HeroFreeTalentTreeRecordDic => books.All;

    /// <summary>
    /// Reads only the trees, whereas Query reads the books too.
    /// </summary>
    public void QueryHeroTalentRecordData(int objIndex) => trees.Query(objIndex);

    public void QueryHeroFreeTalentRecordData(int objIndex) => books.Query(objIndex);

    public void QueryAllHeroTalentRecordData()
    {
        trees.QueryAll();
        books.QueryAll();
    }

    /// <summary>
    /// Null if GetRows gives null, but empty if just this tree has no rows. Of rows with the same
    /// node the first wins, because ToDictionary throws on a duplicate key.
    /// </summary>
    public Dictionary<int, HeroTalentTreeRecordInfo>? GetTalentData(int objIndex, int treeId) =>
        trees
            .GetRows(objIndex)
            ?.Where(node => node.treeID == treeId)
            .DistinctBy(static node => node.nodeID)
            .ToDictionary(static node => node.nodeID);

    /// <summary>
    /// Keeps repeated nodes, and also negative tree IDs, which GetTalentTreeIDByMaxNodeCount skips.
    /// </summary>
    public Dictionary<int, List<HeroTalentTreeRecordInfo>>? GetTalentData2(int objIndex) =>
        trees
            .GetRows(objIndex)
            ?.GroupBy(static node => node.treeID)
            .ToDictionary(static tree => tree.Key, static tree => tree.ToList());

    public bool TheFreeTalentHeroDoesntLearn(General general) => TalentBooks.CanLearnAny(general);
}
