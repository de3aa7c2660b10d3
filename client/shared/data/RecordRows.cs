namespace Ordovan.GameLogic.Net;

public enum RecordMode { INIT = 0, ADD = 1, REMOVE = 2, UPDATE = 3, CLEAR = 4 }

/// <summary>A row that reads itself from the server's values; the store stands at the first one.</summary>
public interface IRecordRow
{
    void SetData(VarStore vStore, int row);
}

/// <summary>Hears a change of a typed record. There is no item when all rows went.</summary>
public delegate void DelegateFunction<TRecord, T>(RecordMode mode, TRecord record, T? item, int row);

/// <summary>A record of the server as a list of typed rows, and those who want to know of its changes.</summary>
/// <typeparam name="TRecord">The kind of record that listeners are given.</typeparam>
public abstract class RecordRows<TRecord, T>(string recordName)
    where TRecord : RecordRows<TRecord, T>
    where T : class, new()
{
    readonly HandlerList<DelegateFunction<TRecord, T>> m_callbacks = new();

    protected List<T> m_data { get; } = [];

    public string RecordName { get; } = recordName;

    /// <summary>The list itself, in the server's order.</summary>
    public List<T> Data => m_data;

    public void RegistCallback(DelegateFunction<TRecord, T> callback) => m_callbacks.AddOnce(callback);
    public void UnRegistCallback(DelegateFunction<TRecord, T> callback) => m_callbacks.Remove(callback);

    /// <summary>Forgets the rows without telling anyone.</summary>
    public void Clear() => m_data.Clear();

    /// <summary>Rows that are not an <see cref="IRecordRow"/> are read here by their record.</summary>
    protected virtual void ReadItemData(int row, T item, VarStore vStore) => ((IRecordRow)item).SetData(vStore, row);

    protected void SendCallFunc(RecordMode mode, T? item, int row) => m_callbacks.CallAll(callback => callback(mode, (TRecord)this, item, row));

    protected T Read(int row, T item, VarStore values)
    {
        values.Position = 0;
        ReadItemData(row, item, values);
        return item;
    }

    protected void ForgetAll()
    {
        m_callbacks.Clear();
        m_data.Clear();
    }
}
