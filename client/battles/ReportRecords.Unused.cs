namespace Ordovan.GameLogic.Net;

// Members that nothing calls yet.
public abstract partial class ReportRecBase<T>
{
    /// <summary>Returns the first reports of the record, as the list shows them.</summary>
    /// <param name="arrowStateDic">Whether each group of reports is expanded or collapsed, by the id of the
    /// battle.</param>
    public List<BattleReportUnit> GetUnitDataByCount(
        int count,
        Dictionary<string, BattleReportArrowState>? arrowStateDic = null
    )
    {
        var units = m_data.Take(count).Select(report => report.ReportUnitData).ToList();
        foreach (var unit in units)
            if (arrowStateDic != null && arrowStateDic.TryGetValue(unit.mstrBrrColUid, out var state))
                unit.mItemArrowState = state;
        return units;
    }
}
