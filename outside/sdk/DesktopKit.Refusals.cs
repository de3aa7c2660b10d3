namespace Outside.Sdk;

/// <summary>What the kits of other platforms can do and this one cannot.</summary>
public sealed partial class DesktopKit
{
    /// <summary>The game shows the text of this error: there is no store.</summary>
    const string NoStore = "96099";

    const string Refused = "not offered";

    /// <summary>Asked for, these answer as the real ones do when they refuse.</summary>
    void AddRefusals()
    {
        foreach (var order in (string[])["createOrder", "createOrderNew", "createOrderOffical", "createOrderOverseaOffical"])
            Refuse(order, "onPaymentCreateOrderNo", $",,{NoStore}");
        Refuse("abroadCreateOrder", "onAbroadPaymentCreateOrderNo", $",,{NoStore}");
        Refuse("doPay", "onPayFail", NoStore);
        Refuse("getSkuDetails", "OnGetSkuDetailsFailure", Refused);
        Refuse("login", "onLoginFail", $"{Refused},,");
        Refuse("switchAccount", "onSwitchAccountFail", Refused);
        Refuse("clearBackgroundProcess", "onClearBackgroundProcessFinish", "False,0,0");
        Refuse("sendUpdateInfo", "onSendUpdateInfo", $"False,{Refused}");
        Refuse("sendkartunToServer", "onSendkartunToServer", $"False,{Refused}");
        Refuse("uploadLogFile", "onUploadLogFile", $"False,{Refused},0");
        Refuse("uploadLogFileByZip", "onUploadLogFileByZip", $"False,{Refused},0");
        Refuse("syncUploadLogFileByZip", "onSyncUploadLogFileByZip", $"False,{Refused},0");
        methods["requestPermission"] = a => Do(() => Send("onRequestPermission", "False," + Text(a, 0)));
        methods["requestPermissionNew"] = a => Do(() => Send("onRequestPermissionNew", "False," + Text(a, 0)));
    }

    void Refuse(string method, string reply, string data) => methods[method] = _ => Do(() => Send(reply, data));

    /// <summary>These have no answer, also where they work.</summary>
    static readonly string[] NotOffered =
    [
        // Tracking and advertising.
        "actionInit", "dataCollectInit", "engineStart", "initChannelSDK", "actionOnStart", "actionOnStop", "actionActivate", "actionLaunch", "updateResSuccess",
        "actionLoadResource", "actionCreateRole", "actionLogin", "enterGame", "actionExit", "sendDeviceFrame", "adsOnStart", "adsOnStop", "adsEvent",
        "callectSubmitLogin", "callCreateRoleFunction", "callRoleLevelUpFunction", "enterUserCenterFunction", "roleSubmitTaskFunction", "roleCostFunction",
        "roleRankFunction", "friendNumFunction", "vexaTrimMemoryListener",
        // The game keeps its own crash log.
        "crashInitExceptionCatcher", "crashSetAccount", "crashSetRoleName", "crashTestNative", "crashTestJava",
        // Notices and push.
        "setNotification", "notifyAt", "notifyEverydayAt", "notifyWeeklyAt", "notifyAfterMinutes", "cancelAllNotifications",
        "startPushService", "stopPushService",
        // What only phones have.
        "getIPAddress", "getSerial", "getMacAddress", "getMD5FingerPrint", "getSHA1FingerPrint", "getProviderName",
        "getBatteryTemp", "getAllApps", "getCpuModel",
        "isVandle", "isMuchPhone", "isUpgradeInstall", "isInstalledFirst", "isInstalledSecond", "getResourceId", "checkNewPatch", "installApp", "callExitGame",
        // Stores and networks of friends.
        "setSystemLanguage", "setBillingLanguage", "setOverseasMigrationHome", "unLockGoogleAward", "onShowAchievements", "onShowReview",
        "initFacebookShare", "shareFacebookLocalImage", "shareFacebookLinkUrl", "abroadCollectVipLevelUp",
    ];
}
