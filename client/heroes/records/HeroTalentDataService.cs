namespace Ordovan.GameLogic.Service;

/// <summary>The talents of the heroes, from talent trees and from books.</summary>
public sealed partial class HeroTalentDataService : HeroRecordService
{
    readonly RecordsByHero<HeroTalentTreeRecord, HeroTalentTreeRecordInfo> trees = new(static hero => new(hero));
    readonly RecordsByHero<HeroFreeTalentTreeRecord, HeroFreeTalentTreeRecordInfo> books = new(static hero =>
        new(hero)
    );

    /// <summary>Returns how many heroes have learned this book. Heroes who have left the player don't count.</summary>
    public int GetFreeTalentLearntAmount(string strTalentID) =>
        books.All.Values.Sum(hero => hero.Data.Count(book => book.talentBookID == strTalentID));

    // ---------- records

    public List<HeroTalentTreeRecordInfo>? GetTalentData(int objIndex) => trees.GetRows(objIndex);

    /// <summary>
    /// Returns the talents that a hero has learned from books, or null if they haven't been read yet.
    /// </summary>
    public List<HeroFreeTalentTreeRecordInfo>? GetFreeTalentData(int objIndex) => books.GetRows(objIndex);

    /// <summary>
    /// Returns the index of the hero whose records contain the talents from books. For the preview of an evolved form,
    /// this is the player's own hero.
    /// </summary>
    public static int GetRecordIndex(General hero) =>
        hero.InGeneralData
            ? hero.objIndex
            : API.DataService.Running<GeneralInfoService>()
                ?.GetGeneralAll()
                .Find(ownHero => ownHero.nCharacterSuitID == hero.nCharacterSuitID)
                ?.objIndex
                ?? hero.objIndex;

    public List<General> FindHeroesWithBook(string book) => books.FindHeroes(row => row.talentBookID == book);

    /// <summary>
    /// Returns the number of the talent tree in which the hero has the most points, or of the first one if they have
    /// none.
    /// </summary>
    public int GetTalentTreeIDByMaxNodeCount(int objIndex) =>
        trees
            .GetRows(objIndex)
            ?.GroupBy(static node => node.treeID)
            .Where(static tree => tree.Key >= 0)
            .Select(static tree => (Id: tree.Key, Points: tree.Sum(static node => node.nodeLv)))
            .Where(static tree => tree.Points > 0)
            .OrderByDescending(static tree => tree.Points)
            .Select(static tree => (int?)tree.Id)
            .FirstOrDefault()
        ?? HeroTalentTreePanel.TREE01;

    // ---------- bonuses

    public Dictionary<string, float> GetTalentProp(int objIndex)
    {
        var packs = new List<int>();
        if (Tables.Get<PointPropSerializer>() is { } table)
            foreach (var node in trees.GetRows(objIndex) ?? [])
                if (table.GetPointPropInfoByID(node.nodeID)?.Find(level => level.CurLevel == node.nodeLv) is { } row)
                    packs.Add(row.Effect);
        return CollectProps(packs);
    }

    /// <summary>Returns the bonuses of talents from books, by the same names as those of the trees.</summary>
    public Dictionary<string, float> GetFreeTalentProp(int objIndex) =>
        TalentBooks
            .SumBonuses(
                (books.GetRows(objIndex) ?? []).Select(static book =>
                    Tables.Get<DFreeTalentItemSer>()?.GetByID(book.talentBookID)
                )
            )
            .GroupBy(static bonus => TalentRules.GetBonusName(bonus.Key), static bonus => bonus.Value)
            .ToDictionary(static bonuses => bonuses.Key, static bonuses => bonuses.Sum());

    static Dictionary<string, float> CollectProps(IEnumerable<int> packs) =>
        HeroManager.SumValues(packs.Select(HeroManager.GetPack));

    protected override void Query(int objIndex)
    {
        trees.Query(objIndex);
        books.Query(objIndex);
    }

    protected override void Clear()
    {
        trees.Clear();
        books.Clear();
    }
}
