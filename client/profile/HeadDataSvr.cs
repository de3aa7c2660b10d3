namespace Ordovan.GameLogic.Service;

/// <summary>The pictures that replace some of the player's portraits.</summary>
public sealed class HeadDataSvr : RecordService<HeadRecord, HeadRecordData>
{
    public List<HeadRecordData> HeadRecordData => Rows;

    protected override void OnChange(RecordMode mode, HeadRecordData? item) =>
        API.Event.Send(EventDefine.PortraitPhotos_Change, VarStores.Of(Rows.Count > 0));
}
