namespace Ordovan.GameLogic.UI;

/// <summary>
/// The list of notifications that a server can send to the device, and the button that allows them. The switches above
/// the list belong to <see cref="SystemSettingPanel"/>.
/// </summary>
[Layout("SystemSettingPanel", "NoticeSetting")]
public sealed class NoticeSetSubUI(SceneObject go) : ISubUI(go)
{
    [Child("Scroll")]
    LoopVerticalScrollRect mScroll = null!;

    [Child("TokenStatus/CButton")]
    CButton mGetToken = null!;

    [Child("TokenStatus/val")]
    CText mTokenState = null!;

    static string Token => Helper.Sdk.Login.UWPPushToken;

    public override void OnStart()
    {
        base.OnStart();
        mScroll.SetCellClass<NoticeSetSubUIScrollItem>();
        mGetToken.Clicked.Add(static () => InterOp.SendMessageToNative((int)InterOpCommand.GetPushToken, "GetToken"));
        API.Event.Add(EventDefine.NoticeToken, OnToken);
        ShowToken();
    }

    public void Fill(List<NoticeData> notices) => mScroll.Fill(notices);

    public override void OnDestroy()
    {
        API.Event?.Remove(EventDefine.NoticeToken, OnToken);
        base.OnDestroy();
    }

    void ShowToken()
    {
        mGetToken.Owner.SetActive(Token.Length == 0);
        // "Notices are off" / "Notices are on"
        mTokenState.text = API.Text.GetUIString(Token.Length == 0 ? "UI_SystemSetting_48" : "UI_SystemSetting_49");
    }

    void OnToken(ObjectEvent e)
    {
        ShowToken();
        // The server gets the token a second time here, because LoginService has just sent it. That does no harm.
        if (Token.Length > 0)
            NetLoginConnect.SendLanguageAndToken();
    }
}

/// <summary>An event, with a switch for its notifications.</summary>
[Layout("NoticeSetSubUIScrollItem")]
public sealed class NoticeSetSubUIScrollItem : ScrollCellBase
{
    [Child("Toggle")]
    CToggle mToggle = null!;

    [Child("title")]
    CText mTitle = null!;

    /// <summary>Whether the switch is being set to the saved state. The player hasn't changed it then.</summary>
    bool isFilling;

    public override void Init()
    {
        base.Init();
        mToggle.onValueChanged.Add(changed =>
        {
            if (!isFilling && m_data is NoticeData notice)
                Helper.Net.Send(
                    PushOrders.CLIENT_CUSTOMMSG_PUSH_EVENT_STATE,
                    new SwitchNotifications { Event = (NotificationEvent)notice.NoticeID, IsOff = !changed.isOn }
                );
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not NoticeData notice)
            return;
        mTitle.text = API.Text.GetUIString("UI_SystemSetting_Push_" + notice.NoticeID);
        isFilling = true;
        mToggle.isOn = !notice.IsOff;
        isFilling = false;
    }
}
