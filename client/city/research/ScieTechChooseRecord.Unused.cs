namespace Ordovan.GameLogic.Net;

/// <summary>Not in use: a technology that the player can choose.</summary>
public sealed class ScieTechChooseData : IRecordRow
{
    public int ScieTechID { get; set; }

    public void SetData(VarStore vStore, int row) => ScieTechID = vStore.GetInt();
}

/// <summary>Not in use: the technologies that the player can choose.</summary>
public sealed class ScieTechChooseRecord() : Record<ScieTechChooseData>(RecordNameDefine.RECORDNAME_SCIETECHCHOOSEREC);
