using System.Diagnostics.CodeAnalysis;

namespace ClientNet;

/// <summary>Not in use. The name of a property and its type in messages.</summary>
public sealed class Propetry(string name, int type)
{
    // ---------- not in use

    public string getPropName() => name;

    public int getPropType() => type;
}

/// <summary>
/// Not in use. The name of a record and the types of its columns in messages. Without columns the name is empty.
/// </summary>
public sealed class Record(string name, int maxCols)
{
    // ---------- not in use

    readonly int[] colType = new int[Math.Max(0, maxCols)];

    public string getRecordName() => colType.Length > 0 ? name : "";

    public int getMaxCols() => colType.Length;

    public int[] getColTypes() => colType;

    /// <summary>Returns the type of a column, or 0 beyond the last one.</summary>
    public int getColType(int col) => (uint)col < (uint)colType.Length ? colType[col] : 0;

    public bool setRecordColType(int col, int type)
    {
        if ((uint)col >= (uint)colType.Length)
            return false;
        colType[col] = type;
        return true;
    }
}

/// <summary>
/// Not in use. Definitions of properties and records, for tools that describe objects without a server and assign the
/// numbers themselves. The definitions of the current server are in <see cref="GameReceiver"/>.
/// </summary>
public sealed class GameRule
{
    // ---------- not in use

    static readonly GameRule gInstance = new();
    readonly Dictionary<int, Propetry> m_propertyTable = [];
    readonly Dictionary<int, Record> m_recordInfo = [];

    /// <summary>Adds a definition. It replaces an earlier one with the same number.</summary>
    static void Add<T>(Dictionary<int, T> table, int id, T type)
    {
        if (table.ContainsKey(id))
            LogHelper.LogWarning("Repeat protperty item is ", id);
        table[id] = type;
    }

    static bool Find<T>(Dictionary<int, T> table, int id, [NotNullWhen(true)] out T? type)
        where T : class
    {
        if (table.TryGetValue(id, out type))
            return true;
        LogHelper.LogWarning("has not found prop index ", id);
        return false;
    }

    public static GameRule getInstance() => gInstance;

    public Dictionary<int, Propetry> getPropTable() => m_propertyTable;

    public Dictionary<int, Record> getRecordInfo() => m_recordInfo;

    public void addPropTableItem(int id, Propetry type) => Add(m_propertyTable, id, type);

    public void addRecordItem(int id, Record type) => Add(m_recordInfo, id, type);

    public bool getPropTableItem(int id, [NotNullWhen(true)] out Propetry? type) => Find(m_propertyTable, id, out type);

    public bool getRecordItem(int id, [NotNullWhen(true)] out Record? type) => Find(m_recordInfo, id, out type);

    public void clearPropertyTab() => m_propertyTable.Clear();

    public void clearRecord() => m_recordInfo.Clear();
}
