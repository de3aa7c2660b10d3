namespace Ordovan.GameLogic.UI;

// The name and the state of the chosen server.
public sealed partial class LoginPanel
{
    const string CLICK_STATE_TIME_KEY = "CLICK_STATE_TIME_KEY";
    const float ClickCountSeconds = 2;
    const int clickMaxNum = 8;

    static readonly Color openColor = Colors.White;
    static readonly Color closedColor = new(0.6f, 0.6f, 0.6f);

    [Child("UI/ChildLoginPanel/Server")]
    CButton mbtnSwitchServer = null!;

    [Child("UI/ChildLoginPanel/Server/Names/Number")]
    CText mlblServerNum = null!;

    [Child("UI/ChildLoginPanel/Server/Names/Name")]
    CText mlblServerInfo = null!;

    [Child("UI/ChildLoginPanel/Server/Names/Style")]
    CRawImage mServerStyleIcon = null!;

    [Child("UI/ChildLoginPanel/Server/State")]
    CImage mServerStateIcon = null!;

    [Child("UI/ChildLoginPanel/Server/State")]
    CButton mServerStateBtn = null!;

    /// <summary>
    /// If this is false, closed servers can be entered too. A click on the logo does that, for tests. Several quick
    /// clicks on the server's state also make the chosen server count as open.
    /// </summary>
    public bool showweihuPrompt { get; private set; } = true;

    int clickStateNum;

    void StartServerLine()
    {
        mbtnSwitchServer.Clicked.Add(OnClickSwitchServer);
        mServerStateBtn.Clicked.Add(OnServerStateClickHandler);
    }

    /// <summary>Shows the chosen server. Its name can begin with a number and a blank, which are shown apart.</summary>
    void FreshServerUI()
    {
        var parts = Login.strLastLoginSvrName.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        (mlblServerNum.text, mlblServerInfo.text) = parts switch
        {
            [] => ("", ""),
            [var name] => ("", name),
            [var number, var name, ..] => (number, name),
        };
        mlblServerNum.Owner.SetActive(parts.Length > 1);
        mServerStateIcon.Owner.SetActive(parts.Length > 0);
        var style = Login.newSvrStyle switch
        {
            ServerStyle.NewServer => "UI_login_xin",
            ServerStyle.Recommend => "UI_login_jian",
            _ => "",
        };
        mServerStyleIcon.Owner.SetActive(parts.Length > 0 && style.Length > 0);
        if (parts.Length == 0)
            return;

        var isInMaintenance = Login.svrState == ServerState.weihu;
        if (isInMaintenance)
            mlblServerInfo.text += $"[{API.Text.GetUIString("uilogin_weihu")}]";
        var nameColor = isInMaintenance ? closedColor : openColor;
        mlblServerNum.TintTo(nameColor, seconds: 0);
        mlblServerInfo.TintTo(nameColor, seconds: 0);
        if (style.Length > 0)
            API.UITools.SetRawImage(mServerStyleIcon, ResourceDefine.LanguageTexPath, style);
        // Show an unknown state as maintenance. Otherwise the icon would stay that of the previously chosen server.
        var isKnown = Login.svrState is ServerState.Youliang or ServerState.Fanmang or ServerState.Yongji;
        ChooseServerLoopScrollItem.SetState(mServerStateIcon, isKnown ? Login.svrState : ServerState.weihu);
    }

    /// <summary>Updates the state of the chosen server, after the states were requested again.</summary>
    public void UpdateServerState()
    {
        if (!IsShow() || !ServerStateManager.GetInstance().dataIsReady)
            return;
        Login.UpdateServerState();
        FreshServerUI();
    }

    void OnClickSwitchServer()
    {
        API.Event.Remove(EventDefine.Choose_Server, ShowServerInfo);
        API.Event.Add(EventDefine.Choose_Server, ShowServerInfo);
        API.UIService.Open<ChooseServerPanelService>();
    }

    /// <summary>Takes over the server that the player has chosen, and stops listening for further choices.</summary>
    void ShowServerInfo(ObjectEvent e)
    {
        if (e.data?.Get<ServerInfo>() is { } server)
            Login.SetChooseServerInfo(server);
        FreshServerUI();
        API.Event.Remove(EventDefine.Choose_Server, ShowServerInfo);
    }

    void OnServerStateClickHandler()
    {
        if (!Helper.Timer.IsHaveTimer(CLICK_STATE_TIME_KEY))
            Helper.Timer.CreateNormalTimer(CLICK_STATE_TIME_KEY, ClickCountSeconds, OnServerStateTimeHandler);
        if (++clickStateNum != clickMaxNum)
            return;
        Helper.Timer.DestroyTimer(CLICK_STATE_TIME_KEY);
        clickStateNum = 0;
        Login.svrState = ServerState.Youliang;
        ChooseServerLoopScrollItem.SetState(mServerStateIcon, Login.svrState);
    }

    /// <summary>Starts counting the clicks on the server's state from 0 again.</summary>
    void OnServerStateTimeHandler(VarStore? varStore) => clickStateNum = 0;

    void OnLogoClick() => showweihuPrompt = false;
}
