namespace Ordovan.Core.Helpers;

/// <summary>
/// Functions for the international editions: achievements and reviews in their stores, prices and sharing.
/// </summary>
public sealed partial class AbroadService : IPlatformService
{
    public override void CreateService()
    {
        if (LaunchInfo.bAndroid)
        {
            // The game doesn't create orders here yet, so this answer never comes.
            RegisterHandler("onAbroadPaymentCreateOrderNo", OnCreateOrderCallback);
            RegisterHandler("OnGetSkuDetailsSucessful", OnGetSkuDetailsSucessCallback);
            RegisterHandler("OnGetSkuDetailsFailure", OnGetSkuDetailsFailureCallback);
        }
        base.CreateService();
    }

    public void SetBillingLanguage(int language) => CallUpdater(SdkMethod.SETBILLINGLANGUAGE, language);

    /// <summary>Tells the platform that the player has earned one of its achievements.</summary>
    public void UnLockGoogleAward(string achievementId) => CallUpdater(SdkMethod.UNLOCK_GOOGLEAWARD, achievementId);

    /// <summary>Opens the platform's list of achievements.</summary>
    public void OnShowAchievements() => CallUpdater(SdkMethod.ONSHOW_ACHIEVEMENTS);

    /// <summary>Asks the player to review the game in the platform's store.</summary>
    public void OnShowReview()
    {
        if (LaunchInfo.bAndroid)
            CallUpdater(SdkMethod.ON_SHOW_REVIEW);
        else if (LaunchInfo.bUWP)
            InterOp.SendMessageToNative((int)InterOpCommand.PlayADCallBack, "Rate");
        else if (LaunchInfo.bIPhone)
            iOSQuorlUnikit.ShowStoreReview();
    }

    /// <summary>
    /// Whether the player can share pictures with friends. The platform SDK for desktops doesn't support this.
    /// </summary>
    public bool SharesPictures =>
        LaunchInfo.bInternet
        && (LaunchInfo.bAndroid && !AndroidJavaBridge.IsDesktop || LaunchInfo.bIPhone && PhoneKit.Native is not null);

    public void SharePicture(string path)
    {
        if (LaunchInfo.bIPhone)
            ShareServeriOS.iOSShareBigImageWithFacebook(path);
        else
            ShareFacebookLocalImage(path);
    }

    public void InitFacebookShare() => CallUpdater(SdkMethod.INIT_FACEBOOK_SHARE);

    public void ShareFacebookLocalImage(string imagePath) =>
        CallUpdater(SdkMethod.SHARE_FACEBOOK_LOCAL_IMAGE, imagePath);

    /// <summary>Updates the prices in the shop with those from the platform's store.</summary>
    void OnGetSkuDetailsSucessCallback(string data)
    {
        LogHelper.Log("OnGetSkuDetailsSucessful, args:  ", data);
        Helper.shopHelper?.ChangeAndroidProductPrice(data);
    }

    void OnGetSkuDetailsFailureCallback(string data) => LogHelper.LogError("OnGetSkuDetailsFailure。 ", data);

    static void CallUpdater(string method, params object?[] objects)
    {
        if (LaunchInfo.bAndroid)
            AndroidJavaBridge.CallStaticRegister(method, SdkMethod.ANDROID_QUORL_ABROAD_UPDATER, objects);
    }
}
