namespace Ordovan.GameLogic.Net;

/// <summary>A province that the player sees in full light.</summary>
public sealed class UnlockViewInfo : IRecordRow
{
    /// <summary>The id of the province, despite the name.</summary>
    public ushort sAreaID { get; set; }

    /// <summary>Not in use: the reason why the player sees the province.</summary>
    public int nSource { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        sAreaID = (ushort)vStore.GetInt();
        nSource = vStore.GetShort();
    }
}

/// <summary>The record of the provinces that the player sees in full light.</summary>
public sealed class UnlockViewRecord() : Record<UnlockViewInfo>(RecordNameDefine.RECORDNAME_UNLOCKVIEW_AREA);
