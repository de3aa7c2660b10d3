/*
 * Runs a purchase in three steps, each begun by a separate message. Pay requests an order,
 * OnAppStoreOrder reports it to the game server, and OnOrderRecorded opens the store's payment
 * once that server has answered. This class keeps nothing between the steps, so each callback
 * looks its product up again by the id it receives.
 */
using System.Text.Json.Nodes;

namespace Ordovan.Core.Helpers;

/// <summary>
/// Payment through the App Store. A payment server creates an order, the game server records it, and then the store
/// asks the player for the money.
/// </summary>
public sealed class AppStorePay : BasePay
{
    const int OrderNormal = 0;
    const int Quantity = 1;

    public override void Init() =>
        Helper.Sdk.Pay.iOSSaveUserInfoForPayInAppStore(
            API.Role.Account,
            API.Role.UniqueId,
            Helper.Sdk.Aided.GetDataFromDevice("ServerIP", defaultValue: ""),
            Config.gameId
        );

    /// <summary>
    /// SUCCESS means only that an order was requested. Errors in creating it arrive later, in
    /// OnAppStoreOrder.
    /// </summary>
    public override PayResult Pay(PaymentConfigData data)
    {
        Helper.Sdk.Pay.iOSCreateOrder(Account, Config.strDeviceCid, Server, data.ProductID, OnAppStoreOrder);
        return PayResult.SUCCESS;
    }

    static void OnAppStoreOrder(string pid, string orderId, string errorStr)
    {
        // An answer that can't be read has an empty order number, so it ends here and no order is
        // recorded.
        if (pid.Length == 0 || orderId.Length == 0)
            ShowError(errorStr);
        else if (Helper.shopHelper.FindProductOfStore(pid) is { } data)
            SendOrder(data, orderId, OrderNormal, Config.payCallBackURL);
    }

    public override void OnOrderRecorded(RecordedOrder order)
    {
        // SendOrder reported the game's own ID, so the search is by that and not by the store's id
        // as in OnAppStoreOrder. A product with an empty ProductID can't be requested from the
        // store.
        if (Helper.shopHelper.FindProduct(order.ProductOrPage) is not { ProductID.Length: > 0 } data)
        {
            ShowNotNow();
            return;
        }
        var extend = new JsonObject
        {
            ["CID"] = Config.strDeviceCid,
            ["IDFA"] = Config.strDeviceIDFA,
            ["roleUid"] = API.Role.UniqueId,
            ["useAid"] = "true",
        };
        Helper.Sdk.Pay.iOSDoPay(data.ProductID, Server, order.Number, Account, extend.ToJsonString(), (_, _, error) =>
            TrackPurchase(data, isPaid: error.Length == 0)
        );
    }

    /// <summary>Reports the result of a purchase to the channel's statistics.</summary>
    static void TrackPurchase(PaymentConfigData data, bool isPaid) =>
        Helper.Sdk.TrackChannel.ChannelTrackPurchase(
            type: data.ID,
            name: data.NameNow,
            id: data.ID,
            Quantity,
            channel: "appstore",
            currency: "￥",
            price: Tolerant.Int(data.MoneyCost),
            isPaid
        );
}
