namespace Ordovan.Core.Helpers;

// A purchase takes these steps:
// 1. GamePay asks the server whether the player can buy the product.
// 2. The payment of the platform gets an order from the store, and reports it to the server. At some stores only the
//    server can create orders, in CashierFeature.
// 3. The server records the order. Then the store asks the player for the money.
// 4. The store tells the server that the player has paid, and the server delivers the goods.
//
// The normal game for desktops counts as Android, see LaunchInfo.bAndroid, and pays through AbroadPay. It has no store:
// its platform SDK refuses to create orders (DesktopKit.Refusals.cs), so purchases end at step 2.

/// <summary>
/// The entry point for all purchases with real money. It passes them to the payment of the current platform.
/// </summary>
public sealed class GamePay
{
    readonly Subscriptions subscriptions = new();
    BasePay? mPay;

    /// <summary>
    /// The product that the player wants to buy, until the server has answered whether it can be bought.
    /// </summary>
    string requestedProduct = "";

    /// <summary>Prepares the payment when the player enters the game.</summary>
    public void Init()
    {
        var pay = mPay ??= CreateForPlatform();
        pay.Init();
        subscriptions.End();
        subscriptions.Receive<RecordedOrder>(PayShopCallBack.SC_PAY_PAYMENT_SERIAL, pay.OnOrderRecorded);
        subscriptions.Receive<ProductPermission>(PayShopCallBack.SC_PAY_CAN_PAY_ITEM, OnMayPay);
        subscriptions.Receive(PayShopCallBack.SC_PAY_GET_IDFA, pay.SendDeviceIds);
        subscriptions.Receive<string>(PayShopCallBack.NOTIFY_CONSUME_HUAWEI_POINT, pay.ConfirmDelivery);
        subscriptions.Receive<string>(PayShopCallBack.SC_GET_QQ_ORDER, pay.OnHallOrder);
        subscriptions.Receive<string>(PayShopCallBack.SC_STEAM_USERINFO, pay.ReadUserInfo);
    }

    /// <summary>Returns the text for a buy button: the price, or just "buy" if the product isn't sold.</summary>
    public static string PriceOf(string id) =>
        Helper.shopHelper.FindProduct(id)?.PriceNow ?? API.Text.GetUIString("UI_Buy");

    /// <summary>
    /// Asks the server whether the player can buy a product. Only then does the purchase start, so that the store
    /// doesn't create useless orders.
    /// </summary>
    public PayResult Pay(PaymentConfigData? data)
    {
        if (!LaunchInfo.bInternet)
        {
            API.CommonUI.ShowMsgBox(API.Text.GetUIString("PayPlatformRestrict"));
            return PayResult.NotSold;
        }
        if (data is null)
        {
            API.CommonUI.ShowSystemText(API.Text.GetUIString(PayOrders.NothingSold));
            return PayResult.NotSold;
        }
        if (!API.Role.Inited)
            return PayResult.RoleNotBound;
        requestedProduct = data.ID;
        Helper.Net.Send(ChargeNetStateType.CS_PAY_CAN_PAY_ITEM, data.ID);
        return PayResult.SUCCESS;
    }

    /// <summary>
    /// Continues the purchase if the server allows it. If not, the server has already told the player why.
    /// </summary>
    void OnMayPay(ProductPermission answer)
    {
        var product = answer.Product;
        if (product.Length == 0 || product != requestedProduct)
            return;
        requestedProduct = "";
        if (!answer.IsAllowed || mPay is null || Helper.shopHelper.FindProduct(product) is not { } data)
            return;
        var result = mPay.Pay(data);
        // Purchases that have begun normally are logged as warnings too.
        LogHelper.LogWarning(data.ID, "   ", data.Name, " result = ", result);
    }

    public string GetCurrency() => mPay?.Currency ?? "";

    static BasePay CreateForPlatform()
    {
        if (LaunchInfo.bIPhone)
            return new AppStorePay();
        if (LaunchInfo.bAndroid)
            return Config.strChannelUniqueName switch
            {
                HuaWeiChannelPay.ChannelId => new HuaWeiChannelPay(),
                VivoChannelPay.ChannelId => new VivoChannelPay(),
                MeiZuChannelPay.ChannelId => new MeiZuChannelPay(),
                UCChannelPay.ChannelId => new UCChannelPay(),
                AliChannelPay.ChannelId => new AliChannelPay(),
                QuorlChannelPay.ChannelId => new QuorlChannelPay(),
                OfficalChannelPay.ChannelId => new OfficalChannelPay(),
                XiaoQiChannelPay.ChannelId => new XiaoQiChannelPay(),
                SharkChannelPay.ChannelId => new SharkChannelPay(),
                YueYouChannelPay.ChannelId => new YueYouChannelPay(),
                "android_common" => new CommonChannelPay(),
                var channel => new AbroadPay(AbroadPay.IsChannel(channel)),
            };
        if (LaunchInfo.bQQ)
            return new WinPay();
        if (LaunchInfo.bSteam)
            return new SteamPay();
        return LaunchInfo.bUWP ? new UWPPay() : new PcPay();
    }
}
