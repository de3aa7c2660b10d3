namespace Ordovan.GameLogic.Net;

/// <summary>A province or a single area that is no longer covered by fog.</summary>
public sealed class UnlockFogAreaInfo : IRecordRow
{
    /// <summary>0 if the row is about a whole province. The server sends no other rows.</summary>
    public int nType { get; set; }

    /// <summary>The id of the province, despite the name.</summary>
    public ushort sAreaID { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        nType = vStore.GetShort();
        sAreaID = (ushort)vStore.GetInt();
    }
}

/// <summary>
/// The record of the provinces that are no longer covered by fog. Single areas are in the
/// <see cref="UnlockExpeditionAreaRecord"/>.
/// </summary>
public sealed class UnlockFogAreaRecord() : Record<UnlockFogAreaInfo>(RecordNameDefine.RECORDNAME_UNLOCKFOG_AREA);
