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
        return Helper.Net.Send(
            CitySyncOrders.Parts,
            new CityParts
            {
                City = uid,
                Properties = [.. properties],
                Tables = [.. tables],
            }
        );
    }

    /// <summary>Requests all known properties and tables of an object again.</summary>
    public bool FreshVirualObject(string uid)
    {
        if (FindVirtualObject(uid) is not { } obj)
            return false;
        return Helper.Net.Send(
            ClientMsgDefine.CLIENT_CUSTOMMSG_CITY_SYN,
            new CityParts
            {
                City = uid,
                Properties = [.. obj.GetPropsName()],
                Tables = [.. obj.GetTablesName()],
            }
        );
    }
}
