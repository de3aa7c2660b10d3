namespace Ordovan.GameLogic.UI;

// Other names for the armies in a BattleReport. Both are empty if the report isn't known.
public sealed partial record BattleReportDetail
{
    public string left_info => BattleUnitdata is { } report ? BattleReport.Read(this, report).LeftTeams : "";
    public string right_info => BattleUnitdata is { } report ? BattleReport.Read(this, report).RightTeams : "";
}
