namespace ClientNet;

/// <summary>
/// One record of a server object: a table whose rows are lists of typed values, value i being column i.
/// </summary>
public sealed class GameRecord(RecData definition)
{
    readonly List<VarStore> rowSet = [];

    public string recName => definition.strName;

    public int GetColcount() => definition.ColTypes.Length;
    public int GetRowCount() => rowSet.Count;
    public VarStore? GetRow(int row) => (uint)row < (uint)rowSet.Count ? rowSet[row] : null;

    /// <summary>Puts a row before that place; false for a place beyond the end.</summary>
    public bool InsertRow(int row, VarStore values)
    {
        if ((uint)row > (uint)rowSet.Count) return false;
        rowSet.Insert(row, values);
        return true;
    }

    public bool DeleteRow(int row)
    {
        if ((uint)row >= (uint)rowSet.Count) return false;
        rowSet.RemoveAt(row);
        return true;
    }

    public void ClearRow() => rowSet.Clear();

    /// <summary>The first row whose cell equals the key, read as the cell's kind.</summary>
    public VarStore? FindVarRow(int col, IVar key) => rowSet.Find(row => Same(row, col, key));

    static bool Same(VarStore row, int col, IVar key) => row.GetVarType(col) switch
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

    // One cell; false, and the caller's value stays, when there is none or it holds another kind of value.

    public bool GetByte(int row, int col, ref byte value) { var ok = Holds(row, col, VarType.VT_BYTE); if (ok) value = rowSet[row].GetByte(col); return ok; }
    public bool GetShort(int row, int col, ref short value) { var ok = Holds(row, col, VarType.VT_SHORT); if (ok) value = rowSet[row].GetShort(col); return ok; }
    public bool GetInt(int row, int col, ref int value) { var ok = Holds(row, col, VarType.VT_INT); if (ok) value = rowSet[row].GetInt(col); return ok; }
    public bool GetInt64(int row, int col, ref long value) { var ok = Holds(row, col, VarType.VT_INT64); if (ok) value = rowSet[row].GetInt64(col); return ok; }
    public bool GetFloat(int row, int col, ref float value) { var ok = Holds(row, col, VarType.VT_FLOAT); if (ok) value = rowSet[row].GetFloat(col); return ok; }
    public bool GetDouble(int row, int col, ref double value) { var ok = Holds(row, col, VarType.VT_DOUBLE); if (ok) value = rowSet[row].GetDouble(col); return ok; }
    public bool GetString(int row, int col, ref string value) { var ok = Holds(row, col, VarType.VT_STRING); if (ok) value = rowSet[row].GetString(col); return ok; }
    public bool GetWideStr(int row, int col, ref string value) { var ok = Holds(row, col, VarType.VT_WIDESTR); if (ok) value = rowSet[row].GetWideStr(col); return ok; }
    public bool GetUniqueID(int row, int col, ref UniqueID value) { var ok = Holds(row, col, VarType.VT_UNIQUEID); if (ok) value = rowSet[row].GetUniqueID(col); return ok; }

    bool Holds(int row, int col, byte kind) => GetRow(row)?.GetVarType(col) == kind;
}
