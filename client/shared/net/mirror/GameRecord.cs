namespace ClientNet;

/// <summary>
/// One record of a server object: a table whose rows are lists of typed values, with one value per column.
/// </summary>
public sealed class GameRecord(RecData definition)
{
    readonly List<VarStore> rowSet = [];

    public string recName => definition.strName;

    public int GetColcount() => definition.ColTypes.Length;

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

    public void ClearRow() => rowSet.Clear();

    public bool GetInt(int row, int col, ref int value) =>
        Get(row, col, VarType.VT_INT, ref value, static (cells, at) => cells.GetInt(at));

    /// <summary>
    /// Reads one cell. If it doesn't exist or has another type, this returns false and keeps the caller's value.
    /// </summary>
    bool Get<T>(int row, int col, byte kind, ref T value, Func<VarStore, int, T> read)
    {
        if (GetRow(row) is not { } cells || cells.GetVarType(col) != kind)
            return false;
        value = read(cells, col);
        return true;
    }

    // ---------- not in use

    /// <summary>Returns the first row whose first cell has the type and value of the key.</summary>
    VarStore? Find<T>(byte kind, T key, Func<VarStore, T> read)
        where T : IEquatable<T>
    {
        foreach (var row in rowSet)
            if (row.GetVarType(0) == kind && read(row).Equals(key))
                return row;
        return null;
    }

    static bool Same(VarStore row, int col, IVar key) =>
        row.GetVarType(col) switch
        {
            VarType.VT_BYTE => row.GetByte(col) == key.GetByte(),
            VarType.VT_SHORT => row.GetShort(col) == key.GetShort(),
            VarType.VT_INT => row.GetInt(col) == key.GetInt(),
            VarType.VT_INT64 => row.GetInt64(col) == key.GetInt64(),
            VarType.VT_FLOAT => Tools.FloatEqual(row.GetFloat(col), key.GetFloat()),
            VarType.VT_DOUBLE => Tools.DoubleEqual(row.GetDouble(col), key.GetDouble()),
            VarType.VT_STRING => row.GetString(col) == key.GetString(),
            VarType.VT_WIDESTR => row.GetWideStr(col) == key.GetWideStr(),
            VarType.VT_UNIQUEID => row.GetUniqueID(col) == key.GetUniqueID(),
            _ => false,
        };

    /// <summary>
    /// Returns the first row whose cell equals the key. The key is converted to the type of the cell.
    /// </summary>
    public VarStore? FindVarRow(int col, IVar key) => rowSet.Find(row => Same(row, col, key));

    public VarStore? FindByteRow(byte key) => Find(VarType.VT_BYTE, key, static row => row.GetByte(0));

    public VarStore? FindShortRow(short key) => Find(VarType.VT_SHORT, key, static row => row.GetShort(0));

    public VarStore? FindIntRow(int key) => Find(VarType.VT_INT, key, static row => row.GetInt(0));

    public VarStore? FindInt64Row(long key) => Find(VarType.VT_INT64, key, static row => row.GetInt64(0));

    public VarStore? FindFloatRow(float key) => Find(VarType.VT_FLOAT, key, static row => row.GetFloat(0));

    public VarStore? FindDoubleRow(double key) => Find(VarType.VT_DOUBLE, key, static row => row.GetDouble(0));

    public VarStore? FindStringRow(string key) => Find(VarType.VT_STRING, key, static row => row.GetString(0));

    public VarStore? FindWideStrRow(string key) => Find(VarType.VT_WIDESTR, key, static row => row.GetWideStr(0));

    public VarStore? FindUniqueIDRow(UniqueID key) => Find(VarType.VT_UNIQUEID, key, static row => row.GetUniqueID(0));

    public bool GetByte(int row, int col, ref byte value) =>
        Get(row, col, VarType.VT_BYTE, ref value, static (cells, at) => cells.GetByte(at));

    public bool GetShort(int row, int col, ref short value) =>
        Get(row, col, VarType.VT_SHORT, ref value, static (cells, at) => cells.GetShort(at));

    public bool GetInt64(int row, int col, ref long value) =>
        Get(row, col, VarType.VT_INT64, ref value, static (cells, at) => cells.GetInt64(at));

    public bool GetFloat(int row, int col, ref float value) =>
        Get(row, col, VarType.VT_FLOAT, ref value, static (cells, at) => cells.GetFloat(at));

    public bool GetDouble(int row, int col, ref double value) =>
        Get(row, col, VarType.VT_DOUBLE, ref value, static (cells, at) => cells.GetDouble(at));

    public bool GetString(int row, int col, ref string value) =>
        Get(row, col, VarType.VT_STRING, ref value, static (cells, at) => cells.GetString(at));

    public bool GetWideStr(int row, int col, ref string value) =>
        Get(row, col, VarType.VT_WIDESTR, ref value, static (cells, at) => cells.GetWideStr(at));

    public bool GetUniqueID(int row, int col, ref UniqueID value) =>
        Get(row, col, VarType.VT_UNIQUEID, ref value, static (cells, at) => cells.GetUniqueID(at));
}
