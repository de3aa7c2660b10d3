namespace Ordovan.GameLogic.Manager;

/// <summary>A talent as one hero has it.</summary>
/// <param name="Step">Its present level, or the first one: what it looks like, and what the next level costs.</param>
/// <param name="Needs">The talents before it, the level that each must have, and whether it has.</param>
/// <param name="Either">One of them is enough.</param>
public sealed record HeroTalent(int Tree, int Point, int Level, PointPropInfo Step, List<(int Point, int Level, bool Met)> Needs, bool Either)
{
    public bool IsOpen => TalentRules.IsOpen(Either, Needs.ConvertAll(static need => need.Met));
    public string Name => NameOf(Point);
    public string Effect => API.Text.GetUIString($"PointProp{Point}_{Level}_Desc");
    public string Points => API.Text.GetUIString(Level == 0 ? "HeroTalentTree015" : Level < Step.MaxLevel ? "HeroTalentTree016" : "HeroTalentTree017", Level,
        Step.MaxLevel);

    public static string NameOf(int point) => API.Text.GetUIString($"PointProp{point}_Name");

    static HeroTalentDataService? Learned => API.DataService.Running<HeroTalentDataService>();

    public static HeroTalent? Of(General hero, int tree, int point)
    {
        var place = API.Serial.GetSerializer<TalentTreeSerializer>()?.GetTalentTreeInfoByPointID(tree, point);
        if (place is null || StepOf(point, LevelOf(point)) is not { } step) return null;
        var needs = place.ConditonPointID.ConvertAll(need => (need.ItemName, need.ItemVaule, LevelOf(need.ItemName) >= need.ItemVaule));
        return new(tree, point, LevelOf(point), step, needs, place.Either == 1);

        int LevelOf(int id) => Learned?.GetTalentData(hero.objIndex)?.Find(node => node.nodeID == id)?.nodeLv ?? 0;
    }

    /// <summary>What the hero pays to take all his points back, by the kind of money; nothing when he has learned nothing.</summary>
    public static Dictionary<int, long> ResetPrice(General hero)
    {
        var learned = Learned?.GetTalentData(hero.objIndex) ?? [];
        // Those that he was born with cost nothing.
        return learned.Count == 0 ? [] : TalentRules.ResetPrice(hero.nLevel, learned.Where(static node => node.treeID > 0)
            .Select(static node => StepOf(node.nodeID, node.nodeLv)?.ResetCapital is { } cost
            ? (cost.ItemName, (long)cost.ItemVaule * node.nodeLv) : default).Where(static cost => cost.ItemName > 0));
    }

    static PointPropInfo? StepOf(int point, int level)
    {
        var steps = API.Serial.GetSerializer<PointPropSerializer>()?.GetPointPropInfoByID(point);
        return steps?.Find(step => step.CurLevel == level) ?? steps?.FirstOrDefault();
    }
}
