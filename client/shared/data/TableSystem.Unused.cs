namespace Ordovan.GameLogic.Net;

/// <summary>
/// Not in use: tables that the server sends in messages. The only one is received as an <see cref="AllianceList"/>. To
/// receive another one here, register its number of columns and a listener for its name.
/// </summary>
public sealed class TableSystem
{
    // Positions of the values in a server message.
    const int NameAt = 2;
    const int RowAt = 3;
    const int ColumnAt = 4;

    readonly Dictionary<string, HandlerList<ITable>> mRecords = [];
    readonly Dictionary<string, int> mRecordCols = [];

    /// <summary>Starts to receive the server's messages about tables.</summary>
    public void RegistCallback(NetReciveManager recived)
    {
        On(ServerMsgDefine.SERVER_CUSTOMMSG_VIRTUALREC_ADD, 3, (table, name, args, rows, cols, start) =>
            table.on_table_add(name, args, rows, cols, start)
        );
        On(ServerMsgDefine.SERVER_CUSTOMMSG_VIRTUALREC_ADD_ROW, 4, (table, name, args, rows, cols, start) =>
            table.on_table_add_single(name, args, args.GetInt(RowAt), rows, cols, start)
        );
        On(ServerMsgDefine.SERVER_CUSTOMMSG_VIRTUALREC_CLEAR, 3, (table, name, args, _, _, start) =>
            table.on_table_clear(name, args, start)
        );
        On(ServerMsgDefine.SERVER_CUSTOMMSG_VIRTUALREC_UPDATE, 5, (table, name, args, rows, cols, start) =>
            table.on_table_change_single(name, args, args.GetInt(RowAt), args.GetInt(ColumnAt), rows, cols, start)
        );
        On(ServerMsgDefine.SERVER_CUSTOMMSG_VIRTUALREC_UPDATE_ROW, 4, (table, name, args, rows, cols, start) =>
            table.on_table_change(name, args, args.GetInt(RowAt), rows, cols, start)
        );
        On(ServerMsgDefine.SERVER_CUSTOMMSG_VIRTUALREC_REMOVE_ROW, 4, (table, name, args, rows, cols, start) =>
            table.on_table_delete(name, args, args.GetInt(RowAt), rows, cols, start)
        );

        void On(int message, int valuesAt, Action<ITable, string, VarStore, int, int, int> call) =>
            recived.RegistCustomCallback(message, args =>
            {
                var name = args.GetString(NameAt);
                if (!mRecordCols.TryGetValue(name, out var cols))
                    return;
                var rows = Math.Max(0, args.GetCount() - valuesAt) / cols;
                mRecords.GetValueOrDefault(name)?.CallAll(table => call(table, name, args, rows, cols, valuesAt));
            });
    }

    public void RegistTableCallback(string tableName, ITable table)
    {
        if (!mRecords.TryGetValue(tableName, out var tables))
            mRecords.Add(tableName, tables = new());
        tables.AddOnce(table);
    }

    public void UnRegistTableCallback(string tableName, ITable table) =>
        mRecords.GetValueOrDefault(tableName)?.Remove(table);

    /// <summary>Starts to receive a table. Its messages can't be read without the number of columns.</summary>
    public void AppendTables(string tableName, int cols) => mRecordCols[tableName] = Math.Max(1, cols);

    /// <summary>Stops receiving a table. Its listeners stay registered.</summary>
    public void RemoveTables(string tableName) => mRecordCols.Remove(tableName);

    public void Clear()
    {
        mRecords.Clear();
        mRecordCols.Clear();
    }
}
