namespace Ordovan.GameLogic.Manager;

/// <summary>A talent, with the progress that one hero has made in it.</summary>
/// <param name="Step">The configuration of the current level, or of the first one if the hero hasn't learned the
/// talent.</param>
/// <param name="Needs">The talents that this one requires, the level of each, and whether the hero has reached
/// it.</param>
/// <param name="Either">Whether one of the required talents is enough.</param>
public sealed record HeroTalent(
    int Tree,
    int Point,
    int Level,
    PointPropInfo Step,
    List<(int Point, int Level, bool Met)> Needs,
    bool Either
)
{
    /// <summary>Whether the hero has learned enough of the talents that this one requires.</summary>
    public bool IsOpen => TalentRules.CanLearn(Either, Needs.ConvertAll(static need => need.Met));
    public string Name => GetName(Point);
    public string Effect => API.Text.GetUIString($"PointProp{Point}_{Level}_Desc");

    /// <summary>The text with the current and the highest level.</summary>
    public string Points
    {
        get
        {
            var key = Level < Step.MaxLevel ? "HeroTalentTree016" : "HeroTalentTree017";
            if (Level == 0)
                key = "HeroTalentTree015";
            return API.Text.GetUIString(key, Level, Step.MaxLevel);
        }
    }

    public static string GetName(int point) => API.Text.GetUIString($"PointProp{point}_Name");

    static HeroTalentDataService? Learned => API.DataService.Running<HeroTalentDataService>();

    public static HeroTalent? Of(General hero, int tree, int point)
    {
        var treePoint = Tables.Get<TalentTreeSerializer>()?.GetTalentTreeInfoByPointID(tree, point);
        if (treePoint is null || FindStep(point, GetLevel(point)) is not { } step)
            return null;
        var needs = treePoint.ConditonPointID.ConvertAll(need =>
            (need.ItemName, need.ItemVaule, GetLevel(need.ItemName) >= need.ItemVaule)
        );
        return new(tree, point, GetLevel(point), step, needs, treePoint.Either == 1);

        int GetLevel(int id) => Learned?.GetTalentData(hero.objIndex)?.Find(node => node.nodeID == id)?.nodeLv ?? 0;
    }

    /// <summary>
    /// Returns the price for taking back all talent points, by kind of money. It is empty when the hero hasn't learned
    /// anything.
    /// </summary>
    public static Dictionary<int, long> GetResetPrice(General hero)
    {
        var learned = Learned?.GetTalentData(hero.objIndex) ?? [];
        if (learned.Count == 0)
            return [];
        List<(int Money, long CostOfLevel, int Level)> costs = [];
        foreach (var talent in learned)
            if (
                talent.treeID != TalentRules.InbornTree
                && FindStep(talent.nodeID, talent.nodeLv)?.ResetCapital is { ItemName: > 0 } cost
            )
                costs.Add((cost.ItemName, cost.ItemVaule, talent.nodeLv));
        return TalentRules.ResetPrice(hero.nLevel, costs);
    }

    static PointPropInfo? FindStep(int point, int level) =>
        TalentRules.FindStep(
            Tables.Get<PointPropSerializer>()?.GetPointPropInfoByID(point) ?? [],
            static step => step.CurLevel,
            level
        );
}
