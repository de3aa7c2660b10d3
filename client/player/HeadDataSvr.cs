/*
 * Holds the replacement portraits in a record that lives from Create to Destroy and is queried on
 * Start. Between Start and Stop, a change in the record sends an event that says only whether
 * there are rows at all.
 */
namespace Ordovan.GameLogic.Service;

/// <summary>Pictures that take the place of the usual ones for some portraits of the player.</summary>
public sealed class HeadDataSvr : BaseService
{
    HeadRecord? mHeadRecord;

    public List<HeadRecordData> HeadRecordData => mHeadRecord?.Data ?? [];

    public override bool Create()
    {
        if (!base.Create()) return false;
        mHeadRecord = new();
        return true;
    }

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore)) return false;
        mHeadRecord?.RegistCallback(OnHeadRecordChange);
        mHeadRecord?.QueryData();
        return true;
    }

    public override bool Stop()
    {
        if (!base.Stop()) return false;
        mHeadRecord?.UnRegistCallback(OnHeadRecordChange);
        return true;
    }

    public override bool Destroy()
    {
        if (!base.Destroy()) return false;
        mHeadRecord?.Destory();
        mHeadRecord = null;
        return true;
    }

    public override bool Reset() => base.Reset() && Stop() && Start(null);

    /// <summary>
    /// The mode and the changed row are ignored. The event carries true if the record holds one row
    /// or more and false if it holds none, so listeners read the rows from HeadRecordData.
    /// </summary>
    static void OnHeadRecordChange(RecordMode mode, Record<HeadRecordData> record, HeadRecordData? item, int row) =>
        API.Event.Send(EventDefine.Reserved_Message_Define_3, VarStores.Of(record.Data.Count > 0));
}
