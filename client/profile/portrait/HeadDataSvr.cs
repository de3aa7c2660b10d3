namespace Ordovan.GameLogic.Service;

/// <summary>
/// The player's own pictures. Each replaces the portrait with the same id, or is an additional portrait if there is
/// none.
/// </summary>
public sealed class HeadDataSvr : RecordService<HeadRecord, HeadRecordData>
{
    public List<HeadRecordData> HeadRecordData => Rows;

    protected override void OnChange(RecordMode mode, HeadRecordData? item) =>
        API.Event.Send(EventDefine.PortraitPhotos_Change, VarStores.Of(Rows.Count > 0));
}
