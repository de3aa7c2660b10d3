namespace Ordovan.GameLogic.Net;

/// <summary>
/// The receiver of changes of one table. The arguments contain the values row by row, from startIndex on.
/// </summary>
public interface ITable
{
    /// <summary>Called when several rows have arrived, for example a whole new table.</summary>
    void on_table_add(string tableName, VarStore args, int iRows, int Cols, int startIndex);

    /// <summary>Called when a single row was added.</summary>
    void on_table_add_single(string tableName, VarStore args, int iRow, int Rows, int Cols, int startIndex);

    /// <summary>Called when a single cell has changed.</summary>
    void on_table_change_single(string tableName, VarStore args, int iRow, int Col, int Rows, int Cols, int startIndex);

    /// <summary>Called when a row has changed.</summary>
    void on_table_change(string tableName, VarStore args, int iRow, int Rows, int Cols, int startIndex);

    /// <summary>Called when all rows are replaced, for example because one was deleted.</summary>
    void on_table_delete(string tableName, VarStore args, int iRow, int Rows, int Cols, int startIndex);
    void on_table_clear(string tableName, VarStore args, int startIndex);
}
