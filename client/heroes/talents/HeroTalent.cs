namespace Ordovan.GameLogic.Manager;

/// <summary>A talent, with the progress that one hero has made in it.</summary>
/// <param name="Id">The talent's number, as in the column "PointID" of the table "TalentTree".</param>
/// <param name="Step">The configuration of the current level, or of the first one if the hero hasn't learned the
/// talent.</param>
/// <param name="Needs">The talents that this one requires, the level of each, and whether the hero has reached
/// it.</param>
/// <param name="Either">Whether one of the required talents is enough.</param>
public sealed record HeroTalent(
    int Tree,
    int Id,
    int Level,
    PointPropInfo Step,
    List<(int Talent, int Level, bool Met)> Needs,
    bool Either
)
{
    /// <summary>Whether the hero has learned enough of the talents that this one requires.</summary>
    public bool IsOpen => TalentRules.IsOpen(Either, Needs.ConvertAll(static need => need.Met));

    /// <summary>
    /// Returns whether the hero can learn or raise the talent now, apart from its price in money. Only for talents
    /// below their highest level.
    /// </summary>
    public bool CanBeRaisedBy(General hero) =>
        TalentRules.WhyNotRaise(IsOpen, hero.nLevel, Step.HeroLvLimit, hero.TalentPoint, Step.ConsumePoint) is null;

    public string Name => GetName(Id);
    public string Effect => API.Text.GetUIString($"PointProp{Id}_{Level}_Desc");

    /// <summary>The text with the current and the highest level.</summary>
    public string LevelText
    {
        get
        {
            var key = Level < Step.MaxLevel ? "HeroTalentTree016" : "HeroTalentTree017";
            if (Level == 0)
                key = "HeroTalentTree015";
            return API.Text.GetUIString(key, Level, Step.MaxLevel);
        }
    }

    public static string GetName(int id) => API.Text.GetUIString($"PointProp{id}_Name");

    static HeroTalentDataService? Talents => API.DataService.Running<HeroTalentDataService>();

    public static HeroTalent? Of(General hero, int tree, int id)
    {
        var treePoint = Tables.Get<TalentTreeSerializer>()?.GetTalentTreeInfoByPointID(tree, id);
        if (treePoint is null || FindStep(id, GetLevel(id)) is not { } step)
            return null;
        var needs = treePoint.ConditonPointID.ConvertAll(need =>
            (need.ItemName, need.ItemVaule, GetLevel(need.ItemName) >= need.ItemVaule)
        );
        return new(tree, id, GetLevel(id), step, needs, treePoint.Either == TableFlag.Yes);

        int GetLevel(int talent) =>
            Talents?.GetTalentData(hero.objIndex)?.Find(node => node.nodeID == talent)?.nodeLv ?? 0;
    }

    /// <summary>
    /// Returns the price for taking back all talent points, by kind of money. It is empty when the hero hasn't learned
    /// anything.
    /// </summary>
    public static Dictionary<int, long> GetResetPrice(General hero)
    {
        var learned = Talents?.GetTalentData(hero.objIndex) ?? [];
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

    static PointPropInfo? FindStep(int id, int level) =>
        TalentRules.FindStep(
            Tables.Get<PointPropSerializer>()?.GetPointPropInfoByID(id) ?? [],
            static step => step.CurLevel,
            level
        );
}
