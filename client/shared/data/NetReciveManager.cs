namespace Ordovan.GameLogic.Net;

/// <summary>
/// Passes the server's custom messages to the handlers for their numbers. The first arguments are the number of
/// arguments and the message number. All handlers of a message share its arguments.
/// </summary>
public sealed class NetReciveManager
{
    public delegate void OnCustom(VarStore args);

    /// <summary>The position of the message's number in its arguments.</summary>
    const int NumberAt = 1;

    readonly Dictionary<int, HandlerList<OnCustom>> mCustoms = [];
    readonly TableSystem mTable = new();
    readonly VirtualObjectSystem mVirtualObj = new();

    public void Init()
    {
        Helper.Net.RegistRecvCallBack(NetEventCode.on_custom, OnRecivedHandler);
        mTable.RegistCallback(this);
        mVirtualObj.RegistCallback(this);
    }

    /// <summary>Drops all tables and virtual objects. The message handlers stay registered.</summary>
    public void Reset()
    {
        mTable.Clear();
        mVirtualObj.Destroy();
    }

    /// <summary>Drops all tables and virtual objects, and removes all message handlers.</summary>
    public void Clear()
    {
        Reset();
        Helper.Net.UnRegistRecvCallBack(NetEventCode.on_custom);
        mCustoms.Clear();
    }

    public void Destroy() => Clear();

    /// <summary>Registers a handler for a message number, unless it is already registered.</summary>
    public void RegistCustomCallback(int iCustomCmd, OnCustom fnCallback)
    {
        if (!mCustoms.TryGetValue(iCustomCmd, out var handlers))
            mCustoms.Add(iCustomCmd, handlers = new());
        handlers.AddOnce(fnCallback);
    }

    public void UnRegistCustomCallback(int iCustomCmd, OnCustom fnCallback) =>
        mCustoms.GetValueOrDefault(iCustomCmd)?.Remove(fnCallback);

    /// <summary>
    /// The total number of registered handlers. Tests use it to check that closed panels leave none behind.
    /// </summary>
    public int Count => mCustoms.Values.Sum(handlers => handlers.All.Length);

    public bool ContainsCustomCallBack(int iCustomCmd) =>
        mCustoms.TryGetValue(iCustomCmd, out var handlers) && handlers.All.Length > 0;

    void OnRecivedHandler(VarStore args)
    {
        var messageNumber = args.GetInt(NumberAt);
        if (ContainsCustomCallBack(messageNumber))
            mCustoms[messageNumber].CallAll(handler => handler(args));
        else
            LogHelper.LogWarning("Nobody waits for the server's message ", messageNumber);
    }

    // ---------- virtual objects, such as cities

    public VirtualObject? FindVirtualObject(string objUID) => mVirtualObj.FindVirtualObject(objUID);

    /// <summary>
    /// Requests an object and follows its changes. The callback gets the object when it has arrived, or now if it is
    /// already here.
    /// </summary>
    public bool CreateVirtualObject(string objUID, VirtualObjectSystem.OnCreateCallBack? CallBack) =>
        mVirtualObj.CreateVirtualObject(objUID, CallBack);

    // ---------- not in use

    public bool FreshVirualObject(string objUID) => mVirtualObj.FreshVirualObject(objUID);

    public void ClearVirtualObject(string Cityuid) => mVirtualObj.ClearVirtualObject(Cityuid);

    // Tables that are sent in messages and don't belong to an object.

    public void AddTable(string strTableName, int nClos) => mTable.AppendTables(strTableName, nClos);

    /// <summary>Stops receiving a table. Its listeners stay registered.</summary>
    public void RemoveTable(string strTableName) => mTable.RemoveTables(strTableName);

    /// <summary>
    /// Adds a listener for a table. It is only called after <see cref="AddTable"/> has registered the table's columns.
    /// </summary>
    public void RegistVirtualTableCallback(string tableName, ITable table) =>
        mTable.RegistTableCallback(tableName, table);

    public void UnRegistVirtualTableCallback(string tableName, ITable table) =>
        mTable.UnRegistTableCallback(tableName, table);
}
