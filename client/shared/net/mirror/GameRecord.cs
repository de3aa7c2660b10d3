namespace ClientNet;

/// <summary>
/// One record of a server object: a table whose rows are lists of typed values, with one value per column.
/// </summary>
public sealed partial class GameRecord(RecData definition)
{
    readonly List<VarStore> rowSet = [];

    public string recName => definition.strName;

    public int GetRowCount() => rowSet.Count;

    public VarStore? GetRow(int row) => (uint)row < (uint)rowSet.Count ? rowSet[row] : null;

    /// <summary>Inserts a row at an index. Returns false if the index is beyond the end.</summary>
    public bool InsertRow(int row, VarStore values)
    {
        if ((uint)row > (uint)rowSet.Count)
            return false;
        rowSet.Insert(row, values);
        return true;
    }

    public bool DeleteRow(int row)
    {
        if ((uint)row >= (uint)rowSet.Count)
            return false;
        rowSet.RemoveAt(row);
        return true;
    }

    /// <summary>Removes all rows.</summary>
    public void ClearRow() => rowSet.Clear();

    /// <summary>
    /// Reads one cell. If it doesn't exist or isn't an int, this returns false and keeps the caller's value.
    /// </summary>
    public bool GetInt(int row, int col, ref int value) =>
        TryGet(row, col, VarType.VT_INT, ref value, static (cells, column) => cells.GetInt(column));

    /// <summary>
    /// Reads one cell. If it doesn't exist or has another type, this returns false and keeps the caller's value.
    /// </summary>
    bool TryGet<T>(int row, int col, byte kind, ref T value, Func<VarStore, int, T> read)
    {
        if (GetRow(row) is not { } cells || cells.GetVarType(col) != kind)
            return false;
        value = read(cells, col);
        return true;
    }
}
