namespace Ordovan.GameLogic.Net;

/// <summary>An area that the player has explored.</summary>
public sealed class UnlockExpeditionAreaInfo : IRecordRow
{
    public ushort sAreaID { get; set; }

    public void SetData(VarStore vStore, int row) => sAreaID = (ushort)vStore.GetInt();
}

/// <summary>
/// The record of the single areas that the player has explored. Provinces without any fog are in another
/// record.
/// </summary>
public sealed class UnlockExpeditionAreaRecord()
    : Record<UnlockExpeditionAreaInfo>(RecordNameDefine.RECORDNAME_UNLOCKEXPLORE_AREA);
