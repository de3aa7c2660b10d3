namespace Ordovan.GameLogic.Net;

/// <summary>A portrait frame that the player owns.</summary>
public sealed class HeadFrameData : IRecordRow
{
    public int nID { get; set; }

    public void SetData(VarStore vStore, int row) => nID = vStore.GetShort();
}

/// <summary>
/// The record of the portrait frames that the player has gained. Frames that every player has are not in it.
/// </summary>
public sealed class HeadFrameRecord() : Record<HeadFrameData>(RecordNameDefine.RECORDNAME_HEADFRAME);
