namespace Ordovan.GameLogic.Service;

/// <summary>Pictures that take the place of the usual ones for some portraits of the player.</summary>
public sealed class HeadDataSvr : RecordService<HeadRecord, HeadRecordData>
{
    public List<HeadRecordData> HeadRecordData => Rows;

    protected override void OnChange(RecordMode mode, HeadRecordData? item) =>
        API.Event.Send(EventDefine.PortraitPhotos_Change, VarStores.Of(Rows.Count > 0));
}
