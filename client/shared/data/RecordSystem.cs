using static ClientNet.NetEventCode;

namespace Ordovan.GameLogic.Net;

/// <summary>The receiver of changes of one record of a server object.</summary>
public interface IRecord
{
    /// <summary>Called after rows were added.</summary>
    /// <param name="nRow">The index of the first new row.</param>
    /// <param name="nRows">The number of new rows.</param>
    void on_record_add_row(GameRecord record, int nRow, int nRows);

    /// <summary>Called before the row is removed from the record.</summary>
    void on_record_remove_row(GameRecord record, int nRow);

    /// <summary>Called once for each row with changed cells.</summary>
    void on_record_single_grid(GameRecord record, int nRow, int nCol);
    void on_record_clear();
}

/// <summary>
/// The owner of a record: the player (or the scene), a <see cref="GameView"/>, or one item in it, such as a hero.
/// </summary>
public readonly record struct RecordOwner(int ViewID, int ItemIndex)
{
    public static readonly RecordOwner Player;
}

/// <summary>The distribution of each change of a record to the listeners for its name.</summary>
public sealed class RecordSystem
{
    readonly Dictionary<RecordOwner, Dictionary<string, HandlerList<IRecord>>> mRecords = [];
    Action? mRecordFinished;

    /// <summary>
    /// Whether rows of the player's records have arrived since the last call of <see cref="SetCreateRecordFinished"/>.
    /// </summary>
    public bool Finished { get; private set; }

    /// <summary>Adds a listener for an owner's record, unless it is already registered.</summary>
    public void RegistRecordCallback(RecordOwner owner, string strRecordName, IRecord record)
    {
        if (!mRecords.TryGetValue(owner, out var records))
            mRecords.Add(owner, records = []);
        if (!records.TryGetValue(strRecordName, out var list))
            records.Add(strRecordName, list = new());
        list.AddOnce(record);
    }

    public void UnRegistRecordCallback(RecordOwner owner, string strRecordName, IRecord record) =>
        ListenersOf(owner, strRecordName)?.Remove(record);

    /// <summary>
    /// Clears all records of an owner, because it was removed or will be sent again with all its rows.
    /// </summary>
    public void Empty(RecordOwner owner)
    {
        foreach (var listeners in mRecords.GetValueOrDefault(owner)?.Values.ToArray() ?? [])
            listeners.CallAll(static record => record.on_record_clear());
    }

    /// <summary>Clears all records of a <see cref="GameView"/> and of its items.</summary>
    public void EmptyView(int viewID)
    {
        foreach (var owner in mRecords.Keys.Where(owner => owner.ViewID == viewID).ToArray())
            Empty(owner);
    }

    HandlerList<IRecord>? ListenersOf(RecordOwner owner, string name) =>
        mRecords.GetValueOrDefault(owner)?.GetValueOrDefault(name);

    /// <summary>Removes all listeners.</summary>
    public void Clear() => mRecords.Clear();

    /// <summary>Runs the action once, when the next rows of one of the player's records arrive.</summary>
    public void SetCreateRecordFinished(Action action)
    {
        mRecordFinished = action;
        Finished = false;
    }

    /// <summary>Starts to receive the server's messages about records.</summary>
    public void RegistCallback(NetHelper helper)
    {
        foreach (var (code, kind, change) in codes)
            helper.RegistRecvCallBack(code, args => Dispatch(kind, change, args));
    }

    /// <summary>Stops receiving the server's messages about records.</summary>
    public void UnRegistCallback(NetHelper helper)
    {
        foreach (var (code, _, _) in codes)
            helper.UnRegistRecvCallBack(code);
    }

    /// <summary>The kinds of changes in a record.</summary>
    enum Change
    {
        AddRow,
        RemoveRow,
        ChangeRow,
        Clear,
    }

    /// <summary>The code of each message about a record, with the kind of the record's owner and of the change.</summary>
    static readonly (int Code, OwnerKind Kind, Change Change)[] codes =
    [
        (on_record_add_row, OwnerKind.SceneObject, Change.AddRow),
        (on_record_remove_row, OwnerKind.SceneObject, Change.RemoveRow),
        (on_record_single_grid, OwnerKind.SceneObject, Change.ChangeRow),
        (on_record_clear, OwnerKind.SceneObject, Change.Clear),
        (on_scene_record_add_row, OwnerKind.Scene, Change.AddRow),
        (on_scene_record_remove_row, OwnerKind.Scene, Change.RemoveRow),
        (on_scene_record_single_grid, OwnerKind.Scene, Change.ChangeRow),
        (on_scene_record_clear, OwnerKind.Scene, Change.Clear),
        (on_view_record_add_row, OwnerKind.View, Change.AddRow),
        (on_view_record_remove_row, OwnerKind.View, Change.RemoveRow),
        (on_view_record_single_grid, OwnerKind.View, Change.ChangeRow),
        (on_view_record_clear, OwnerKind.View, Change.Clear),
        (on_viewobj_record_add_row, OwnerKind.ViewItem, Change.AddRow),
        (on_viewobj_record_remove_row, OwnerKind.ViewItem, Change.RemoveRow),
        (on_viewobj_record_single_grid, OwnerKind.ViewItem, Change.ChangeRow),
        (on_viewobj_record_clear, OwnerKind.ViewItem, Change.Clear),
    ];

    void Dispatch(OwnerKind kind, Change change, VarStore args)
    {
        var owner = kind switch
        {
            OwnerKind.View => new RecordOwner(ViewID: args.GetInt(0), ItemIndex: 0),
            OwnerKind.ViewItem => new RecordOwner(ViewID: args.GetInt(0), ItemIndex: args.GetInt(1)),
            _ => RecordOwner.Player,
        };
        // The number of values in front of the record's name depends on the kind of its owner.
        var nameIndex = kind switch
        {
            OwnerKind.Scene => 0,
            OwnerKind.ViewItem => 2,
            _ => 1,
        };
        var record = (GameRecord?)args.GetObject(nameIndex + 1);
        var row = args.GetInt(nameIndex + 2);
        var countOrColumn = args.GetInt(nameIndex + 3);
        ListenersOf(owner, args.GetString(nameIndex))
            ?.CallAll(listener =>
            {
                switch (change)
                {
                    case Change.AddRow:
                        listener.on_record_add_row(record!, row, countOrColumn);
                        break;
                    case Change.RemoveRow:
                        listener.on_record_remove_row(record!, row);
                        break;
                    case Change.ChangeRow:
                        listener.on_record_single_grid(record!, row, countOrColumn);
                        break;
                    case Change.Clear:
                        listener.on_record_clear();
                        break;
                }
            });
        if (kind == OwnerKind.SceneObject && change == Change.AddRow)
            ReportFirstRows();
    }

    void ReportFirstRows()
    {
        if (Finished)
            return;
        Finished = true;
        var action = mRecordFinished;
        mRecordFinished = null;
        action?.Invoke();
    }
}
