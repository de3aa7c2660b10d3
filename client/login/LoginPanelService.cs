using System.Globalization;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The login window's service: everything that stands between its enter button and the connection. Updates come first, so that
/// nobody plays with old files.
/// </summary>
public sealed partial class LoginPanelService : BaseService
{
    public const string STATE_SERVER_REFRESH_KEY = "StateServerRefreshKey";

    const float RefreshSeconds = 1;
    const double BytesInMegabyte = 1024 * 1024;

    LoginPanel? panel;
    /// <summary>A newer program is being looked for, or was found: then nobody enters with this one.</summary>
    bool isChecking;

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore)) return false;
        panel = Helper.GUI.ShowPanelLow<LoginPanel>(varStore);
        panel?.AddEventListener(LoginPanel.OnClickSysSetting, OnSystemClick);
        panel?.AddEventListener(LoginPanel.OnClickNotice, ClickNotice);
        panel?.AddEventListener(LoginPanel.OnClientEnterGame, OnClickEnterGame);
        API.Event.Add(EventDefine.ApplicationPause_Change, OnApplicationHandler);
        if (Config.strShowAppAdUrl is { Length: > 0 } advertisement) Helper.Sdk.Aided.ShowAdWebView(advertisement);
        return true;
    }

    public override bool Stop()
    {
        if (!base.Stop()) return false;
        panel?.RemoveEventListener(LoginPanel.OnClickSysSetting, OnSystemClick);
        panel?.RemoveEventListener(LoginPanel.OnClickNotice, ClickNotice);
        panel?.RemoveEventListener(LoginPanel.OnClientEnterGame, OnClickEnterGame);
        API.Event.Remove(EventDefine.ApplicationPause_Change, OnApplicationHandler);
        Helper.Timer.DestroyTimer(STATE_SERVER_REFRESH_KEY);
        Helper.GUI.HidePanel<LoginPanel>();
        return true;
    }

    public override bool Destroy()
    {
        if (!base.Destroy()) return false;
        Helper.GUI.DestroyPanel<LoginPanel>();
        panel = null;
        return true;
    }

    void OnSystemClick(BubbleEventBase e) => API.UIService.Open<SystemSettingPanelService>();
    void ClickNotice(BubbleEventBase e) => API.UIService.Open<BillboardPanelService>();

    // ---------- the checks, in this order

    void OnClickEnterGame(BubbleEventBase e)
    {
        if (Config.bForeUpdate)
        {
            TellForcedUpdate();
            return;
        }
        var login = LoginDataManager.Instance;
        if (!login.IsAgreeUserContract)
        {
            API.CommonUI.ShowMsgBox(API.Text.GetUIString("UI_Privacy03"));
            return;
        }
        login.InsertLastLoginSvrId(login.strCurrentSvrID, login.strLastLoginSvrName);
        login.SaveAccountInfoByCookie();
        if (LaunchInfo.bWin && Config.bOpenFCM) API.UpdateFrame.StartRoutine?.Invoke(GetAid());
        else EnterGame();
    }

    /// <summary>The server takes no client of this version any more.</summary>
    public static void TellForcedUpdate() =>
        API.CommonUI.ShowMsgBox(API.Text.GetUIString("Force_Update_Desc"), okCall: _ => Host.OpenLink(Config.bForeUpdatePath), confrContent: "UIEnsure");

    public void EnterGame()
    {
        if (CheckUpdateUtils.CheckUpdate(out var size, out _, out var remote))
        {
            var megabytes = Math.Round(size / BytesInMegabyte, 2).ToString(CultureInfo.InvariantCulture);
            API.CommonUI.ShowMsgBox(API.Text.GetSysString("system_need_update", megabytes, remote.Split('_')[0]), MessageBoxType.OK_CANCEL, OnClickOkHandler, cancelCall: OnClickCancelHandler);
        }
        else if (!isChecking)
        {
            isChecking = true;
            CheckUpdateUtils.CheckNewVersion(OnCheckNewVersion);
        }
        CheckUpdateUtils.CheckEnd();
    }

    void OnCheckNewVersion(bool newProgram)
    {
        isChecking = newProgram;
        if (newProgram) Helper.Sdk.Aided.CheckNewVersionUpdate(Config.ClientInstallUrl, OnCheckVersionUpdate);
        else CheckUpdateUtils.CheckLibUpdate(asked =>
        {
            if (!asked && Status == ServiceBaseManager.Running) panel?.SureEnterGame();
        });
    }

    /// <summary>The start patches the files.</summary>
    static void OnClickOkHandler(VarStore? varStore) => App.Instance.ResetApp();
    static void OnClickCancelHandler(VarStore? varStore) { }
    static void OnCheckVersionUpdate(string message) => LogHelper.LogWarning("StartGuide::OnCheckVersionUpdate:", message);

    // ---------- states of the servers, after the program was away

    void OnApplicationHandler(ObjectEvent e)
    {
        if (e.data?.GetBool(0) != false) return;
        Helper.Timer.CreateRepeatTimer(STATE_SERVER_REFRESH_KEY, RefreshSeconds, OnStateServerRefreshHandler);
        ServerStateManager.GetInstance().RequestServerState(() => { });
    }

    void OnStateServerRefreshHandler(VarStore? varStore)
    {
        if (!ServerStateManager.GetInstance().dataIsReady) return;
        Helper.Timer.DestroyTimer(STATE_SERVER_REFRESH_KEY);
        panel?.UpdateServerState();
    }
}
