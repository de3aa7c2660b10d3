namespace Ordovan.GameLogic.Net;

// Members that nothing calls yet.
public sealed partial class VirtualObjectSystem
{
    /// <summary>
    /// Requests only some properties and tables of an object. If the object is already known, nothing is requested.
    /// </summary>
    public bool UpdateVirualObject(string uid, string[] properties, string[] tables, OnCreateCallBack? callback)
    {
        AddCallBack(uid, callback);
        if (mVirtualObjectSet.ContainsKey(uid))
            return true;
        var args = VarStore.CreateVarStore();
        args.AddInt((int)CitySyncOrders.Parts);
        args.AddString(uid);
        AddNames(args, properties);
        AddNames(args, tables);
        return Send(args);
    }

    /// <summary>Requests all known properties and tables of an object again.</summary>
    public bool FreshVirualObject(string uid)
    {
        if (FindVirtualObject(uid) is not { } obj)
            return false;
        var args = VarStore.CreateVarStore();
        args.AddString(uid);
        AddNames(args, obj.GetPropsName());
        AddNames(args, obj.GetTablesName());
        return Send(args);
    }

    static void AddNames(VarStore args, IReadOnlyCollection<string> names)
    {
        args.AddInt(names.Count);
        foreach (var name in names)
            args.AddString(name);
    }
}
