namespace Ordovan.GameLogic.Net;

/// <summary>
/// A province or a single area that the player has explored. The record can contain both, but this server only lists
/// provinces there. The client creates the rows about single areas itself, for the listeners of
/// <see cref="EventDefine.FogWarStateChange"/>.
/// </summary>
public sealed class UnlockFogAreaInfo : IRecordRow
{
    /// <summary>The type of rows about a single area. All others are about a whole province.</summary>
    public const int SingleArea = 1;

    public int nType { get; set; }

    /// <summary>The id of the province or the area.</summary>
    public ushort sAreaID { get; set; }

    public bool IsSingleArea => nType == SingleArea;

    public void SetData(VarStore vStore, int row)
    {
        nType = vStore.GetShort();
        sAreaID = (ushort)vStore.GetInt();
    }
}

/// <summary>
/// The record of the provinces that the player has explored as a whole. Single areas are in the
/// <see cref="UnlockExpeditionAreaRecord"/>.
/// </summary>
public sealed class UnlockFogAreaRecord() : Record<UnlockFogAreaInfo>(RecordNameDefine.RECORDNAME_UNLOCKFOG_AREA);
