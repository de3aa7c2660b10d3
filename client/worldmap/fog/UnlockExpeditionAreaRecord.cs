namespace Ordovan.GameLogic.Net;

/// <summary>A single area that the player has explored.</summary>
public sealed class UnlockExpeditionAreaInfo : IRecordRow
{
    public ushort sAreaID { get; set; }

    public void SetData(VarStore vStore, int row) => sAreaID = (ushort)vStore.GetInt();
}

/// <summary>The record of the single areas that the player has explored.</summary>
public sealed class UnlockExpeditionAreaRecord()
    : Record<UnlockExpeditionAreaInfo>(RecordNameDefine.RECORDNAME_UNLOCKEXPLORE_AREA);
