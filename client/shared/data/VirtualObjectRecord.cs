/*
 * Applies the server's table messages to the rows in m_data and reports what happened through
 * SendCallFunc. VirtualObjectSystem.OnTableChange picks the method by the kind of message and
 * passes where the cells begin. Each row is read from a store of its own, made by Cells. The list
 * is changed before the listeners are called, so they find the new rows in it.
 */
namespace Ordovan.GameLogic.Net;

/// <summary>A table of a virtual object as a list of typed rows.</summary>
public abstract class VirtualObjectRecord<T>(string recordName)
    : RecordRows<VirtualObjectRecord<T>, T>(recordName),
        IVirtualTable
    where T : class, new()
{
    public virtual void Destory() => ClearAll();

    public void on_table_add(string tableName, VarStore args, int iRows, int Cols, int startIndex)
    {
        // Rows lie one after another: with startIndex 8 and 3 columns, row 2 begins at 14.
        for (var row = 0; row < iRows; row++)
            SendCallFunc(RecordMode.ADD, Append(args, row, Cols, startIndex + row * Cols), row);
    }

    /// <summary>Adds a row, unless it already exists.</summary>
    public void on_table_add_single(string tableName, VarStore args, int iRow, int Rows, int Cols, int startIndex)
    {
        // An index already in the list is ignored, so a repeated message adds no duplicate: with 3
        // rows, index 2 does nothing. Rows is 0 when the message holds less than a full row.
        if (iRow >= m_data.Count && Rows > 0)
            SendCallFunc(RecordMode.ADD, Append(args, iRow, Cols, startIndex), iRow);
    }

    /// <summary>
    /// Col is ignored: the whole row is read again, so args must hold all its cells.
    /// </summary>
    public void on_table_change_single(
        string tableName,
        VarStore args,
        int iRow,
        int Col,
        int Rows,
        int Cols,
        int startIndex
    ) => on_table_change(tableName, args, iRow, Rows, Cols, startIndex);

    /// <summary>Updates a row. The row object stays the same and gets the new values.</summary>
    public void on_table_change(string tableName, VarStore args, int iRow, int Rows, int Cols, int startIndex)
    {
        // The cast turns a negative index into a huge one, so a single comparison rejects both -1
        // and Count.
        if ((uint)iRow < (uint)m_data.Count && Rows > 0)
            SendCallFunc(RecordMode.UPDATE, Read(iRow, m_data[iRow], Cells(args, Cols, startIndex)), iRow);
    }

    /// <summary>Replaces all rows with those in the message, for example after a row was deleted.</summary>
    public void on_table_delete(string tableName, VarStore args, int iRow, int Rows, int Cols, int startIndex)
    {
        m_data.Clear();
        for (var row = 0; row < Rows; row++)
            Append(args, row, Cols, startIndex + row * Cols);
        // Listeners are called only once the list is complete, so none sees it half filled.
        for (var row = 0; row < m_data.Count; row++)
            SendCallFunc(RecordMode.UPDATE, m_data[row], row);
        // The message doesn't say which row went, hence no item and NoRow.
        SendCallFunc(RecordMode.REMOVE, item: null, NoRow);
    }

    public void on_table_clear(string tableName, VarStore args, int startIndex)
    {
        m_data.Clear();
        SendCallFunc(RecordMode.CLEAR, item: null, NoRow);
    }

    T Append(VarStore args, int row, int columns, int startIndex)
    {
        var item = Read(row, new(), Cells(args, columns, startIndex));
        m_data.Add(item);
        return item;
    }

    /// <summary>
    /// Narrows the message to one row, so that reading starts at its first column: startIndex 7
    /// with 4 columns takes positions 7 to 10.
    /// </summary>
    static VarStore Cells(VarStore args, int columns, int startIndex)
    {
        var cells = VarStore.CreateVarStore();
        cells.Append(args, startIndex, columns);
        return cells;
    }
}
