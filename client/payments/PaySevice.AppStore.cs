using System.Text.Json.Nodes;

namespace Ordovan.Core.Helpers;

// Purchases in the App Store.
public sealed partial class PaySevice
{
    void ListenToAppStore()
    {
        RegisterHandler("OnGetProductsListFromAppStore", data =>
            OnGetProductsListFromAppStore(data, products => onProductListHandler?.Invoke(products))
        );
        RegisterHandler("OnGetQuorlOrderOfProduct", data =>
            PayServeriOS.OnGetQuorlOrderOfProduct(data, (product, order, error) =>
                onCreateOrderHandler?.Invoke(product, order, error)
            )
        );
        RegisterHandler("OnPayForProductFinished", data =>
        {
            var answer = Json.Read(data);
            onPayHandler?.Invoke(
                Json.Text(answer, "finishState"),
                Json.Text(answer, "quorlorderid"),
                Json.Text(answer, "errormsg")
            );
        });
    }

    public static void iOSInitPayFunction(string appid) =>
        PhoneKit.Run(() => PayServerDllImport.InitPayFunctionForiOS(appid));

    /// <summary>Asks the App Store for products and their prices. They arrive at the handler.</summary>
    /// <param name="pids">The products' IDs, separated by semicolons.</param>
    public void iOSGetProductsList(string pids, OnProductListHandler handler)
    {
        onProductListHandler = handler;
        PhoneKit.Run(() => PayServerDllImport.RequestProductsListFromAppStore(pids));
    }

    /// <summary>Creates an order for the App Store.</summary>
    /// <param name="handler">Gets the product id and the order number, in this order.</param>
    public void iOSCreateOrder(string aID, string cID, string serverID, string productID, OnCreateOrderHandler handler)
    {
        onCreateOrderHandler = handler;
        PhoneKit.Run(() => PayServerDllImport.RequestQuorlOrderOfProduct(aID, cID, serverID, productID));
    }

    /// <summary>Asks the player to pay for an order in the App Store.</summary>
    public void iOSDoPay(
        string productID,
        string gameServerID,
        string orderID,
        string accountID,
        string extend,
        OnPayHandler handler
    )
    {
        onPayHandler = handler;
        PhoneKit.Run(() =>
            PayServerDllImport.RequestPayForProduct(productID, gameServerID, orderID, accountID, extend)
        );
    }

    public void iOSSaveUserInfoForPayInAppStore(string account, string aid, string serverid, string gameid) =>
        PhoneKit.Run(() => PayServerDllImport.UnikitSaveUserInfoToLocal(account, aid, serverid, gameid));

    static void OnGetProductsListFromAppStore(string data, OnProductListHandler handler) =>
        handler([
            .. (Json.Read(data) as JsonArray ?? []).Select(static product => new IAPProductInfo(
                Json.Text(product, "ProductId"),
                Json.Text(product, "ProductName"),
                Json.Text(product, "ProductDes"),
                Json.Text(product, "Price"),
                priceDesc: ""
            )),
        ]);
}

/// <summary>The reader for the answers of the server that creates orders for the App Store.</summary>
public static class PayServeriOS
{
    /// <summary>Passes on a new order. If the answer can't be read, its order number is empty.</summary>
    public static void OnGetQuorlOrderOfProduct(string data, PaySevice.OnCreateOrderHandler handler)
    {
        var order = Json.Read(data);
        handler(Json.Text(order, "ProductId"), Json.Text(order, "Quorlorderid"), Json.Text(order, "Errorid"));
    }
}

/// <summary>The native functions of the App Store kit. On other platforms they do nothing.</summary>
public static partial class PayServerDllImport
{
    public static void InitPayFunctionForiOS(string appid) => PhoneKit.Call([appid]);

    public static void RequestProductsListFromAppStore(string pids) => PhoneKit.Call([pids]);

    public static void RequestQuorlOrderOfProduct(string aid, string cid, string serverid, string productid) =>
        PhoneKit.Call([aid, cid, serverid, productid]);

    public static void RequestPayForProduct(
        string productid,
        string serverid,
        string orderid,
        string aid,
        string extend
    ) => PhoneKit.Call([productid, serverid, orderid, aid, extend]);

    public static void UnikitSaveUserInfoToLocal(string account, string aid, string serverid, string gameid) =>
        PhoneKit.Call([account, aid, serverid, gameid]);
}
