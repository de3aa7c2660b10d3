/*
 * Looks up cells and rows in an object's records by the record's name. Apart from FindRecord,
 * which only tests the name, the methods fetch the record with GetRecord and hand the call to the
 * matching method of GameRecord, where the row and type checks are made. A missing record gives
 * false or null, the same result as a missing cell or row, so a caller that must tell them apart
 * has to ask FindRecord first.
 */
namespace ClientNet;

// Members that nothing calls yet.
public partial class GameObj
{
    /// <summary>
    /// Also true for a record without rows, and still true after onRemoveObject, which empties the
    /// records but leaves them in the set.
    /// </summary>
    public bool FindRecord(string name) => mRecordSet.ContainsKey(name);

    /// <summary>
    /// On false the caller's variable keeps its value, because GetByte assigns only once the row
    /// exists and the cell has the type VT_BYTE.
    /// </summary>
    public bool QueryRecordByte(string name, int row, int col, ref byte result) =>
        GetRecord(name)?.GetByte(row, col, ref result) ?? false;

    public bool QueryRecordShort(string name, int row, int col, ref short result) =>
        GetRecord(name)?.GetShort(row, col, ref result) ?? false;

    public bool QueryRecordInt(string name, int row, int col, ref int result) =>
        GetRecord(name)?.GetInt(row, col, ref result) ?? false;

    public bool QueryRecordInt64(string name, int row, int col, ref long result) =>
        GetRecord(name)?.GetInt64(row, col, ref result) ?? false;

    public bool QueryRecordFloat(string name, int row, int col, ref float result) =>
        GetRecord(name)?.GetFloat(row, col, ref result) ?? false;

    public bool QueryRecordDouble(string name, int row, int col, ref double result) =>
        GetRecord(name)?.GetDouble(row, col, ref result) ?? false;

    public bool QueryRecordString(string name, int row, int col, ref string result) =>
        GetRecord(name)?.GetString(row, col, ref result) ?? false;

    /// <summary>
    /// Reads VT_WIDESTR cells only; a VT_STRING cell gives false here and needs QueryRecordString.
    /// </summary>
    public bool QueryRecordStringW(string name, int row, int col, ref string result) =>
        GetRecord(name)?.GetWideStr(row, col, ref result) ?? false;

    public bool QueryRecordUniqueID(string name, int row, int col, ref UniqueID result) =>
        GetRecord(name)?.GetUniqueID(row, col, ref result) ?? false;

    /// <summary>Returns the first row with this key in the column.</summary>
    public VarStore? FindRecordRow(string name, int col, IVar key) => GetRecord(name)?.FindVarRow(col, key);

    /// <summary>
    /// Takes no column, unlike FindRecordRow: the key is compared with the first cell of the rows.
    /// </summary>
    public VarStore? FindRecordByteRow(string name, byte key) => GetRecord(name)?.FindByteRow(key);

    public VarStore? FindRecordShortRow(string name, short key) => GetRecord(name)?.FindShortRow(key);

    public VarStore? FindRecordIntRow(string name, int key) => GetRecord(name)?.FindIntRow(key);

    public VarStore? FindRecordInt64Row(string name, long key) => GetRecord(name)?.FindInt64Row(key);

    public VarStore? FindRecordFloatRow(string name, float key) => GetRecord(name)?.FindFloatRow(key);

    public VarStore? FindRecordDoubleRow(string name, double key) => GetRecord(name)?.FindDoubleRow(key);

    public VarStore? FindRecordStringRow(string name, string key) => GetRecord(name)?.FindStringRow(key);

    public VarStore? FindRecordWideStrRow(string name, string key) => GetRecord(name)?.FindWideStrRow(key);

    public VarStore? FindRecordUniqueIDRow(string name, UniqueID key) => GetRecord(name)?.FindUniqueIDRow(key);
}
