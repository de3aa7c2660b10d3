namespace Ordovan.GameLogic.UI;

/// <summary>An army in the list at the left of the main screen.</summary>
public abstract class MainLeftArmyCellData
{
    public abstract string uniqueId { get; }
    public abstract MarchInfo.Relation relation { get; }

    /// <summary>
    /// The server time to which the list counts down, such as that of the army's arrival; 0 for none.
    /// </summary>
    public abstract long endTime { get; }

    /// <summary>The name that the list shows for the army, usually that of its hero.</summary>
    public abstract string armyName { get; }

    /// <summary>
    /// Whether the list marks the army, because it fights at the end of its march or waits there for another fight.
    /// </summary>
    public abstract bool highlight { get; }
    public abstract ARMY_DYNAMIC_STATUS STATUS { get; }

    protected static ArmyInfoService? Armies => API.DataService.Running<ArmyInfoService>();

    /// <summary>
    /// Returns the hero's name in the player's language, or "Army" if the table doesn't have the hero.
    /// </summary>
    public static string GetHeroName(string heroId)
    {
        var hero = heroId.Length > 0 ? Tables.Get<HeroSerializer>()?.GetHeroInfoByHeroId(heroId) : null;
        return hero is null
            ? API.Text.GetUIString("MainPanel_MarchName")
            : API.Text.GetNameString("HeroSuit_" + hero.CharacterSuitID);
    }
}

/// <summary>One of the player's armies that stands on a tile.</summary>
public sealed class ArmyPosCellData(ArmyPos source) : MainLeftArmyCellData
{
    public ArmyPos Source { get; set; } = source;

    public override string uniqueId => Source.strArmyUID;
    public override MarchInfo.Relation relation => MarchInfo.Relation.REL_TYPE_MINE;
    public override long endTime => Source.lEndTime;
    public override string armyName => GetHeroName(Source.strGeneralConfigID);
    public override bool highlight => Source.bHighlight;
    public override ARMY_DYNAMIC_STATUS STATUS =>
        Armies?.GetArmyDynamicStatus(uniqueId) ?? ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL;
}

/// <summary>An army that is marching.</summary>
public sealed class MarchCellData(MarchObject source) : MainLeftArmyCellData
{
    public MarchObject Source { get; } = source;
    MarchInfo March => Source.data;

    public override string uniqueId => March.uniqueId;
    public override MarchInfo.Relation relation => March.relation;

    /// <summary>
    /// The time of arrival. For the player's own army on its way home, it comes from the army's data.
    /// </summary>
    public override long endTime =>
        ComesHome && Armies?.GetArmyInfoByUID(uniqueId) is { } army ? army.PredictTime : March.endTime;

    /// <summary>
    /// The leading hero's name. If the hero is unknown, it is the name of the army's player, unless the target is on an
    /// island where players are hidden.
    /// </summary>
    public override string armyName =>
        March.strGeneralConfigID.Length == 0 && March.playerName.Length > 0 && !IsHidden
            ? March.playerName
            : GetHeroName(March.strGeneralConfigID);

    public override bool highlight => Source.IsFighting;
    public override ARMY_DYNAMIC_STATUS STATUS =>
        ComesHome ? ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_RETURN : ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_MARCH;
    bool IsHidden => Island.IsHidden((int)March.endDataPos.X, (int)March.endDataPos.Y);
    bool ComesHome => March.eventType == MarchType.PURPOSE_TYPE_RETURN;
}

/// <summary>
/// One row of the main screen's list of armies: a single army, or enemies that march to the same tile.
/// </summary>
public sealed class ArmyPosArrData(Vector2 targetPos, MarchInfo.Relation relation) : IRowAbout
{
    public object About => (relation, targetPos, leftArmyList.FirstOrDefault()?.uniqueId);

    public Vector2 targetPos { get; set; } = targetPos;
    public MarchInfo.Relation relation { get; set; } = relation;
    public List<MainLeftArmyCellData> leftArmyList { get; } = [];

    /// <summary>
    /// Adds an army, or replaces its old data if it is already in the row. The march that is nearest to its target
    /// comes first.
    /// </summary>
    public void AddLeftArmyCellData(MainLeftArmyCellData cell)
    {
        var existingIndex = leftArmyList.FindIndex(other =>
            other.uniqueId == cell.uniqueId && other.armyName == cell.armyName
        );
        if (existingIndex >= 0)
        {
            leftArmyList[existingIndex] = cell;
            return;
        }
        leftArmyList.Add(cell);
        leftArmyList.Sort(CompareDistances);
    }

    /// <summary>Compares the distances of two marches from their targets.</summary>
    static int CompareDistances(MainLeftArmyCellData one, MainLeftArmyCellData other) =>
        one is MarchCellData march
            ? march.Source.Distance.CompareTo((other as MarchCellData)?.Source.Distance ?? 0)
            : 0;

    // ---------- not in use

    public int GetCount() => leftArmyList.Count;
}
