namespace Ordovan.GameLogic.Net;

/// <summary>
/// Hands each custom message of the server to those who registered for its number. The list of arguments begins with their
/// count and that number; it belongs to the receiver, so copy what you keep.
/// </summary>
public sealed class NetReciveManager
{
    public delegate void OnCustom(VarStore args);

    readonly Dictionary<int, HandlerList<OnCustom>> mCustoms = [];
    readonly TableSystem mTable = new();
    readonly VirtualObjectSystem mVirtualObj = new();

    public void Init()
    {
        Helper.Net.RegistRecvCallBack(NetEventCode.on_custom, OnRecivedHandler);
        mTable.RegistCallback(this);
        mVirtualObj.RegistCallback(this);
    }

    /// <summary>Tables and virtual objects go; the features stay registered.</summary>
    public void Reset()
    {
        mTable.Clear();
        mVirtualObj.Destroy();
    }

    public void Clear()
    {
        Reset();
        Helper.Net.UnRegistRecvCallBack(NetEventCode.on_custom);
        mCustoms.Clear();
    }

    public void Destroy() => Clear();

    /// <summary>The same handler counts once.</summary>
    public void RegistCustomCallback(int iCustomCmd, OnCustom fnCallback)
    {
        if (!mCustoms.TryGetValue(iCustomCmd, out var handlers)) mCustoms.Add(iCustomCmd, handlers = new());
        handlers.AddOnce(fnCallback);
    }

    public void UnRegistCustomCallback(int iCustomCmd, OnCustom fnCallback) => mCustoms.GetValueOrDefault(iCustomCmd)?.Remove(fnCallback);

    /// <summary>How many handlers wait in all: what a closed window must not leave behind.</summary>
    public int Count => mCustoms.Values.Sum(handlers => handlers.All.Length);

    public bool ContainsCustomCallBack(int iCustomCmd) => mCustoms.TryGetValue(iCustomCmd, out var handlers) && handlers.All.Length > 0;

    void OnRecivedHandler(VarStore args)
    {
        var id = args.GetInt(1);
        if (ContainsCustomCallBack(id)) mCustoms[id].CallAll(handler => handler(args));
        else LogHelper.LogWarning("Nobody waits for the server's message ", id);
    }

    // ---------- objects beside the player's own, such as cities

    public VirtualObject? FindVirtualObject(string objUID) => mVirtualObj.FindVirtualObject(objUID);

    /// <summary>Asks for an object and follows it from then on; the callback gets it once it is there.</summary>
    public bool CreateVirtualObject(string objUID, VirtualObjectSystem.OnCreateCallBack? CallBack) => mVirtualObj.CreateVirtualObject(objUID, CallBack);
    public bool FreshVirualObject(string objUID) => mVirtualObj.FreshVirualObject(objUID);
    public void ClearVirtualObject(string Cityuid) => mVirtualObj.ClearVirtualObject(Cityuid);

    // ---------- tables that come in messages, without an object

    public void AddTable(string strTableName, int nClos) => mTable.AppendTables(strTableName, nClos);
    public void RemoveTable(string strTableName) => mTable.RemoveTables(strTableName);
    public void RegistVirtualTableCallback(string tableName, ITable table) => mTable.RegistTableCallback(tableName, table);
    public void UnRegistVirtualTableCallback(string tableName, ITable table) => mTable.UnRegistTableCallback(tableName, table);
}
