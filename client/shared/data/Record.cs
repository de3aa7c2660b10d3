namespace Ordovan.GameLogic.Net;

/// <summary>
/// A record that the server keeps for an object. It follows the server's changes as soon as it is created. <see
/// cref="QueryData"/> reads the existing rows and reports each of them.
/// </summary>
public abstract class ServerRecord<TRecord, T> : RecordRows<TRecord, T>, IRecord
    where TRecord : ServerRecord<TRecord, T>
    where T : class, new()
{
    readonly RecordOwner owner;

    protected ServerRecord(RecordOwner owner, string recordName)
        : base(recordName)
    {
        this.owner = owner;
        Helper.Net.Record.RegistRecordCallback(owner, recordName, this);
    }

    protected abstract GameObj? Source { get; }

    /// <summary>Reads the existing rows, reports each of them to the listeners, and returns their number.</summary>
    public int QueryData()
    {
        m_data.Clear();
        if (Source?.GetRecord(RecordName) is not { } record)
            return 0;
        on_record_add_row(record, nRow: 0, record.GetRowCount());
        return record.GetRowCount();
    }

    /// <summary>
    /// Starts to follow the server's record and reports each existing row. Can be called again after <see cref="End"/>.
    /// </summary>
    public void Begin(DelegateFunction<TRecord, T>? changed)
    {
        Helper.Net.Record.RegistRecordCallback(owner, RecordName, this);
        if (changed != null)
            RegistCallback(changed);
        QueryData();
    }

    /// <summary>
    /// Stops following the server's record, removes its rows here, and removes this listener. Other listeners stay
    /// registered.
    /// </summary>
    public void End(DelegateFunction<TRecord, T>? changed)
    {
        Helper.Net?.Record.UnRegistRecordCallback(owner, RecordName, this);
        if (changed != null)
            UnRegistCallback(changed);
        m_data.Clear();
    }

    /// <summary>Removes all rows and listeners, and stops following the server.</summary>
    public void Destory()
    {
        ClearAll();
        Helper.Net.Record.UnRegistRecordCallback(owner, RecordName, this);
    }

    public virtual void on_record_add_row(GameRecord record, int nRow, int nRows)
    {
        for (var row = nRow; row < nRow + nRows; row++)
            if (Insert(record, row) is { } item)
                SendCallFunc(RecordMode.ADD, item, row);
    }

    /// <summary>Reads a row from the server's record and adds it here. Returns null if it doesn't exist.</summary>
    protected T? Insert(GameRecord record, int row)
    {
        if (record.GetRow(row) is not { } values)
            return null;
        var item = Read(row, new(), values);
        m_data.Insert(Math.Min(row, m_data.Count), item);
        return item;
    }

    public void on_record_remove_row(GameRecord record, int nRow)
    {
        if (nRow >= m_data.Count)
            return;
        var item = m_data[nRow];
        m_data.RemoveAt(nRow);
        SendCallFunc(RecordMode.REMOVE, item, nRow);
    }

    /// <summary>
    /// Updates a row after a cell has changed. The row object stays the same and gets the new values.
    /// </summary>
    public void on_record_single_grid(GameRecord record, int nRow, int nCol)
    {
        if (nRow >= m_data.Count || record.GetRow(nRow) is not { } values)
            return;
        SendCallFunc(RecordMode.UPDATE, Read(nRow, m_data[nRow], values), nRow);
    }

    public void on_record_clear()
    {
        m_data.Clear();
        SendCallFunc(RecordMode.CLEAR, item: null, NoRow);
    }

    // ---------- not in use

    /// <summary>Removes all rows and listeners, but keeps following the server.</summary>
    public void Reset()
    {
        ClearAll();
        Helper.Net.Record.RegistRecordCallback(owner, RecordName, this);
    }
}

/// <summary>A record of the player's own object.</summary>
public abstract class Record<T>(string recordName) : ServerRecord<Record<T>, T>(RecordOwner.Player, recordName)
    where T : class, new()
{
    protected override GameObj? Source => Helper.Net.GetCurrentPlayer();
}

/// <summary>A record of a single thing that the player owns, such as the equipment of one hero.</summary>
public abstract class ViewObjRecord<T>(int viewID, int itemIndex, string recordName)
    : ServerRecord<ViewObjRecord<T>, T>(new(viewID, itemIndex), recordName)
    where T : class, new()
{
    public int ItemIndex { get; } = itemIndex;

    protected override GameObj? Source => Helper.Net.GetViewObj(viewID, ItemIndex);
}
