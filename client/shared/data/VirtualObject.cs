namespace Ordovan.GameLogic.Net;

/// <summary>
/// Something on the server that the client asked to follow: named properties and tables. Which tables it has, its kind says.
/// </summary>
public abstract class VirtualObject(string uid) : PropertyHolder
{
    readonly Dictionary<string, Func<IVirtualTable>> mTableDataSet = [];
    readonly Dictionary<string, (IVirtualTable Table, int Columns)> mTableSet = [];
    readonly Dictionary<string, HandlerList<Action>> mPropCall = [];

    public string GetUID() => uid;

    /// <summary>The server's name for this kind of object.</summary>
    public abstract string GetObjectType();

    /// <summary>All tables that came are there.</summary>
    public virtual void Create() { }

    public virtual void OnDestroy()
    {
        mPropSet.Clear();
        mTableSet.Clear();
        mPropCall.Clear();
    }

    protected void RegisterRecord(string tableName, Func<IVirtualTable> make) => mTableDataSet[tableName] = make;

    public IVirtualTable? FindRecord(string tableName) => mTableSet.GetValueOrDefault(tableName).Table;
    public int GetTableCols(string tableName) => mTableSet.GetValueOrDefault(tableName).Columns;
    public IReadOnlyCollection<string> GetPropsName() => mPropSet.Keys;
    public IReadOnlyCollection<string> GetTablesName() => mTableSet.Keys;

    /// <summary>Takes a whole table; one that this kind of object does not know is passed over.</summary>
    public void SetRecord(string tableName, VarStore args, int rows, int columns, int startIndex)
    {
        if (mTableSet.TryGetValue(tableName, out var known)) known.Table.on_table_delete(tableName, args, 0, rows, columns, startIndex);
        else if (mTableDataSet.TryGetValue(tableName, out var make))
        {
            var table = make();
            mTableSet.Add(tableName, (table, columns));
            table.on_table_add(tableName, args, rows, columns, startIndex);
        }
    }

    // ---------- changes of single properties; a whole object that arrives tells nobody

    public void BindProp(string name, Action action, bool fisrtCall = false)
    {
        if (!mPropCall.TryGetValue(name, out var actions)) mPropCall.Add(name, actions = new());
        actions.Add(action);
        if (fisrtCall) action();
    }

    public void UnBindProp(string name, Action action) => mPropCall.GetValueOrDefault(name)?.Remove(action);

    public void CallBindProp(string name) => mPropCall.GetValueOrDefault(name)?.CallAll(action => action());
}

/// <summary>A typed table of a virtual object.</summary>
public interface IVirtualTable : ITable
{
    /// <summary>Forgets rows and listeners.</summary>
    void Destory();
}
