namespace Ordovan.GameLogic.Net;

/// <summary>
/// An object on the server that the client follows, with named properties and tables. Each subclass defines which
/// tables it has.
/// </summary>
public abstract class VirtualObject(string uid) : PropertyHolder
{
    readonly Dictionary<string, Func<IVirtualTable>> mTableDataSet = [];
    readonly Dictionary<string, (IVirtualTable Table, int Columns)> mTableSet = [];
    readonly Dictionary<string, HandlerList<Action>> mPropCall = [];

    public string GetUID() => uid;

    /// <summary>Returns the server's name for this type of object.</summary>
    public abstract string GetObjectType();

    /// <summary>Called once, when the object has arrived with its tables.</summary>
    public virtual void Create() { }

    public virtual void OnDestroy()
    {
        mPropSet.Clear();
        mTableSet.Clear();
        mPropCall.Clear();
    }

    /// <summary>Defines a table that objects of this type can have.</summary>
    /// <param name="make">Creates the table when its rows arrive.</param>
    protected void RegisterRecord(string tableName, Func<IVirtualTable> make) => mTableDataSet[tableName] = make;

    /// <summary>Returns a table of the object, or null if it hasn't arrived.</summary>
    public IVirtualTable? FindRecord(string tableName) => mTableSet.GetValueOrDefault(tableName).Table;

    /// <summary>Returns the number of columns of a table, or 0 if it hasn't arrived.</summary>
    public int GetTableCols(string tableName) => mTableSet.GetValueOrDefault(tableName).Columns;

    /// <summary>
    /// Reads a whole table. If the object already has it, its rows are replaced. Tables that this type of object
    /// doesn't know are ignored.
    /// </summary>
    public void SetRecord(string tableName, VarStore args, int rows, int columns, int startIndex)
    {
        if (mTableSet.TryGetValue(tableName, out var existing))
            existing.Table.on_table_delete(tableName, args, iRow: 0, rows, columns, startIndex);
        else if (mTableDataSet.TryGetValue(tableName, out var make))
        {
            var table = make();
            mTableSet.Add(tableName, (table, columns));
            table.on_table_add(tableName, args, rows, columns, startIndex);
        }
    }

    // ---------- changes of single properties (not reported when the whole object arrives)

    public void BindProp(string name, Action action, bool fisrtCall = false)
    {
        if (!mPropCall.TryGetValue(name, out var actions))
            mPropCall.Add(name, actions = new());
        actions.Add(action);
        if (fisrtCall)
            action();
    }

    public void UnBindProp(string name, Action action) => mPropCall.GetValueOrDefault(name)?.Remove(action);

    /// <summary>Calls the actions that follow a property.</summary>
    public void CallBindProp(string name) => mPropCall.GetValueOrDefault(name)?.CallAll(action => action());

    // ---------- not in use

    public IReadOnlyCollection<string> GetPropsName() => mPropSet.Keys;

    public IReadOnlyCollection<string> GetTablesName() => mTableSet.Keys;
}

/// <summary>A typed table of a virtual object.</summary>
public interface IVirtualTable : ITable
{
    /// <summary>Removes all rows and listeners.</summary>
    void Destory();
}
