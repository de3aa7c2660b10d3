namespace Ordovan.GameLogic.Service;

/// <summary>The talents of the heroes: points of their trees, and what they learned from books.</summary>
public sealed class HeroTalentDataService : HeroRecordService
{
    readonly HeroRecords<HeroTalentTreeRecord, HeroTalentTreeRecordInfo> trees = new(static hero => new(hero));
    readonly HeroRecords<HeroFreeTalentTreeRecord, HeroFreeTalentTreeRecordInfo> books = new(static hero => new(hero));

    public Dictionary<int, HeroTalentTreeRecord> HeroTalentTreeRecordDic => trees.All;
    public Dictionary<int, HeroFreeTalentTreeRecord> HeroFreeTalentTreeRecordDic => books.All;

    /// <summary>How many heroes know this book. Who leaves takes his knowledge along.</summary>
    public int GetFreeTalentLearntAmount(string strTalentID) =>
        books.All.Values.Sum(hero => hero.Data.Count(book => book.talentBookID == strTalentID));

    // ---------- records

    public void QueryHeroTalentRecordData(int objIndex) => trees.Query(objIndex);
    public void QueryHeroFreeTalentRecordData(int objIndex) => books.Query(objIndex);
    public void QueryAllHeroTalentRecordData()
    {
        trees.QueryAll();
        books.QueryAll();
    }

    public List<HeroTalentTreeRecordInfo>? GetTalentData(int objIndex) => trees.RowsOf(objIndex);
    public Dictionary<int, HeroTalentTreeRecordInfo>? GetTalentData(int objIndex, int treeId) =>
        trees.RowsOf(objIndex)?.Where(node => node.treeID == treeId).DistinctBy(static node => node.nodeID).ToDictionary(static node => node.nodeID);
    public Dictionary<int, List<HeroTalentTreeRecordInfo>>? GetTalentData2(int objIndex) =>
        trees.RowsOf(objIndex)?.GroupBy(static node => node.treeID).ToDictionary(static tree => tree.Key, static tree => tree.ToList());
    public List<HeroFreeTalentTreeRecordInfo>? GetFreeTalentData(int objIndex) => books.RowsOf(objIndex);

    /// <summary>In whose records stands what a hero knows from books: whom the player's own can become has those of his.</summary>
    public static int ReaderOf(General hero) => hero.InGeneralData ? hero.objIndex
        : API.DataService.Running<GeneralInfoService>()?.GetGeneralAll().Find(own => own.nCharacterSuitID == hero.nCharacterSuitID)?.objIndex ?? hero.objIndex;

    public List<General> HeroesWhoKnow(string book) => books.HeroesWith(row => row.talentBookID == book);

    /// <summary>The tree that holds most of the hero's points.</summary>
    public int GetTalentTreeIDByMaxNodeCount(int objIndex) =>
        trees.RowsOf(objIndex)?.GroupBy(static node => node.treeID).Where(static tree => tree.Key >= 0)
            .Select(static tree => (Id: tree.Key, Points: tree.Sum(static node => node.nodeLv))).Where(static tree => tree.Points > 0)
            .OrderByDescending(static tree => tree.Points).Select(static tree => (int?)tree.Id).FirstOrDefault() ?? 1;

    // ---------- what they add to a hero

    public Dictionary<string, float> GetTalentProp(int objIndex)
    {
        var packs = new List<int>();
        if (API.Serial.GetSerializer<PointPropSerializer>() is { } table)
            foreach (var node in trees.RowsOf(objIndex) ?? [])
                if (table.GetPointPropInfoByID(node.nodeID)?.Find(level => level.CurLevel == node.nodeLv) is { } row) packs.Add(row.Effect);
        return CollectProps(packs);
    }

    /// <summary>Under the same names as those of the trees.</summary>
    public Dictionary<string, float> GetFreeTalentProp(int objIndex) =>
        HeroBuffDataSvr.GetBuffAddProp((books.RowsOf(objIndex) ?? [])
            .Select(static book => API.Serial.GetXmlSerializer<DFreeTalentItemSer>()?.GetByID(book.talentBookID)))
            // Talent books call attack by its full name.
            .GroupBy(static sum => sum.Key == "AttackAdd" ? "AtkAdd" : sum.Key, static sum => sum.Value)
            .ToDictionary(static same => same.Key, static same => same.Sum());

    /// <summary>A pack that comes twice counts twice.</summary>
    static Dictionary<string, float> CollectProps(IEnumerable<int> packs)
    {
        var sums = new Dictionary<string, float>();
        foreach (var pack in packs)
            foreach (var part in API.Serial.GetSerializer<HeroPropPackSerializer>()?.GetPackInfo(pack)?.PropList ?? [])
                sums[part.PropName] = sums.GetValueOrDefault(part.PropName) + part.PropVaule;
        return sums;
    }

    /// <summary>Whether the hero could learn from a book right now.</summary>
    public bool TheFreeTalentHeroDoesntLearn(General general) =>
        GetFreeTalentData(general.objIndex)?.Count < SlotsAt(general.nLevel)
            && FreeTalentPointCellData.ForHero(general).Exists(static book => book.couldLearnCond);

    static int SlotsAt(int level) =>
        TalentRules.Slots(level, (API.Serial.GetXmlSerializer<DFreeTalentBookConfigSer>()?.GetData() ?? [])
            .Select(static row => (row.StartLevel, row.MaxTalentCount)));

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
