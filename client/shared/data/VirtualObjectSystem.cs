namespace Ordovan.GameLogic.Net;

/// <summary>
/// Requests objects of the server such as the player's cities, keeps them up to date, and calls back when a requested
/// object has arrived.
/// </summary>
public sealed partial class VirtualObjectSystem
{
    /// <summary>Called when an object has arrived. It is null if the client doesn't know this type of object.</summary>
    public delegate void OnCreateCallBack(string uid, VirtualObject? obj);

    // Positions of the values in a server message.
    const int SyncAt = 2;
    const int UidAt = 3;
    const int NameAt = 4;
    const int FirstValuePosition = 5;

    readonly Dictionary<string, HandlerList<OnCreateCallBack>> mOnCreateDic = [];
    readonly Dictionary<string, VirtualObject> mVirtualObjectSet = [];
    readonly VirtualObjectFactory mVirtualObjectFactory = new();

    public void RegistCallback(NetReciveManager recived) =>
        recived.RegistCustomCallback(ServerMsgDefine.SERVER_CUSTOMMSG_CITY_SYN, OnCitySyn);

    /// <summary>Returns an object, or null if it hasn't arrived.</summary>
    public VirtualObject? FindVirtualObject(string uid) => mVirtualObjectSet.GetValueOrDefault(uid);

    // ---------- requests

    public bool CreateVirtualObject(string uid, OnCreateCallBack? callback)
    {
        AddCallBack(uid, callback);
        return Helper.Net.Send(CitySyncOrders.Whole, uid);
    }

    /// <summary>Calls back as soon as the object has arrived. If it is already here, that is now.</summary>
    void AddCallBack(string uid, OnCreateCallBack? callback)
    {
        if (callback == null)
            return;
        if (FindVirtualObject(uid) is { } obj)
            callback(uid, obj);
        else
        {
            if (!mOnCreateDic.TryGetValue(uid, out var callbacks))
                mOnCreateDic.Add(uid, callbacks = new());
            callbacks.Add(callback);
        }
    }

    /// <summary>Removes all objects except one.</summary>
    public void ClearVirtualObject(string keep)
    {
        foreach (var (uid, obj) in mVirtualObjectSet.ToArray())
            if (uid != keep && mVirtualObjectSet.Remove(uid))
                obj.OnDestroy();
    }

    public void Destroy()
    {
        ClearVirtualObject(keep: "");
        mOnCreateDic.Clear();
    }

    // ---------- server messages

    void OnCitySyn(VarStore args)
    {
        var uid = args.GetString(UidAt);
        var obj = FindVirtualObject(uid);
        switch (args.Get<CitySyncAnswers>(SyncAt))
        {
            case CitySyncAnswers.Shown when obj == null:
            case CitySyncAnswers.Renewed when obj == null:
                OnCreate(uid, args);
                break;
            case CitySyncAnswers.Renewed:
                Read(obj!, args);
                break;
            case CitySyncAnswers.Table when obj != null:
                OnTableChange(obj, args);
                break;
            case CitySyncAnswers.Property when obj != null && args.GetVar(FirstValuePosition) is { } value:
                obj.UpdateProperty(args.GetString(NameAt), value);
                obj.CallBindProp(args.GetString(NameAt));
                break;
        }
    }

    void OnCreate(string uid, VarStore args)
    {
        var obj = mVirtualObjectFactory.Create(args.GetString(NameAt), uid);
        if (obj != null)
        {
            mVirtualObjectSet.Add(uid, obj);
            Read(obj, args);
            obj.Create();
        }
        if (mOnCreateDic.Remove(uid, out var callbacks))
            callbacks.CallAll(callback => callback(uid, obj));
    }

    /// <summary>Reads the number of properties, their names and values, and then the tables.</summary>
    static void Read(VirtualObject obj, VarStore args)
    {
        var position = FirstValuePosition;
        var properties = args.GetInt(position++);
        for (var i = 0; i < properties && args.GetVar(position + 1) is { } value; i++)
        {
            obj.UpdateProperty(args.GetString(position), value);
            position += 2;
        }
        ReadTables(obj, args, position);
    }

    /// <summary>
    /// Reads the number of tables, and each table as its name, number of rows, number of columns and cells.
    /// </summary>
    static void ReadTables(VirtualObject obj, VarStore args, int position)
    {
        var tables = args.GetInt(position++);
        for (var i = 0; i < tables && position < args.GetCount(); i++)
        {
            var name = args.GetString(position);
            int rows = args.GetInt(position + 1);
            int columns = args.GetInt(position + 2);
            int firstCell = position + 3;
            if (rows < 0 || columns < 1 || (long)rows * columns > args.GetCount() - firstCell)
            {
                LogHelper.LogWarning("The table ", name, " of ", obj.GetUID(), " does not hold what it should.");
                return;
            }
            obj.SetRecord(name, args, rows, columns, firstCell);
            position = firstCell + rows * columns;
        }
    }

    static void OnTableChange(VirtualObject obj, VarStore args)
    {
        const int RowAt = FirstValuePosition + 1;
        var name = args.GetString(NameAt);
        if (obj.FindRecord(name) is not { } table)
            return;
        int columns = obj.GetTableCols(name);
        int row = args.GetInt(RowAt);
        int cells = args.GetCount() - RowAt;
        switch (args.Get<TableSync>(FirstValuePosition))
        {
            case TableSync.AddRow:
                table.on_table_add_single(name, args, row, (cells - 1) / columns, columns, RowAt + 1);
                break;
            case TableSync.RemoveRow:
                table.on_table_delete(name, args, iRow: 0, cells / columns, columns, RowAt);
                break;
            case TableSync.Clear:
                table.on_table_clear(name, args, RowAt);
                break;
            case TableSync.ChangeRow or TableSync.ChangeCell:
                table.on_table_change(name, args, row, (cells - 1) / columns, columns, RowAt + 1);
                break;
        }
    }
}
