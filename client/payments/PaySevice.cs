namespace Ordovan.Core.Helpers;

/// <summary>
/// The connection between the game and the platform's store. Each answer goes to the handler of the latest request.
/// </summary>
public sealed partial class PaySevice : IPlatformService
{
    public delegate void OnCreateOrderHandler(string orderNo, string extra, string errorCode);
    public delegate void OnPayHandler(string status, string orderId, string errorMessage);
    public delegate void OnProductListHandler(List<IAPProductInfo> products);

    OnCreateOrderHandler? onCreateOrderHandler;
    OnPayHandler? onPayHandler;
    OnProductListHandler? onProductListHandler;

    public override void CreateService()
    {
        if (LaunchInfo.bAndroid)
            ListenToAndroidStore();
        else if (LaunchInfo.bIPhone)
            ListenToAppStore();
        else if (LaunchInfo.bUWP)
            RegisterHandler("OnPayForProductFinished", static _ => API.CommonUI.CloseWaitPanel());
        base.CreateService();
    }

    // ---------- desktop store

    public void UWPDoPay(string serial)
    {
        API.CommonUI.OpenWaitPanel(SystemWaitPanel.NoTimeout, SystemWaitPanel.PANEL_TYPE.TYPE_TIPS_BLOCK);
        InterOp.SendMessageToNative((int)InterOpCommand.PayCallBack, serial);
    }
}

/// <summary>A product in the platform's store.</summary>
public sealed class IAPProductInfo(string pId, string title, string desc, string price, string priceDesc)
{
    public string pId { get; } = pId;
    public string price { get; } = price;

    // ---------- not in use

    public string title { get; } = title;
    public string desc { get; } = desc;
    public string priceDesc { get; } = priceDesc;
}
