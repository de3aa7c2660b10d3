namespace Outside.Sdk;

// The methods that kits of other platforms offer and this one doesn't.
public sealed partial class DesktopKit
{
    /// <summary>The error number for which the game shows that there is no store.</summary>
    const string NoStore = "96099";

    const string Refused = "not offered";

    /// <summary>
    /// Adds methods that this kit doesn't offer, but whose answer the game waits for. They answer as the kits of other
    /// platforms do when something fails.
    /// </summary>
    void AddRefusals()
    {
        foreach (
            var order in new string[]
            {
                "createOrder",
                "createOrderNew",
                "createOrderOffical",
                "createOrderOverseaOffical",
            }
        )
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
        methods["requestPermission"] = arguments =>
            Do(() => Send("onRequestPermission", $"False,{FirstText(arguments)}"));
        methods["requestPermissionNew"] = arguments =>
            Do(() => Send("onRequestPermissionNew", $"False,{FirstText(arguments)}"));
    }

    void Refuse(string method, string reply, string data) => methods[method] = _ => Do(() => Send(reply, data));

    /// <summary>
    /// Methods that do nothing. They send no message on other platforms either, so the game doesn't wait for one.
    /// </summary>
    static readonly string[] NotOffered =
    [
        // Tracking and advertising
        "actionInit",
        "dataCollectInit",
        "engineStart",
        "initChannelSDK",
        "actionOnStart",
        "actionOnStop",
        "actionActivate",
        "actionLaunch",
        "updateResSuccess",
        "actionLoadResource",
        "actionCreateRole",
        "actionLogin",
        "enterGame",
        "actionExit",
        "sendDeviceFrame",
        "adsOnStart",
        "adsOnStop",
        "adsEvent",
        "callectSubmitLogin",
        "callCreateRoleFunction",
        "callRoleLevelUpFunction",
        "enterUserCenterFunction",
        "roleSubmitTaskFunction",
        "roleCostFunction",
        "roleRankFunction",
        "friendNumFunction",
        "vexaTrimMemoryListener",
        // Crash logs, because the game keeps its own
        "crashInitExceptionCatcher",
        "crashSetAccount",
        "crashSetRoleName",
        "crashTestNative",
        "crashTestJava",
        // Notifications and push messages
        "setNotification",
        "notifyAt",
        "notifyEverydayAt",
        "notifyWeeklyAt",
        "notifyAfterMinutes",
        "cancelAllNotifications",
        "startPushService",
        "stopPushService",
        // Features of phones
        "getIPAddress",
        "getSerial",
        "getMacAddress",
        "getMD5FingerPrint",
        "getSHA1FingerPrint",
        "getProviderName",
        "getBatteryTemp",
        "getAllApps",
        "getCpuModel",
        "isVandle",
        "isMuchPhone",
        "isUpgradeInstall",
        "isInstalledFirst",
        "isInstalledSecond",
        "getResourceId",
        "checkNewPatch",
        "installApp",
        "callExitGame",
        // Stores and social networks
        "setSystemLanguage",
        "setBillingLanguage",
        "setOverseasMigrationHome",
        "unLockGoogleAward",
        "onShowAchievements",
        "onShowReview",
        "initFacebookShare",
        "shareFacebookLocalImage",
        "shareFacebookLinkUrl",
        "abroadCollectVipLevelUp",
    ];
}
