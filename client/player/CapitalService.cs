/*
 * Keeps the player's currency rows in one record and answers questions about them, with 0, an
 * empty name or null when the record or the row is missing. Create makes the record, Start fills
 * it, Stop empties it and Destroy drops it, so they have to run in that order. While the service
 * is started, added and updated rows go out as CapitalRecord_Change events.
 */
namespace Ordovan.GameLogic.Service;

/// <summary>The player's money.</summary>
public sealed class CapitalService : BaseService
{
    CapitalRecord? mCapitalRecord;

    public long Copprer => mCapitalRecord?.Copprer ?? 0;
    public long Silver => mCapitalRecord?.Silver ?? 0;

    public CapitalData? GetCapitalData(CapitalType capitalType) => mCapitalRecord?.Data.Find(row => row.CapitalType == capitalType);
    public string GetCapitalName(CapitalType capitalType) => GetCapitalData(capitalType)?.CapitalName ?? "";
    public long GetCapitalNum(CapitalType capitalType) => GetCapitalData(capitalType)?.CapitalValue ?? 0;

    public override bool Create()
    {
        if (!base.Create()) return false;
        mCapitalRecord = new();
        return true;
    }

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore)) return false;
        // The callback goes in before the query, so that it hears the changes the query brings.
        mCapitalRecord?.RegistCallback(OnCapitalRecordChange);
        mCapitalRecord?.QueryData();
        return true;
    }

    public override bool Stop()
    {
        if (!base.Stop()) return false;
        mCapitalRecord?.UnRegistCallback(OnCapitalRecordChange);
        mCapitalRecord?.Clear();
        return true;
    }

    public override bool Destroy()
    {
        if (!base.Destroy()) return false;
        mCapitalRecord?.Destory();
        mCapitalRecord = null;
        return true;
    }

    /// <summary>
    /// Stops at the first step that returns false. The same record object is emptied and queried
    /// again, not replaced.
    /// </summary>
    public override bool Reset() => base.Reset() && Stop() && Start(null);

    static void OnCapitalRecordChange(RecordMode mode, Record<CapitalData> record, CapitalData? item, int row)
    {
        // Only added or updated rows are announced; a listener hears nothing of a removal.
        if (mode is RecordMode.ADD or RecordMode.UPDATE) API.Event.Send(EventDefine.CapitalRecord_Change, VarStores.Of(item));
    }
}
