/*
 * Passes messages from the native SDK on to the inherited CallBack, with one public method per
 * event and a key from MethodDefine that names the event. Most methods unpack the text with
 * GetAndroidStr and differ only in what they forward: Answer sends a status and the first field,
 * CallFirst the first field alone, All the whole array, and Login a status and three fields. A
 * successful login on Android also requests the product data of the shop. The class itself keeps
 * no state between calls.
 */
namespace Ordovan.Core.Helpers;

/// <summary>Not in use: the receiver of texts that the native SDK of phones reports.</summary>
public sealed class AndroidCallBack : PlatformCallBack
{
    /// <summary>
    /// The status values of these callbacks. Unlike in <see cref="IPlatformService"/>, "0" means success.
    /// </summary>
    public static class AndroidCallBackStatus
    {
        /// <summary>The action has succeeded. In <see cref="IPlatformService"/>, this is "2".</summary>
        public const string STATUS_SUCCESS = "0";
        public const string STATUS_FAIL = "1";

        /// <summary>The player has cancelled the action. In <see cref="IPlatformService"/>, this is "0".</summary>
        public const string STATUS_CANCEL = "2";
        public const string STATUS_IGNORE = "3";
    }

    /// <summary>
    /// Only the lengths of this text and the next are used: 9 characters are cut from the front and
    /// 2 from the end. Both must therefore match the wrapper that the SDK puts around the fields.
    /// </summary>
    const string JsonBegin = "{\"data\":\"";
    const string JsonEnd = "\"}";
    /// <summary>
    /// The least number of fields that GetAndroidStr returns. The slices in this class rely on it,
    /// because a range that goes past the end of an array throws.
    /// </summary>
    const int Fields = 3;
    /// <summary>
    /// The wrapper's 9 + 2 characters and at least one of content. If the wrapper gets longer, this
    /// must grow too, or the range in GetAndroidStr could end before it starts and throw.
    /// </summary>
    const int MinLength = 12;
    const string Success = AndroidCallBackStatus.STATUS_SUCCESS;
    const string Fail = AndroidCallBackStatus.STATUS_FAIL;
    const string Cancel = AndroidCallBackStatus.STATUS_CANCEL;

    /// <summary>Returns at least three fields. They are all null if the text is too short to contain any.</summary>
    public static string?[] GetAndroidStr(string? args)
    {
        // Here the fields are null, while fields missing from a longer text are empty, so a
        // receiver can tell the two cases apart.
        if (string.IsNullOrEmpty(args) || args.Length < MinLength)
            return new string?[Fields];
        // Each comma separates, even one within a value. For example, {"data":"7,Ann"} becomes "7"
        // and "Ann", and the next line adds an empty third field. Four or more pieces are returned
        // uncut.
        var pieces = args[JsonBegin.Length..^JsonEnd.Length].Split(',');
        return pieces.Length >= Fields ? pieces : [.. pieces, .. Enumerable.Repeat("", Fields - pieces.Length)];
    }

    /// <summary>
    /// The text is forwarded as it arrives, still in its wrapper.
    /// </summary>
    public void OnCallbackFunc(string args) => CallBack(MethodDefine.INIT, args);

    // ---------- accounts
    public void onLoginSuccessCallback(string args)
    {
        // Logins use the status values of IPlatformService, so success is "2" here but "0" in the
        // methods that call Answer. The result is passed on before the product data is requested.
        Login(IPlatformService.STATUS_SUCCESS, args);
        if (!LaunchInfo.bAndroid || Helper.shopHelper is null)
            return;
        LogHelper.Log("onLoginSuccessCallback", "Request Android ProductData()");
        Helper.shopHelper.RequestProductData();
    }

    public void onLoginFailCallback(string args) => Login(IPlatformService.STATUS_FAIL, args);

    public void onLoginCancelCallback(string args) => Login(IPlatformService.STATUS_CANCEL, args);

    public void onLogoutSuccessCallback(string args) => Answer(MethodDefine.UNIKIT_LOGOUT_STR, Success, args);

    public void onLogoutFailCallback(string args) => Answer(MethodDefine.UNIKIT_LOGOUT_STR, Fail, args);

    public void onSwitchAccountSuccessCallback(string args) => Answer(MethodDefine.UNIKIT_SWITCHACC_STR, Success, args);

    public void onSwitchAccountFailCallback(string args) => Answer(MethodDefine.UNIKIT_SWITCHACC_STR, Fail, args);

    public void onBindMobileSuccessCallback(string args) =>
        Answer(MethodDefine.UNIKIT_ONBIND_MOBILE_STR, Success, args);

    public void onBindMobileFailCallback(string args) => Answer(MethodDefine.UNIKIT_ONBIND_MOBILE_STR, Fail, args);

    public void onBindEmailSuccessCallback(string args) => Answer(MethodDefine.UNIKIT_ONBIND_EMAIL_STR, Success, args);

    public void onBindEmailFailCallback(string args) => Answer(MethodDefine.UNIKIT_ONBIND_EMAIL_STR, Fail, args);

    public void onBindAccountSuccessCallback(string args) => Answer(MethodDefine.UNIKIT_ONBIND_ACC_STR, Success, args);

    public void onBindAccountFailCallback(string args) => Answer(MethodDefine.UNIKIT_ONBIND_ACC_STR, Fail, args);

    // ---------- purchases
    public void onPaymentCreateOrderNoCallback(string args)
    {
        // If the text was too short, the first field is null, which adds nothing to the line in
        // the log.
        Log.Warning("==============onPaymentCreateOrderNoCallback:" + GetAndroidStr(args)[0]);
        CallFirst(MethodDefine.UNIKIT_CREATEORDER_STR, args);
    }

    public void onPaySuccessCallback(string args) => Answer(MethodDefine.UNIKIT_ONPAY_STR, Success, args);

    public void onPayFailCallBack(string args) => Answer(MethodDefine.UNIKIT_ONPAY_STR, Fail, args);

    /// <summary>
    /// This sends "2" for a cancelled payment, while a cancelled login sends "0". Receivers have to
    /// compare with the set of values that belongs to the key.
    /// </summary>
    public void onPayCancelCallback(string args) => Answer(MethodDefine.UNIKIT_ONPAY_STR, Cancel, args);

    // ---------- friends and sharing
    public void OnGetGcmIDCallback(string args) => CallFirst(MethodDefine.UNIKIT_GETGCMID_STR, args);

    public void OnfacebookInviteFriendCallback(string args)
    {
        Log.Warning("=====onfacebookInviteFriendCallback=====" + args);
        Log.Warning("=====onfacebookInviteFriendCallback=====" + GetAndroidStr(args)[0]);
        CallFirst(MethodDefine.UNIKIT_FACEBOOKINVITEFRIEND_STR, args);
    }

    public void OnVkShareCallback(string args) => CallFirst(MethodDefine.UNIKIT_VKSHARE_STR, args);

    public void OnTwitterShareCallback(string args) => CallFirst(MethodDefine.UNIKIT_TWITTERSHARE_STR, args);

    /// <summary>
    /// Forwards two fields, and drops the third even if it has content.
    /// </summary>
    public void OnVkApplyFriendsCallback(string args) =>
        CallBack(MethodDefine.UNIKIT_VKAPPLYFRIENDS_STR, GetAndroidStr(args)[..2]);

    public void OnVkRequsetFriendsListCallback(string args) =>
        CallFirst(MethodDefine.UNIKIT_VKREQUESTFRIENDSLIST_STR, args);

    public void OnVkOnRequsetInstallFriendsListCallback(string args) =>
        CallFirst(MethodDefine.UNIKIT_VKREQUESTINSTALLFRIENDSLIST_STR, args);

    /// <summary>
    /// Forwards exactly three fields, so that extra pieces, such as those from a comma in the last
    /// value, are dropped.
    /// </summary>
    public void OnVkOnRequsetDownLoadFileCallback(string args) =>
        CallBack(MethodDefine.UNIKIT_VKREQUESTDOWNLOADFILE_STR, GetAndroidStr(args)[..Fields]);

    public void OnQrCodeCallback(string args) => CallFirst(MethodDefine.UNIKIT_QRCODE_STR, args);

    // ---------- device
    public void OnCheckNewVersionCallback(string args) => All(MethodDefine.CHECK_NEW_VERSION_STR, args);

    public void OnVexaTrimMemoryListenerCallback(string args) => All(MethodDefine.VEXA_TRIM_MEMORY_STR, args);

    public void OnSendUpdateInfoCallback(string args) => All(MethodDefine.SEND_UPDATE_INFO_STR, args);

    public void OnSendkartunToServerCallback(string args) => All(MethodDefine.SEND_KARTUN_TO_SERVER_STR, args);

    public void OnUploadLogFileCallback(string args) => All(MethodDefine.UP_LOAD_LOG_FILE_STR, args);

    public void OnUploadLogFileByZipCallback(string args) => All(MethodDefine.UP_LOAD_LOG_FILE_BY_ZIP_STR, args);

    public void OnSyncUploadLogFileByZipCallback(string args) => All(MethodDefine.SYNC_UPLOAD_LOGFILE_ZIP_STR, args);

    public void OnClearBackgroundProcessFinishCallback(string args) =>
        All(MethodDefine.CLEAR_BACKGROUND_PROCESS_STR, args);

    public void OnRequestPermissionCallback(string args) => All(MethodDefine.REQUEST_PERMISSION_STR, args);

    public void OnDealSelectLanguageCallback(string args) => All(MethodDefine.SHOW_SELECT_LANGUAGE_DIALOG_STR, args);

    public void OnDealSelectLanguageAtLaunchCallback(string args) =>
        All(MethodDefine.SHOW_SELECT_LANGUAGE_LAUNCH_STR, args);

    public void OnScanCallback(string args) => All(MethodDefine.SHOW_SCAN_STR, args);

    public void OnGetNetworkTypeAsyncCallback(string args) => All(MethodDefine.GET_NET_WORK_TYPE_STR, args);

    /// <summary>
    /// The receiver gets four values, the status and then three fields. The slice keeps this number
    /// fixed when the text has more pieces.
    /// </summary>
    void Login(string status, string args) =>
        CallBack(MethodDefine.UNIKIT_LOGIN_STR, [status, .. GetAndroidStr(args)[..Fields]]);

    /// <summary>
    /// Fields after the first are dropped. The first is null if the text was too short.
    /// </summary>
    void Answer(string key, string status, string args) => CallBack(key, status, GetAndroidStr(args)[0]);

    void CallFirst(string key, string args) => CallBack(key, GetAndroidStr(args)[0]);

    /// <summary>
    /// The array isn't cut, so a receiver gets three values or more and must not expect an exact
    /// number.
    /// </summary>
    void All(string key, string args) => CallBack(key, GetAndroidStr(args));
}
