namespace Ordovan.GameLogic.Net;

/// <summary>A tax collection of the current day.</summary>
public sealed class TaxationData : IRecordRow
{
    /// <summary>The copper that the player got from the tax collection.</summary>
    public int TaxationNum { get; set; }

    public void SetData(VarStore vStore, int row) => TaxationNum = vStore.GetInt();
}

/// <summary>The record of today's tax collections.</summary>
public sealed class TaxationGetRecord() : Record<TaxationData>(RecordNameDefine.RECORDNAME_TAXATIONGETRECORD);
