/*
 * Searches the rows of a record and reads single cells by type. There are two kinds of search:
 * FindVarRow takes any column and lets the cell's type decide the comparison, while the typed
 * methods go through Find, which looks at column 0 only and demands the exact type. The cell
 * getters rely on TryGet, so they share its rule that a failed read leaves the caller's value
 * alone.
 */
namespace ClientNet;

// Members that nothing calls yet.
public sealed partial class GameRecord
{
    /// <summary>Returns the first row whose first cell has the type and value of the key.</summary>
    VarStore? Find<T>(byte kind, T key, Func<VarStore, T> read)
        where T : IEquatable<T>
    {
        // The type is tested before the read, so the getter only runs on a cell of its own type.
        // Rows are scanned in index order, so the lowest index wins when keys repeat.
        foreach (var row in rowSet)
            if (row.GetVarType(0) == kind && read(row).Equals(key))
                return row;
        // Reached when the record is empty as well as when no row matches.
        return null;
    }

    /// <summary>
    /// The cell's type picks the getter for both sides, and the key's own type isn't checked.
    /// Floating-point cells are compared through Tools rather than with ==. A cell of a type not
    /// listed here, such as VT_BOOL, never matches.
    /// </summary>
    static bool CellEquals(VarStore row, int col, IVar key) =>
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
    public VarStore? FindVarRow(int col, IVar key) => rowSet.Find(row => CellEquals(row, col, key));

    /// <summary>
    /// A row that starts with a VT_INT cell of 5 isn't found by the byte key 5, because Find
    /// compares the types first.
    /// </summary>
    public VarStore? FindByteRow(byte key) => Find(VarType.VT_BYTE, key, static row => row.GetByte(0));

    public VarStore? FindShortRow(short key) => Find(VarType.VT_SHORT, key, static row => row.GetShort(0));

    public VarStore? FindIntRow(int key) => Find(VarType.VT_INT, key, static row => row.GetInt(0));

    public VarStore? FindInt64Row(long key) => Find(VarType.VT_INT64, key, static row => row.GetInt64(0));

    public VarStore? FindFloatRow(float key) => Find(VarType.VT_FLOAT, key, static row => row.GetFloat(0));

    /// <summary>
    /// Find uses Equals, so the match is exact, unlike the one in FindVarRow: a cell holding the
    /// result of 0.1 + 0.2 isn't found with the key 0.3.
    /// </summary>
    public VarStore? FindDoubleRow(double key) => Find(VarType.VT_DOUBLE, key, static row => row.GetDouble(0));

    public VarStore? FindStringRow(string key) => Find(VarType.VT_STRING, key, static row => row.GetString(0));

    public VarStore? FindWideStrRow(string key) => Find(VarType.VT_WIDESTR, key, static row => row.GetWideStr(0));

    public VarStore? FindUniqueIDRow(UniqueID key) => Find(VarType.VT_UNIQUEID, key, static row => row.GetUniqueID(0));

    /// <summary>
    /// The column is passed to the lambda as an argument, so that the lambda can be static and
    /// captures nothing.
    /// </summary>
    public bool GetByte(int row, int col, ref byte value) =>
        TryGet(row, col, VarType.VT_BYTE, ref value, static (cells, column) => cells.GetByte(column));

    public bool GetShort(int row, int col, ref short value) =>
        TryGet(row, col, VarType.VT_SHORT, ref value, static (cells, column) => cells.GetShort(column));

    public bool GetInt64(int row, int col, ref long value) =>
        TryGet(row, col, VarType.VT_INT64, ref value, static (cells, column) => cells.GetInt64(column));

    public bool GetFloat(int row, int col, ref float value) =>
        TryGet(row, col, VarType.VT_FLOAT, ref value, static (cells, column) => cells.GetFloat(column));

    public bool GetDouble(int row, int col, ref double value) =>
        TryGet(row, col, VarType.VT_DOUBLE, ref value, static (cells, column) => cells.GetDouble(column));

    public bool GetString(int row, int col, ref string value) =>
        TryGet(row, col, VarType.VT_STRING, ref value, static (cells, column) => cells.GetString(column));

    public bool GetWideStr(int row, int col, ref string value) =>
        TryGet(row, col, VarType.VT_WIDESTR, ref value, static (cells, column) => cells.GetWideStr(column));

    public bool GetUniqueID(int row, int col, ref UniqueID value) =>
        TryGet(row, col, VarType.VT_UNIQUEID, ref value, static (cells, column) => cells.GetUniqueID(column));

    /// <summary>
    /// Taken from the definition and not from the rows, so it is also valid while the record is
    /// empty.
    /// </summary>
    public int GetColcount() => definition.ColTypes.Length;
}
