namespace Ordovan.GameLogic.Service;

/// <summary>
/// The portraits that the player owns, with their pictures. An evolved hero's portrait has another picture than in the
/// table.
/// </summary>
public sealed class HeadDataSvr : RecordService<HeadRecord, HeadRecordData>
{
    public List<HeadRecordData> HeadRecordData => Rows;

    protected override void OnChange(RecordMode mode, HeadRecordData? item) =>
        API.Event.Send(EventDefine.PortraitPhotos_Change, VarStores.Of(Rows.Count > 0));
}
