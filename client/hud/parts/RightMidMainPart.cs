/*
 * Binds a column of buttons to the click events of MainPanel and decides which of them are
 * visible. OnStart does the binding first, then sets the visibility from launch flags and the
 * player's state, and finally subscribes to changes of login days, red points and phone binding.
 * Those subscriptions run the same methods as the first pass, so each rule for visibility stands
 * in one place. The public methods let callers switch single buttons or groups later, and Show is
 * the common path for all of this.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>
/// The part with the buttons of events and gifts, and with the armies at the place that the player has clicked.
/// </summary>
[Layout("MainPanel", "RightMidPart")]
public sealed partial class RightMidMainPart : BaseMainPart
{
    [Child("GMButton")]
    CButton mGMButton = null!;

    [Child("LayoutGroup/ActivityButton", Optional = true)]
    CButton? mBtnActivity;

    [Child("LayoutGroup/ArmyCntButton", Optional = true)]
    CButton? mBtnArmyCnt;

    [Child("LayoutGroup/SenvenLoginButton")]
    CButton mBtnSevenLogin = null!;

    [Child("LayoutGroup/IntroductionButton", Optional = true)]
    CButton? mBtnIntroduction;

    [Child("LayoutGroup/OtherTaskButton")]
    CButton mBtnOtherTask = null!;

    [Child("LayoutGroup/BindPhoneButton", Optional = true)]
    CButton? mBtnBindPhone;

    [Child("LayoutGroup/WelfareButton", Optional = true)]
    CButton? mBtnWelfare;

    [Child("LayoutGroup/AllianceActivityButton", Optional = true)]
    CButton? mBtnAllianceActivity;

    [Child("LayoutGroup/GrowthButton", Optional = true)]
    CButton? mBtnGrowth;

    [Child("LayoutGroup/BlueDiamond", Optional = true)]
    CButton? mBtnBlueDiamond;

    [Child("LayoutGroup/QQWelfare", Optional = true)]
    CButton? mBtnQQWelfare;

    [Child("LayoutGroup/FacebookShareButton", Optional = true)]
    CButton? mBtnFacebook;

    public override void OnStart(Transform? node, Canvas? canvas)
    {
        base.OnStart(node, canvas);
        // Bound only under the flag that also decides the first visibility below.
        // SetGmButtonActive changes visibility alone and binds no click.
        if (LaunchInfo.bGM)
            Click(mGMButton, MainPanel.OPEN_GM);
        Click(mBtnActivity, MainPanel.CLICK_ACTIVITY);
        Click(mBtnArmyCnt, MainPanel.CLICK_ARMY_CNT_ACTIVITY);
        Click(mBtnSevenLogin, MainPanel.CLICK_SENEVNLOGIN);
        Click(mBtnIntroduction, MainPanel.CLICK_INTRADUCTION);
        Click(mBtnOtherTask, MainPanel.CLICK_OTHERTASK);
        Click(mBtnBindPhone, MainPanel.CLICK_BINDPHONE);
        Click(mBtnWelfare, MainPanel.CLICK_WELFARE);
        Click(mBtnAllianceActivity, MainPanel.CLICK_ALLIANCEACTIVITY);
        Click(mBtnGrowth, MainPanel.CLICK_GROWTHBUTTON);
        Click(mBtnBlueDiamond, MainPanel.CLICK_Blue_Diamond);
        Click(mBtnQQWelfare, MainPanel.CLICK_QQ_Welfare);
        Click(mBtnFacebook, MainPanel.CLICK_FACEBOOK);
        StartEventTip();
        StartRetreat();

        StartUnusedButtons();
        // Hidden whatever the launch flags say; SetQQButtonActive can bring it back.
        Show(mBtnIntroduction, isVisible: false);
        Show(mGMButton, LaunchInfo.bGM);
        Show(mBtnBlueDiamond, LaunchInfo.bQQ);
        Show(mBtnQQWelfare, LaunchInfo.bQQ);
        UpdateDiscordFaceBookBtn();
        // Set the first state directly, so that it doesn't depend on a change being reported.
        OnLoginCountChange();
        OnBindPhoneStatusChange();
        Follow(RolePropertyManager.LOGIN_DAYS, OnLoginCountChange);
        // The button for the first tasks depends on its red point as well as on the login days, so
        // both sources lead to the same method. Other red points are ignored.
        Listen<RedPointType>(EventDefine.OnRedPointChange, redPoint =>
        {
            if (redPoint == RedPointType.RED_TYPE_SENVENLOGIN)
                OnLoginCountChange();
        });
        Follow(RolePropertyManager.PHONEBIND_STATE, OnBindPhoneStatusChange);
    }

    /// <summary>
    /// Switches the button's scene object, and does nothing for an optional button that is null.
    /// </summary>
    static void Show(CButton? button, bool isVisible) => button?.Owner.SetActive(isVisible);

    // ---------- visibility of the buttons

    public void SetGmButtonActive(bool active) => Show(mGMButton, active);

    /// <summary>Shows or hides the buttons that only players of the game hall need.</summary>
    public void SetQQButtonActive(bool active)
    {
        foreach (var button in new CButton?[] { mBtnIntroduction, mBtnBlueDiamond, mBtnQQWelfare })
            Show(button, active);
    }

    /// <summary>
    /// Nothing here follows the setting or the link, so call this again after either changes. An
    /// empty link hides the button even if both other conditions hold.
    /// </summary>
    public void UpdateDiscordFaceBookBtn() =>
        Show(
            mBtnFacebook,
            (LaunchInfo.bGM || LaunchInfo.bInternet)
                && API.Setting.ShowDiscord
                && FacebookSharePanelService.Link.Length > 0
        );

    /// <summary>
    /// Both buttons can be visible together: after the first days, with a reward still to collect,
    /// the old button stays while the one for other tasks appears. Once the red point clears, only
    /// the latter is left.
    /// </summary>
    void OnLoginCountChange()
    {
        var isInFirstDays = API.Role.IsInFirstDays;
        // Keep the first tasks as long as one of their rewards can still be collected.
        Show(mBtnSevenLogin, isInFirstDays || API.RedPoint.GetRedResult(RedPointType.RED_TYPE_SENVENLOGIN));
        Show(mBtnOtherTask, !isInFirstDays);
    }

    void OnBindPhoneStatusChange()
    {
        // Only the domestic edition for iPhones can link phone numbers. The button is gone once the player has got the
        // reward for it.
        Show(
            mBtnBindPhone,
            LaunchInfo.bIPhone && !LaunchInfo.bInternet && !API.Role.IsGuest && !API.Role.BindPhoneStatus
        );
    }
}
