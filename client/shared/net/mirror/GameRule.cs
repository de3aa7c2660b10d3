using System.Diagnostics.CodeAnalysis;

namespace ClientNet;

/// <summary>A property: what it is called and how it travels.</summary>
public sealed class Propetry(string name, int type)
{
    public string getPropName() => name;
    public int getPropType() => type;
}

/// <summary>A record: what it is called and how each of its columns travels. Without a column it is empty.</summary>
public sealed class Record(string name, int maxCols)
{
    readonly int[] colType = new int[Math.Max(0, maxCols)];

    public string getRecordName() => colType.Length > 0 ? name : "";
    public int getMaxCols() => colType.Length;
    public int[] getColTypes() => colType;

    /// <summary>0 beyond the last column.</summary>
    public int getColType(int col) => (uint)col < (uint)colType.Length ? colType[col] : 0;

    public bool setRecordColType(int col, int type)
    {
        if ((uint)col >= (uint)colType.Length) return false;
        colType[col] = type;
        return true;
    }
}

/// <summary>
/// Definitions of properties and records by numbers of one's own, for tools that describe objects without a server. Those of the server that
/// one plays on lie in <see cref="GameReceiver"/>.
/// </summary>
public sealed class GameRule
{
    static readonly GameRule gInstance = new();

    readonly Dictionary<int, Propetry> m_propertyTable = [];
    readonly Dictionary<int, Record> m_recordInfo = [];

    public static GameRule getInstance() => gInstance;

    public Dictionary<int, Propetry> getPropTable() => m_propertyTable;
    public Dictionary<int, Record> getRecordInfo() => m_recordInfo;

    public void addPropTableItem(int id, Propetry type) => Add(m_propertyTable, id, type);
    public void addRecordItem(int id, Record type) => Add(m_recordInfo, id, type);
    public bool getPropTableItem(int id, [NotNullWhen(true)] out Propetry? type) => Find(m_propertyTable, id, out type);
    public bool getRecordItem(int id, [NotNullWhen(true)] out Record? type) => Find(m_recordInfo, id, out type);
    public void clearPropertyTab() => m_propertyTable.Clear();
    public void clearRecord() => m_recordInfo.Clear();

    /// <summary>The last one counts.</summary>
    static void Add<T>(Dictionary<int, T> table, int id, T type)
    {
        if (table.ContainsKey(id)) LogHelper.LogWarning("Repeat protperty item is ", id);
        table[id] = type;
    }

    static bool Find<T>(Dictionary<int, T> table, int id, [NotNullWhen(true)] out T? type) where T : class
    {
        if (table.TryGetValue(id, out type)) return true;
        LogHelper.LogWarning("has not found prop index ", id);
        return false;
    }
}
