namespace Ordovan.GameLogic.Net;

/// <summary>A province that the player sees in full light.</summary>
public sealed class UnlockViewInfo : IRecordRow
{
    /// <summary>The id of the province.</summary>
    public ushort Province { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        Province = (ushort)vStore.GetInt();
        nSource = vStore.GetShort();
    }

    // ---------- not in use

    /// <summary>Another name for <see cref="Province"/>.</summary>
    public ushort sAreaID
    {
        get => Province;
        set => Province = value;
    }

    /// <summary>The reason why the player sees the province.</summary>
    public int nSource { get; set; }
}

/// <summary>The record of the provinces that the player sees in full light.</summary>
public sealed class UnlockViewRecord() : Record<UnlockViewInfo>(RecordNameDefine.RECORDNAME_UNLOCKVIEW_AREA);
