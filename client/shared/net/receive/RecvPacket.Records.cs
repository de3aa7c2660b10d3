using static ClientNet.NetEventCode;

namespace ClientNet;

// The decoders for changes in records, the tables of an object.
sealed partial class RecvPacket
{
    /// <summary>
    /// The record that a message refers to: its owner, name and column types. Each kind of owner has its own five
    /// callback codes.
    /// </summary>
    readonly struct Target(OwnerKind kind, UniqueID ident, GameObj owner, RecData definition)
    {
        public readonly RecData Definition = definition;
        public readonly GameRecord? ExistingRecord = owner.GetRecord(definition.strName);

        public GameRecord GetOrAddRecord()
        {
            if (ExistingRecord != null)
                return ExistingRecord;
            var record = new GameRecord(Definition);
            owner.AddRecord2Set(record);
            return record;
        }

        /// <summary>Calls the callback for a change in this record. Always returns true.</summary>
        /// <param name="details">The numbers that say what has changed, such as the row.</param>
        public bool Raise(
            GameReceiver receiver,
            RecordEvent change,
            GameRecord? record = null,
            params ReadOnlySpan<int> details
        )
        {
            var args = VarStore.CreateVarStore();
            // The first values identify the owner. The scene needs none, because there is only one.
            switch (kind)
            {
                case OwnerKind.SceneObject:
                    args.AddUniqueID(ident);
                    break;
                case OwnerKind.ViewItem:
                    args.AddInt((int)ident.m_nIdent);
                    args.AddInt((int)ident.m_nSerial);
                    break;
                case OwnerKind.View:
                    args.AddInt((int)ident.m_nIdent);
                    break;
            }
            args.AddString(Definition.strName);
            if (record != null)
                args.AddObject(record);
            foreach (var detail in details)
                args.AddInt(detail);
            receiver.Excute_CallBack(callbackCodes[(int)kind][(int)change], args);
            return true;
        }
    }

    /// <summary>The kinds of changes in a record.</summary>
    enum RecordEvent
    {
        AddRow,
        RemoveRow,

        /// <summary>Cells have changed. Raised once for each message.</summary>
        Grid,

        /// <summary>Cells in one row have changed. Raised once for each row.</summary>
        SingleGrid,

        /// <summary>All rows were removed.</summary>
        Clear,
    }

    /// <summary>The callback codes by <see cref="OwnerKind"/> and <see cref="RecordEvent"/>.</summary>
    static readonly int[][] callbackCodes =
    [
        [on_record_add_row, on_record_remove_row, on_record_grid, on_record_single_grid, on_record_clear],
        [
            on_viewobj_record_add_row,
            on_viewobj_record_remove_row,
            on_viewobj_record_grid,
            on_viewobj_record_single_grid,
            on_viewobj_record_clear,
        ],
        [
            on_scene_record_add_row,
            on_scene_record_remove_row,
            on_scene_record_grid,
            on_scene_record_single_grid,
            on_scene_record_clear,
        ],
        [
            on_view_record_add_row,
            on_view_record_remove_row,
            on_view_record_grid,
            on_view_record_single_grid,
            on_view_record_clear,
        ],
    ];

    /// <summary>
    /// Reads which record a message refers to. Returns false if the message is too short, or if the owner or the record
    /// doesn't exist.
    /// </summary>
    bool ReadTarget(LoadArchive message, out Target target)
    {
        target = default;
        if (!message.ReadUInt8(out var kind) || !message.ReadObject(out var ident) || !message.ReadInt16(out var index))
            return false;
        GameObj? owner = (OwnerKind)kind switch
        {
            OwnerKind.SceneObject => client.GetSceneObj(ident),
            OwnerKind.ViewItem => client.GetViewObj((int)ident.m_nIdent, (int)ident.m_nSerial),
            OwnerKind.Scene => client.GetCurrentScene(),
            OwnerKind.View => client.GetView((int)ident.m_nIdent),
            _ => null,
        };
        if (owner == null || receiver.GetRecDataByIndex(index) is not { } definition)
            return false;
        target = new((OwnerKind)kind, ident, owner, definition);
        return true;
    }

    bool recvRecordAddRow(LoadArchive message)
    {
        if (
            !ReadTarget(message, out var target)
            || !message.ReadInt16(out var start)
            || !message.ReadInt16(out var rows)
        )
            return false;
        // Rows without columns take no space, so a short message could ask for any number of them.
        if (target.Definition.MinRowSize == 0 || !message.HasEnoughFor(rows, target.Definition.MinRowSize))
            return false;
        var record = target.GetOrAddRecord();
        if (start < 0 || start > record.GetRowCount())
            return false;
        var types = target.Definition.ColTypes;
        for (var i = 0; i < rows; i++)
        {
            var row = VarStore.CreateVarStore();
            for (var column = 0; column < types.Length; column++)
                if (!WireValue.ReadCell(message, types[column], row, column))
                    return false;
            record.InsertRow(start + i, row);
        }
        return target.Raise(receiver, RecordEvent.AddRow, record, start, rows);
    }

    /// <summary>Removes a row. The listeners are notified before that, while the row still exists.</summary>
    bool recvRecordDelRow(LoadArchive message)
    {
        if (
            !ReadTarget(message, out var target)
            || !message.ReadInt16(out var row)
            || target.ExistingRecord?.GetRow(row) == null
        )
            return false;
        target.Raise(receiver, RecordEvent.RemoveRow, target.ExistingRecord, row);
        return target.ExistingRecord.DeleteRow(row);
    }

    /// <summary>Changes single cells. Each changed row is reported once, after all cells have been updated.</summary>
    bool recvRecordGrid(LoadArchive message)
    {
        if (
            !ReadTarget(message, out var target)
            || !message.ReadInt16(out var cells)
            || !message.HasEnoughFor(cells, minSize: 4)
        )
            return false;
        if (target.ExistingRecord is not { } record)
            return false;
        var firstChangedColumns = new Dictionary<int, int>(); // by row
        var complete = true;
        for (var i = 0; i < cells && complete; i++)
        {
            complete = ReadCell(message, record, target.Definition.ColTypes, out var row, out var column);
            if (complete)
                firstChangedColumns.TryAdd(row, column);
        }
        foreach (var (row, column) in firstChangedColumns)
            target.Raise(receiver, RecordEvent.SingleGrid, record, row, column);
        return target.Raise(receiver, RecordEvent.Grid, record, cells) && complete;
    }

    static bool ReadCell(LoadArchive message, GameRecord record, byte[] types, out int row, out int column) =>
        message.ReadInt16(out row) & message.ReadUInt8(out column)
        && column < types.Length
        && record.GetRow(row) is { } values
        && WireValue.ReadCell(message, types[column], values, column);

    bool recvRecordClear(LoadArchive message)
    {
        if (!ReadTarget(message, out var target))
            return false;
        target.GetOrAddRecord().ClearRow();
        return target.Raise(receiver, RecordEvent.Clear);
    }
}
