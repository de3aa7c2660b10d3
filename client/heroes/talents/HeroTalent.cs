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
    public bool IsOpen => TalentRules.CanLearn(Either, Needs.ConvertAll(static need => need.Met));
    public string Name => NameOf(Point);
    public string Effect => API.Text.GetUIString($"PointProp{Point}_{Level}_Desc");
    public string Points =>
        API.Text.GetUIString(
            Level == 0 ? "HeroTalentTree015"
                : Level < Step.MaxLevel ? "HeroTalentTree016"
                : "HeroTalentTree017",
            Level,
            Step.MaxLevel
        );

    public static string NameOf(int point) => API.Text.GetUIString($"PointProp{point}_Name");

    static HeroTalentDataService? Learned => API.DataService.Running<HeroTalentDataService>();

    public static HeroTalent? Of(General hero, int tree, int point)
    {
        var place = Tables.Get<TalentTreeSerializer>()?.GetTalentTreeInfoByPointID(tree, point);
        if (place is null || StepOf(point, LevelOf(point)) is not { } step)
            return null;
        var needs = place.ConditonPointID.ConvertAll(need =>
            (need.ItemName, need.ItemVaule, LevelOf(need.ItemName) >= need.ItemVaule)
        );
        return new(tree, point, LevelOf(point), step, needs, place.Either == 1);

        int LevelOf(int id) => Learned?.GetTalentData(hero.objIndex)?.Find(node => node.nodeID == id)?.nodeLv ?? 0;
    }

    /// <summary>
    /// Returns the price for taking back all talent points, by kind of money. It is empty when the hero hasn't learned
    /// anything.
    /// </summary>
    public static Dictionary<int, long> ResetPrice(General hero)
    {
        var learned = Learned?.GetTalentData(hero.objIndex) ?? [];
        // Inborn talents cost nothing.
        return learned.Count == 0
            ? []
            : TalentRules.ResetPrice(
                hero.nLevel,
                learned
                    .Where(static node => node.treeID > 0)
                    .Select(static node =>
                        StepOf(node.nodeID, node.nodeLv)?.ResetCapital is { } cost
                            ? (cost.ItemName, (long)cost.ItemVaule * node.nodeLv)
                            : default
                    )
                    .Where(static cost => cost.ItemName > 0)
            );
    }

    static PointPropInfo? StepOf(int point, int level)
    {
        var steps = Tables.Get<PointPropSerializer>()?.GetPointPropInfoByID(point);
        return steps?.Find(step => step.CurLevel == level) ?? steps?.FirstOrDefault();
    }
}
