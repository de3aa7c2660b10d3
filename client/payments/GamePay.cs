namespace Ordovan.Core.Helpers;

/// <summary>
/// The entry point for all purchases with real money. It passes them to the payment of the current platform.
/// </summary>
public sealed class GamePay
{
    const int Yes = 1;

    BasePay? mPay;

    /// <summary>
    /// The product that the player wants to buy, until the server has answered whether it can be bought.
    /// </summary>
    string asked = "";

    /// <summary>Prepares the payment when the player enters the game.</summary>
    public void Init()
    {
        (mPay ??= Choose()).Init();
        API.Recived.RegistCustomCallback(ServerMsgDefine.SERVER_CUSTOMMSG_PAY, OnGamePayCallBack);
    }

    /// <summary>Returns the text for a buy button: the price, or just "buy" if the product isn't sold.</summary>
    public static string PriceOf(string id) =>
        Helper.shopHelper.GetPaymentConfigData(id)?.PriceNow ?? API.Text.GetUIString("UI_Buy");

    /// <summary>
    /// Starts a purchase, or tells the player that it is impossible. The server is asked first, so that the store
    /// doesn't create useless orders.
    /// </summary>
    public PayResult Pay(PaymentConfigData? data)
    {
        if (!LaunchInfo.bInternet)
            API.CommonUI.ShowMsgBox(API.Text.GetUIString("PayPlatformRestrict"));
        else if (data is null)
            API.CommonUI.ShowSystemText(API.Text.GetUIString("UI_NothingSold"));
        else if (!API.Role.Inited)
            return PayResult.RoleNotBound;
        else
        {
            asked = data.ID;
            Helper.Net.Send(ChargeNetStateType.CS_PAY_CAN_PAY_ITEM, asked);
            return PayResult.SUCCESS;
        }
        return PayResult.NotSold;
    }

    /// <summary>
    /// Continues the purchase if the server allows it. If not, the server has already told the player why.
    /// </summary>
    void OnMayPay(VarStore args)
    {
        const int product = 3;
        const int answer = 4;
        if (args.GetCount() <= answer || asked.Length == 0 || args.GetString(product) != asked)
            return;
        asked = "";
        if (
            args.GetInt(answer) != Yes
            || Helper.shopHelper.GetPaymentConfigData(args.GetString(product)) is not { } data
        )
            return;
        LogHelper.LogWarning(data.ID, "   ", data.Name, " result = ", (mPay ??= Choose()).Pay(data));
    }

    public string GetCurrency() => mPay?.Currency ?? "";

    static BasePay Choose()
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

    void OnGamePayCallBack(VarStore args)
    {
        if (mPay is null || args.GetCount() < 3)
            return;
        switch ((PayShopCallBack)args.GetInt(2))
        {
            case PayShopCallBack.SC_PAY_PAYMENT_SERIAL:
                mPay.Pay_PamentSerial(args);
                break;
            case PayShopCallBack.SC_PAY_CAN_PAY_ITEM:
                OnMayPay(args);
                break;
            case PayShopCallBack.SC_PAY_GET_IDFA:
                mPay.Pay_GetIdfa(args);
                break;
            case PayShopCallBack.NOTIFY_CONSUME_HUAWEI_POINT:
                mPay.ConsumeHuaWeiPoint(args);
                break;
            case PayShopCallBack.SC_GET_QQ_ORDER:
                mPay.Pay_OrderBack(args);
                break;
            case PayShopCallBack.SC_STEAM_USERINFO:
                mPay.SteamUserInfo(args);
                break;
        }
    }
}
