namespace Ordovan.GameLogic.Net;

/// <summary>The kinds of changes in a record.</summary>
public enum RecordMode
{
    /// <summary>All rows have arrived, and must be read again.</summary>
    INIT = 0,

    /// <summary>A row was added, or an existing row was read.</summary>
    ADD = 1,

    /// <summary>A row was removed.</summary>
    REMOVE = 2,

    /// <summary>A row may have changed.</summary>
    UPDATE = 3,

    /// <summary>All rows were removed.</summary>
    CLEAR = 4,
}

/// <summary>
/// A row of a record. It reads its values from the server's data one after the other, starting with its first column.
/// The columns are explained in common/records/records.tsv.
/// </summary>
public interface IRecordRow
{
    /// <summary>Reads the values of the row.</summary>
    /// <param name="row">The index of the row in the server's record.</param>
    void SetData(VarStore vStore, int row);
}

/// <summary>
/// Called when a record has changed. The item is null if several rows have changed together, or if a removed row is no
/// longer known.
/// </summary>
public delegate void DelegateFunction<TRecord, T>(RecordMode mode, TRecord record, T? item, int row);

/// <summary>A server record as a list of typed rows, with listeners for its changes.</summary>
/// <typeparam name="TRecord">The subclass itself, which is passed to the listeners.</typeparam>
public abstract class RecordRows<TRecord, T>(string recordName)
    where TRecord : RecordRows<TRecord, T>
    where T : class, new()
{
    readonly HandlerList<DelegateFunction<TRecord, T>> m_callbacks = new();

    /// <summary>The row in changes that are about the whole record.</summary>
    protected const int NoRow = -1;

    protected List<T> m_data { get; } = [];

    public string RecordName { get; } = recordName;

    /// <summary>The rows in the server's order. This is the list itself, not a copy.</summary>
    public List<T> Data => m_data;

    /// <summary>Adds a listener for changes, unless it is already registered.</summary>
    public void RegistCallback(DelegateFunction<TRecord, T> callback) => m_callbacks.AddOnce(callback);

    public void UnRegistCallback(DelegateFunction<TRecord, T> callback) => m_callbacks.Remove(callback);

    /// <summary>Removes all rows without notifying the listeners.</summary>
    public void Clear() => m_data.Clear();

    /// <summary>
    /// Reads the values of a row. Records override this if their rows aren't an <see cref="IRecordRow"/>.
    /// </summary>
    protected virtual void ReadItemData(int row, T item, VarStore vStore) => ((IRecordRow)item).SetData(vStore, row);

    /// <summary>Tells the listeners what has changed.</summary>
    protected void SendCallFunc(RecordMode mode, T? item, int row) =>
        m_callbacks.CallAll(callback => callback(mode, (TRecord)this, item, row));

    protected T Read(int row, T item, VarStore values)
    {
        values.Position = 0;
        ReadItemData(row, item, values);
        return item;
    }

    protected void ClearAll()
    {
        m_callbacks.Clear();
        m_data.Clear();
    }
}
