namespace Ordovan.Core.Helpers;

/// <summary>
/// Functions for the international editions, such as orders in their stores, achievements, reviews, sharing and the
/// system's language.
/// </summary>
public sealed class AbroadService : IPlatformService
{
    const string Currency = "USD";
    const string DefaultLanguage = "en_US";

    PaySevice.OnCreateOrderHandler? onCreateOrderHandler;

    public override void CreateService()
    {
        if (PlatformConfigation.bAndroid)
        {
            RegisterHandler("onAbroadPaymentCreateOrderNo", OnCreateOrderCallback);
            RegisterHandler("OnGetSkuDetailsSucessful", OnGetSkuDetailsSucessCallback);
            RegisterHandler("OnGetSkuDetailsFailure", OnGetSkuDetailsFailureCallback);
        }
        base.CreateService();
    }

    public void SetGameSysLanguage() => CallUpdater(SdkMethod.SET_SYSTEM_LANGUAGE);

    /// <summary>
    /// Returns the system's language as a locale, or "en_US" if <see cref="PlatformConfigation.bAndroid"/> is false.
    /// </summary>
    public string? GetSystemLanguage() =>
        PlatformConfigation.bAndroid
            ? AndroidJavaBridge.CallStaticResult<string>(
                SdkMethod.GET_SYSTEMLANGUAGE,
                SdkMethod.ANDROID_QUORL_ABROAD_UPDATER
            )
            : DefaultLanguage;

    public void SetBillingLanguage(int language) => CallUpdater(SdkMethod.SETBILLINGLANGUAGE, language);

    /// <summary>Tells the platform that the player has earned one of its achievements.</summary>
    public void UnLockGoogleAward(string achievementId) => CallUpdater(SdkMethod.UNLOCK_GOOGLEAWARD, achievementId);

    /// <summary>Opens the platform's list of achievements.</summary>
    public void OnShowAchievements() => CallUpdater(SdkMethod.ONSHOW_ACHIEVEMENTS);

    /// <summary>Asks the player to review the game in the platform's store.</summary>
    public void OnShowReview()
    {
        if (PlatformConfigation.bAndroid)
            CallUpdater(SdkMethod.ON_SHOW_REVIEW);
        else if (PlatformConfigation.bUWP)
            InterOp.SendMessageToNative((int)InterOpCommand.PlayADCallBack, "Rate");
        else if (PlatformConfigation.bIPhone)
            iOSQuorlUnikit.ShowStoreReview();
    }

    /// <summary>
    /// Whether the player can share pictures with friends. The platform SDK for desktops doesn't support this.
    /// </summary>
    public bool SharesPictures =>
        LaunchInfo.bInternet
        && (
            PlatformConfigation.bAndroid && !AndroidJavaBridge.IsDesktop
            || PlatformConfigation.bIPhone && PhoneKit.Native is not null
        );

    public void SharePicture(string path)
    {
        if (PlatformConfigation.bIPhone)
            ShareServeriOS.iOSShareBigImageWithFacebook(path);
        else
            ShareFacebookLocalImage(path);
    }

    public void InitFacebookShare() => CallUpdater(SdkMethod.INIT_FACEBOOK_SHARE);

    public void ShareFacebookLocalImage(string imagePath) =>
        CallUpdater(SdkMethod.SHARE_FACEBOOK_LOCAL_IMAGE, imagePath);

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
        if (PlatformConfigation.bAndroid)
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
        if (PlatformConfigation.bAndroid)
            CallMain(SdkMethod.DO_RESTART_APP);
        else if (PlatformConfigation.bIPhone)
            API.Quit();
    }

    void OnCreateOrderCallback(string data)
    {
        if (onCreateOrderHandler is null)
            return;
        if (PlatformConfigation.bAndroid)
            onCreateOrderHandler(GetAndroidStr(data)[0], "", "");
        else if (PlatformConfigation.bIPhone)
            // Not in use: this handler is only registered for Android. PaySevice receives the orders of iOS.
            PayServeriOS.OnGetQuorlOrderOfProduct(data, onCreateOrderHandler);
    }

    /// <summary>Updates the prices in the shop with those from the platform's store.</summary>
    void OnGetSkuDetailsSucessCallback(string data)
    {
        LogHelper.Log("OnGetSkuDetailsSucessful, args:  ", data);
        Helper.shopHelper?.ChangeAndroidProductPrice(data);
    }

    void OnGetSkuDetailsFailureCallback(string data) => LogHelper.LogError("OnGetSkuDetailsFailure。 ", data);

    static void CallUpdater(string method, params object?[] objects)
    {
        if (PlatformConfigation.bAndroid)
            AndroidJavaBridge.CallStaticRegister(method, SdkMethod.ANDROID_QUORL_ABROAD_UPDATER, objects);
    }
}
