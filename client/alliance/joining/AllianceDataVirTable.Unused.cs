namespace Ordovan.GameLogic.Service;

/// <summary>
/// Not in use: a receiver of <see cref="AllianceList"/> as a table. The server always sends it as a whole, so only
/// additions are handled.
/// </summary>
public sealed class AllianceDataVirTable : ITable
{
    /// <summary>The number of values in each row, which is a <see cref="ListedAlliance"/>.</summary>
    public static readonly int Columns = MessageFormat.PropertiesOf(typeof(ListedAlliance)).Count();

    public delegate void DelegateVirTableFunction(int mode, List<AllianceData> rows);
    public DelegateVirTableFunction? m_callbacks;

    /// <summary>Reads the alliances in a message from the server, and passes them to the callback.</summary>
    public void on_table_add(string tableName, VarStore args, int iRows, int Cols, int startIndex)
    {
        args.Position = startIndex;
        var rows = new List<AllianceData>();
        for (var i = 0; i < iRows; i++)
            rows.Add(AllianceData.From(args.Read<ListedAlliance>()));
        m_callbacks?.Invoke((int)RecordMode.ADD, rows);
    }

    /// <summary>Does nothing, because the server always sends the whole table.</summary>
    public void on_table_add_single(string tableName, VarStore args, int iRow, int Rows, int Cols, int startIndex) { }

    /// <summary>Does nothing, because the server always sends the whole table.</summary>
    public void on_table_change_single(
        string tableName,
        VarStore args,
        int iRow,
        int Col,
        int Rows,
        int Cols,
        int startIndex
    ) { }

    public void on_table_change(string tableName, VarStore args, int iRow, int Rows, int Cols, int startIndex) { }

    public void on_table_delete(string tableName, VarStore args, int iRow, int Rows, int Cols, int startIndex) { }

    public void on_table_clear(string tableName, VarStore args, int startIndex) { }
}
