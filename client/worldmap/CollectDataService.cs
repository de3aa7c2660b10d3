namespace Ordovan.GameLogic.Service;

/// <summary>What the player's armies collect, search, train and salvage: now, and today so far.</summary>
public sealed class CollectDataService : BaseService
{
    const int MostCollected = 30, MostFound = 10;

    readonly CollectRecord collectRecord = new();
    readonly CollectHistroyRecord colHisRecord = new();

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore)) return false;
        Keep(collectRecord, static () => { });
        Keep(colHisRecord, static () => { });
        return true;
    }

    public CollectRecordData? GetByPos(int x, int y) => collectRecord.Data.Find(work => (work.posX, work.posY) == (x, y));
    public int GetCount(CollectType collectType) => colHisRecord.Data.Count(work => work.collectType == collectType);

    /// <summary>How often it may be begun today: armies at work count already, and those on their way to it. Training has no end.</summary>
    public int GetLeftCount(CollectType collectType) => collectType switch
    {
        CollectType.CT_SEARCH or CollectType.CT_SALVAGE => Math.Max(0, MostFound - GetBegun(collectType)),
        CollectType.CT_COLLECT => Math.Max(0, MostCollected - GetBegun(collectType)),
        _ => 0,
    };

    int GetBegun(CollectType collectType) => GetCount(collectType) + collectRecord.Data.Count(work => work.collectType == collectType)
        + (API.DataService.Running<MarchingRecordService>()?.MineArmy.Count(march => MarchKind.Of(march.eventType).Work == collectType) ?? 0);

    /// <summary>Nothing of all this was used today.</summary>
    public bool ShowActivityRed() => GetCount(CollectType.CT_COLLECT) + GetCount(CollectType.CT_SEARCH) + GetCount(CollectType.CT_SALVAGE) == 0
        && API.Role.DoubleExpLeftCount >= DoubleTime.FirstOfDay && API.Role.DoubleSilverLeftCount >= DoubleTime.FirstOfDay;
}
