/*
 * Sends purchase requests to the Android platform through CallMain, and handles the texts that
 * come back as named messages. ListenToAndroidStore must have registered the handlers before an
 * answer can be received. Requests for orders and prices keep their callback in
 * onCreateOrderHandler or onProductListHandler, which the App Store's methods share. Each field
 * holds one callback, so a newer request replaces the older one. Paying and consuming take no
 * callback, because their results go through the server or through messages of their own.
 */
using System.Text.Json.Nodes;

namespace Ordovan.Core.Helpers;

// Purchases in the stores of Android channels.
public sealed partial class PaySevice
{
    void ListenToAndroidStore()
    {
        RegisterHandler("OnAndroidRequestAppPriceResult", OnAndroidRequestAppPriceResult);
        // Callbacks get the order number first here, but the product id first from the App Store,
        // so one written for one store doesn't fit the other.
        RegisterHandler("onPaymentCreateOrderNo", data =>
        {
            // At least three parts are needed, and further ones are ignored: "77,abc," gives order
            // 77, extra abc and an empty error. With fewer parts the callback isn't called.
            if (data.Split(',') is [var order, var extra, var error, ..])
                onCreateOrderHandler?.Invoke(order, extra, error);
            else
                LogHelper.LogWarning("The store's order can't be read: ", data);
        });
        // Nothing to do: the server reports the result of the payment.
        foreach (var end in new string[] { "onPaySuccess", "onPayFail", "onPayCancel" })
            RegisterHandler(end, static _ => { });
        RegisterHandler("PLATFORM_CALLBACK_HUAWEI_PRODUCT_DELIVER", static data =>
        {
            // Only a message of exactly four parts is passed on: "a,b,c,2" sends the three texts
            // unchanged and 2 as a number.
            if (data.Split(',') is [var first, var second, var third, var count])
                Helper.Net.Send(ChargeNetStateType.Deliver_HuaWei_Product, first, second, third, Tolerant.Int(count));
        });
        RegisterHandler("PLATFORM_CALLBACK_HUAWEI_CONSUME_POINT_SUCCESS", static data =>
        {
            // The server needs only the token, which is the second of exactly two parts.
            if (data.Split(',') is [_, var token])
                Helper.Net.Send(ChargeNetStateType.Consume_HuaWei_Point, token);
        });
        RegisterHandler("PLATFORM_CALLBACK_HUAWEI_CONSUME_POINT_FAILED", static _ => { });
        RegisterHandler("PLATFORM_CALLBACK_HUAWEI_ONLINE_TIME_CHECK", PlayTime.Check);
        RegisterHandler("PLATFORM_CALLBACK_HUAWEI_CANT_CREATE_ORDER_BY_ADULT_FALSE", static _ =>
            API.CommonUI.ShowSystemText(API.Text.GetSysString("ErrorCode96015")) // "Your account can't buy this."
        );
    }

    public void ChannelCreateOrder(string serverId, string accountID, string extra, OnCreateOrderHandler handler)
    {
        // The callback is stored before the request goes out, so that even an answer during the
        // call would find it.
        onCreateOrderHandler = handler;
        if (LaunchInfo.bAndroid)
            CallMain("createOrder", serverId, accountID, extra);
    }

    /// <summary>
    /// Asks the store of an Android channel for an order, with the price. Does nothing on other platforms.
    /// </summary>
    public void ChannelCreateOrderNew(
        string serverId,
        string accountID,
        float price,
        string extra,
        OnCreateOrderHandler handler
    )
    {
        // This is the same field as in ChannelCreateOrder, so whichever method asks, the answer
        // goes to the latest callback.
        onCreateOrderHandler = handler;
        if (LaunchInfo.bAndroid)
            CallMain("createOrderNew", serverId, accountID, price, extra);
    }

    /// <summary>Asks the store of an Android channel for an order, with the price and the product's name.</summary>
    public void ChannelCreateOrderOffical(
        string serverId,
        string accountID,
        float price,
        string name,
        string extra,
        OnCreateOrderHandler handler
    )
    {
        onCreateOrderHandler = handler;
        if (LaunchInfo.bAndroid)
            CallMain("createOrderOffical", serverId, accountID, price, name, extra);
    }

    /// <summary>
    /// Differs from ChannelCreateOrderOffical in that the account's uid and the product id have
    /// parameters of their own, beside the extra text.
    /// </summary>
    public void ChannelCreateOrderOverseaOffical(
        string serverId,
        string accountID,
        string accountUid,
        string productId,
        float price,
        string name,
        string extra,
        OnCreateOrderHandler handler
    )
    {
        onCreateOrderHandler = handler;
        if (LaunchInfo.bAndroid)
            CallMain(
                SdkMethod.CHANNEL_CREATE_ORDER_OVERSEA_OFFICAL,
                serverId,
                accountID,
                accountUid,
                productId,
                price,
                name,
                extra
            );
    }

    /// <summary>Lets the player pay for an order in an Android store. The server reports the result.</summary>
    public void ChannelDoPay(
        string serial,
        string productId,
        int amout,
        float price,
        string productName,
        string desc,
        string userId,
        string fontUrl,
        string backUrl,
        string token,
        string channelOrder,
        string signature,
        string extra,
        string jsonStr
    )
    {
        // The arguments are passed by position, and twelve of the fourteen are strings, so the
        // compiler wouldn't notice if two were swapped.
        if (LaunchInfo.bAndroid)
            CallMain(
                "doPay",
                serial,
                productId,
                amout,
                price,
                productName,
                desc,
                userId,
                fontUrl,
                backUrl,
                token,
                channelOrder,
                signature,
                extra,
                jsonStr
            );
    }

    /// <summary>Confirms to the Huawei store that the goods were delivered.</summary>
    public void ConsumeHuaWeiPoint(string purchaseToken)
    {
        // The outcome comes back as one of the two CONSUME_POINT messages. Success sends the token
        // to the server, and failure does nothing.
        if (LaunchInfo.bAndroid)
            CallMain(SdkMethod.CONSUME_HUAWEI_POINT, purchaseToken);
    }

    /// <summary>Asks the Android store for the prices of products. They arrive at the handler.</summary>
    public void GetAndroidProductPrice(string pids, string types, OnProductListHandler handler)
    {
        // The two lists run in parallel: for ids "a;b" and types "0;1", product b has type 1. Both
        // must keep the same order and length.
        onProductListHandler = handler;
        if (LaunchInfo.bAndroid)
            CallMain(SdkMethod.GET_PRODUCT_PRICE, pids, types);
    }

    /// <summary>
    /// Turns the store's price list into products for the waiting callback. Titles and descriptions
    /// stay empty, because only the id and the price are read.
    /// </summary>
    void OnAndroidRequestAppPriceResult(string result)
    {
        // Anything that isn't read as a JSON array counts as an empty one, so the callback still
        // gets a list. The keys are in capitals, unlike those from the App Store.
        var prices = (Json.Read(result) as JsonArray ?? []).Select(static product => new IAPProductInfo(
            Json.Text(product, "PRODUCTID"),
            title: "",
            desc: "",
            Json.Text(product, "PRICE"),
            priceDesc: ""
        ));
        // Entries with an empty id are dropped, because their price couldn't be matched to a
        // product.
        onProductListHandler?.Invoke([.. prices.Where(static product => product.pId.Length > 0)]);
    }
}
