namespace Ordovan.GameLogic.Service;

/// <summary>
/// The player's gathering, searching, training and salvaging: what the armies do now, and what they have done today.
/// </summary>
public sealed class CollectDataService : BaseService
{
    readonly CollectRecord collectRecord = new();
    readonly CollectHistroyRecord colHisRecord = new();

    protected override void OnStart(VarStore? varStore)
    {
        Keep(collectRecord);
        Keep(colHisRecord);
    }

    /// <summary>Returns how often the player's armies have finished this kind of work today.</summary>
    public int GetCount(CollectType collectType) => colHisRecord.Data.Count(work => work.collectType == collectType);

    /// <summary>
    /// Returns how many more times the work can be started today. Armies at work or on their way count already.
    /// Training has no limit and returns 0.
    /// </summary>
    public int GetLeftCount(CollectType collectType) =>
        WorkRules.RemainingToday(
            Tables.Get<DCollectConfigSer>()?.GetByType((int)collectType)?.MaxCount ?? 0,
            finished: GetCount(collectType),
            atWork: collectRecord.Data.Count(work => work.collectType == collectType),
            onTheWay: API.DataService.Running<MarchingRecordService>()
                ?.MineArmy.Count(march => march.eventType.GetWork() == collectType)
                ?? 0
        );

    /// <summary>
    /// Returns whether a red point should remind the player of gathering. This is so if they have neither gathered,
    /// searched nor salvaged today, and have used none of the day's double rewards.
    /// </summary>
    public bool ShowActivityRed() =>
        GetCount(CollectType.CT_COLLECT) + GetCount(CollectType.CT_SEARCH) + GetCount(CollectType.CT_SALVAGE) == 0
        && API.Role.DoubleExpLeftCount >= SmallTreasures.DoubledPerDay
        && API.Role.DoubleSilverLeftCount >= SmallTreasures.DoubledPerDay;

    // ---------- not in use

    public CollectRecordData? GetByPos(int x, int y) =>
        collectRecord.Data.Find(work => (work.posX, work.posY) == (x, y));
}
