namespace Ordovan.GameLogic.Net;

/// <summary>A tax that the player has collected.</summary>
public sealed class TaxationData : IRecordRow
{
    public int TaxationNum { get; set; }

    public void SetData(VarStore vStore, int row) => TaxationNum = vStore.GetInt();
}

public sealed class TaxationGetRecord() : Record<TaxationData>(RecordNameDefine.RECORDNAME_TAXATIONGETRECORD);
