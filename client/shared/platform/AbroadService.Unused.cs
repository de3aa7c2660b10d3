namespace Ordovan.Core.Helpers;

// Members that nothing calls yet.
public sealed partial class AbroadService
{
    const string Currency = "USD";
    const string DefaultLanguage = "en_US";

    /// <summary>
    /// Returns the system's language as a locale, or "en_US" if <see cref="LaunchInfo.bAndroid"/> is false.
    /// </summary>
    public string? GetSystemLanguage() =>
        LaunchInfo.bAndroid
            ? AndroidJavaBridge.CallStaticResult<string>(
                SdkMethod.GET_SYSTEMLANGUAGE,
                SdkMethod.ANDROID_QUORL_ABROAD_UPDATER
            )
            : DefaultLanguage;

    public void SetGameSysLanguage() => CallUpdater(SdkMethod.SET_SYSTEM_LANGUAGE);

    public void ShareFacebookLinkUrl(string contentUrl) => CallUpdater(SdkMethod.SHARE_FACEBOOK_LINK_URL, contentUrl);

    /// <summary>Creates an order in the platform's store. The handler gets the number of the order.</summary>
    public void AbroadCreateOrder(
        string serverID,
        string quorlAccountID,
        string productId,
        string productPrice,
        string productName,
        string extra,
        PaySevice.OnCreateOrderHandler? handler
    )
    {
        onCreateOrderHandler = handler;
        CallUpdater(
            SdkMethod.ABROAD_CREATE_ORDER,
            serverID,
            quorlAccountID,
            productId,
            productPrice,
            productName,
            Currency,
            extra
        );
    }

    /// <summary>Reports the player's new VIP level to the platform.</summary>
    public void AbroadCollectVipLevelUp(
        int vipLevel,
        string roleName,
        string roleID,
        string serverID,
        string serverName,
        string extra
    )
    {
        if (LaunchInfo.bAndroid)
            AndroidJavaBridge.CallObjectRegister(
                SdkMethod.ABROAD_COLLECT_VIP_LEVEL_UP,
                SdkMethod.ANDROID_QUORL_ABROAD_UPDATER,
                vipLevel,
                roleName,
                roleID,
                serverID,
                serverName,
                extra
            );
    }

    /// <summary>Restarts the program, or only ends it on iOS. Some editions do nothing.</summary>
    public void DoReStartApp()
    {
        if (LaunchInfo.bAndroid)
            CallMain(SdkMethod.DO_RESTART_APP);
        else if (LaunchInfo.bIPhone)
            API.Quit();
    }

    PaySevice.OnCreateOrderHandler? onCreateOrderHandler;

    void OnCreateOrderCallback(string data)
    {
        if (onCreateOrderHandler is null)
            return;
        if (LaunchInfo.bAndroid)
            onCreateOrderHandler(GetAndroidStr(data)[0], "", "");
        else if (LaunchInfo.bIPhone)
            // Not in use: this handler is only registered for Android. PaySevice receives the orders of iOS.
            PayServeriOS.OnGetQuorlOrderOfProduct(data, onCreateOrderHandler);
    }
}
