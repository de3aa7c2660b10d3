namespace Ordovan.GameLogic.Net;

/// <summary>An area that the player can see, and the reason for it.</summary>
public sealed class UnlockViewInfo : IRecordRow
{
    public ushort sAreaID { get; set; }
    public int nSource { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        sAreaID = (ushort)vStore.GetInt();
        nSource = vStore.GetShort();
    }
}

public sealed class UnlockViewRecord() : Record<UnlockViewInfo>(RecordNameDefine.RECORDNAME_UNLOCKVIEW_AREA);
