namespace Ordovan.GameLogic.Net;

/// <summary>A technology that the player has researched.</summary>
public sealed class ScieTechFinishData : IRecordRow
{
    public int ScieTechID { get; set; }

    public void SetData(VarStore vStore, int row) => ScieTechID = vStore.GetInt();
}

/// <summary>The record of the technologies that the player has researched.</summary>
public sealed class ScieTechFinishRecord() : Record<ScieTechFinishData>(RecordNameDefine.RECORDNAME_SCIETECHFINISHREC);
