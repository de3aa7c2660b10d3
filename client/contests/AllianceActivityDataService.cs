namespace Ordovan.GameLogic.Service;

/// <summary>
/// The running contests, as the server lists them. <see cref="AllianceActivityModel"/> adds their goals and prizes.
/// </summary>
public sealed partial class AllianceActivityDataService : RecordService<AllianceActivityRecord, AllianceActivity>
{
    public IReadOnlyList<AllianceActivity> AllianceActivityData => Rows;

    public AllianceActivity? GetAllianceActivity(int id) => Rows.FindLast(row => row.nID == id);
}
