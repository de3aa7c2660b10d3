namespace Ordovan.GameLogic.Net;

/// <summary>A product, and how often the player has bought it.</summary>
public sealed class ChargeData : IRecordRow
{
    public string ProductID { get; set; } = "";

    public void SetData(VarStore vStore, int row)
    {
        ProductID = vStore.GetString();
        Count = vStore.GetInt();
    }

    // ---------- not in use

    public int Count { get; set; }
}

/// <summary>The record of the products that the player has bought.</summary>
public sealed class ChargeRecord() : Record<ChargeData>(RecordNameDefine.RECORDNAME_CHARGEITEMREC);
