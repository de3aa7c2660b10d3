namespace Ordovan.GameLogic.UI;

/// <summary>An army in the list at the left of the main screen.</summary>
public abstract class MainLeftArmyCellData
{
    public abstract string uniqueId { get; }
    public abstract MarchInfo.Relation relation { get; }
    /// <summary>On the server's clock; 0 when it stays where it is.</summary>
    public abstract long endTime { get; }
    public abstract string armyName { get; }
    public abstract bool highlight { get; }
    public abstract ARMY_DYNAMIC_STATUS STATUS { get; }

    protected static ArmyInfoService? Armies => API.DataService.Running<ArmyInfoService>();

    public static string GetHeroName(string heroId)
    {
        var hero = heroId.Length > 0 ? DSerMgr.Ins.HeroSer?.GetHeroInfoByHeroId(heroId) : null;
        return hero is null ? API.Text.GetUIString("MainPanel_MarchName") : API.Text.GetNameString("HeroSuit_" + hero.CharacterSuitID);
    }
}

/// <summary>An army of the player's that stands on a tile.</summary>
public sealed class ArmyPosCellData(ArmyPos source) : MainLeftArmyCellData
{
    public ArmyPos Source { get; set; } = source;

    public override string uniqueId => Source.strArmyUID;
    public override MarchInfo.Relation relation => MarchInfo.Relation.REL_TYPE_MINE;
    public override long endTime => Source.lEndTime;
    public override string armyName => GetHeroName(Source.strGeneralConfigID);
    public override bool highlight => Source.bHighlight;
    public override ARMY_DYNAMIC_STATUS STATUS => Armies?.GetArmyDynamicStatus(uniqueId) ?? ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL;
}

/// <summary>An army on its way.</summary>
public sealed class MarchCellData(MarchObject source) : MainLeftArmyCellData
{
    public MarchObject Source { get; } = source;
    MarchInfo March => Source.data;

    public override string uniqueId => March.uniqueId;
    public override MarchInfo.Relation relation => March.relation;
    /// <summary>Of an own army on its way home, the army itself knows better.</summary>
    public override long endTime => ComesHome && Armies?.GetArmyInfoByUID(uniqueId) is { } army ? army.PredictTime : March.endTime;
    /// <summary>Who leads the armies of others nobody sees from afar, but whose they are.</summary>
    public override string armyName => March.strGeneralConfigID.Length == 0 && March.playerName.Length > 0 && !IsHidden ? March.playerName
        : GetHeroName(March.strGeneralConfigID);
    public override bool highlight => Source.Fights;
    public override ARMY_DYNAMIC_STATUS STATUS =>
        ComesHome ? ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_RETURN : ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_MARCH;
    bool IsHidden => RuinsBattleDataService.Hides((int)March.endDataPos.X, (int)March.endDataPos.Y);
    bool ComesHome => March.eventType == MarchType.PURPOSE_TYPE_RETURN;
}

/// <summary>One row of that list: an army, or all enemies that march to the same tile.</summary>
public sealed class ArmyPosArrData(Vector2 targetPos, MarchInfo.Relation relation) : IRowAbout
{
    public object About => (relation, targetPos, leftArmyList.FirstOrDefault()?.uniqueId);

    public Vector2 targetPos { get; set; } = targetPos;
    public MarchInfo.Relation relation { get; set; } = relation;
    public List<MainLeftArmyCellData> leftArmyList { get; } = [];

    public int GetCount() => leftArmyList.Count;

    /// <summary>The nearest march first.</summary>
    public void AddLeftArmyCellData(MainLeftArmyCellData cell)
    {
        var known = leftArmyList.FindIndex(other => other.uniqueId == cell.uniqueId && other.armyName == cell.armyName);
        if (known >= 0)
        {
            leftArmyList[known] = cell;
            return;
        }
        leftArmyList.Add(cell);
        leftArmyList.Sort(static (a, b) => (a as MarchCellData)?.Source.Distance.CompareTo((b as MarchCellData)?.Source.Distance ?? 0) ?? 0);
    }
}
