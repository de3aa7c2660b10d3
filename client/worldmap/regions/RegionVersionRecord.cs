namespace Ordovan.GameLogic.Net;

/// <summary>The version of the server's data about a province.</summary>
public sealed class RegionVersionData : IRecordRow
{
    public int nProvinceId { get; set; }

    /// <summary>The version of the server's data about the province.</summary>
    public long uID { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        nProvinceId = vStore.GetInt();
        uID = vStore.GetInt64();
    }
}

/// <summary>The record of the versions of the server's data about the provinces.</summary>
public sealed class RegionVersionRecord() : Record<RegionVersionData>(RecordNameDefine.RECORDNAME_REGIONVERSION)
{
    /// <summary>Notifies the listeners only once for all new rows, because provinces are requested together.</summary>
    public override void on_record_add_row(GameRecord record, int nRow, int nRows)
    {
        for (var row = nRow; row < nRow + nRows; row++)
            Insert(record, row);
        SendCallFunc(RecordMode.ADD, item: null, row: 1);
    }
}
