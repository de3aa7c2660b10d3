namespace Ordovan.GameLogic.UI;

/// <summary>The buttons of events and gifts with their marks, and the armies of the place that the player touched.</summary>
[Layout("MainPanel", "RightMidPart")]
public sealed partial class RightMidMainPart : BaseMainPart
{
    const int CS_DYNAMIC_ACT_LIST_RED = 7;
    const int NEW_NOTIFY_WEEK_REWARD_NOT_GET = 6;

    [Child("GMButton")] CButton mGMButton = null!;
    [Child("LayoutGroup/ActivityButton", Optional = true)] CButton? mBtnActivity;
    [Child("LayoutGroup/LoginActivityButton", Optional = true)] CButton? mBtnLoginActivity;
    [Child("LayoutGroup/AmericaTreasure", Optional = true)] CButton? mBtnAmerica;
    [Child("LayoutGroup/OceaniaTreasure", Optional = true)] CButton? mBtnOceania;
    [Child("LayoutGroup/ArmyCntButton", Optional = true)] CButton? mBtnArmyCnt;
    [Child("LayoutGroup/SenvenLoginButton")] CButton mBtnSevenLogin = null!;
    [Child("LayoutGroup/IntroductionButton", Optional = true)] CButton? mBtnIntroduction;
    [Child("LayoutGroup/OtherTaskButton")] CButton mBtnOtherTask = null!;
    [Child("LayoutGroup/BindPhoneButton", Optional = true)] CButton? mBtnBindPhone;
    [Child("LayoutGroup/WelfareButton", Optional = true)] CButton? mBtnWelfare;
    [Child("LayoutGroup/AllianceActivityButton", Optional = true)] CButton? mBtnAllianceActivity;
    [Child("LayoutGroup/GrowthButton", Optional = true)] CButton? mBtnGrowth;
    [Child("LayoutGroup/BlueDiamond", Optional = true)] CButton? mBtnBlueDiamond;
    [Child("LayoutGroup/QQWelfare", Optional = true)] CButton? mBtnQQWelfare;
    [Child("LayoutGroup/FacebookShareButton", Optional = true)] CButton? mBtnFacebook;

    [Child("LayoutGroup/LoginActivityButton/Effect", Optional = true)] SceneObject? mRedLoginActivity;
    [Child("LayoutGroup/WelfareButton/Effect", Optional = true)] SceneObject? mRedWelfare;
    [Child("LayoutGroup/AllianceActivityButton/Effect", Optional = true)] SceneObject? mRedAllianceActivity;
    [Child("LayoutGroup/SenvenLoginButton/Effect")] SceneObject mRedSevenLogin = null!;
    [Child("LayoutGroup/GrowthButton/Effect", Optional = true)] SceneObject? mRedGrowth;
    [Child("LayoutGroup/ActivityButton/Effect", Optional = true)] SceneObject? mRedActivity;
    [Child("LayoutGroup/OtherTaskButton/Effect", Optional = true)] SceneObject? mRedOtherTask;
    [Child("LayoutGroup/BlueDiamond/Effect", Optional = true)] SceneObject? mRedBlueDiamond;
    [Child("LayoutGroup/QQWelfare/Effect", Optional = true)] SceneObject? mRedQQWelfare;

    readonly AllianceActivityRecord mAllianceActivityRecord = new();

    /// <summary>So many days the first tasks are there; then the others follow.</summary>
    static int SevenDayTime => Tolerant.Int(API.Text.GetGameConfigString("SevenDayTime")) is var days and not 0 ? days : 7;

    static RedPointDataService? News => API.DataService.Running<RedPointDataService>();

    public override void OnStart(Transform? node, Canvas? canvas)
    {
        base.OnStart(node, canvas);
        if (LaunchInfo.bGM) Click(mGMButton, MainPanel.OPEN_GM);
        Click(mBtnActivity, MainPanel.CLICK_ACTIVITY);
        Click(mBtnLoginActivity, MainPanel.CLICK_LOGIN_ACTIVITY);
        Click(mBtnAmerica, MainPanel.CLICK_AMERICA_TREASURE);
        Click(mBtnOceania, MainPanel.CLICK_OCEANIA_TREASURE);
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
        StartMode();
        StartRetreat();

        foreach (var button in (CButton?[])[mBtnLoginActivity, mBtnAmerica, mBtnOceania, mBtnIntroduction]) Show(button, false);
        Show(mGMButton, LaunchInfo.bGM);
        Show(mBtnBlueDiamond, LaunchInfo.bQQ);
        Show(mBtnQQWelfare, LaunchInfo.bQQ);
        UpdateDiscordFaceBookBtn();
        OnLoginCountChange();
        OnBindPhoneStatusChange();
        Follow(RolePropertyManager.MONTHLYLOGINCOUNT, OnLoginCountChange);
        Follow(RolePropertyManager.PHONEBIND_STATE, OnBindPhoneStatusChange);

        Keep(mAllianceActivityRecord, UpdateRedPoint);
        UpdateRedPoint();
        if (News is { } news) Hear(news, RedPointDataService.RecordChanged, _ => UpdateRedPoint());
        Listen(EventDefine.OnRedPointChange, OnRedPointChange);
        Helper.Net.SendCustom(ClientMsgDefine.CLIENT_CUSTOMMSG_DYNAMIC_ACTIVITY, VarStores.Of(CS_DYNAMIC_ACT_LIST_RED));
    }

    public override void OnDestroy()
    {
        DetailScrollRect.ClearCells(true);
        base.OnDestroy();
    }

    static void Show(CButton? button, bool on) => button?.Owner.SetActive(on);

    // ---------- which buttons there are

    public void SetGmButtonActive(bool active) => Show(mGMButton, active);

    public void SetQQButtonActive(bool active)
    {
        foreach (var button in (CButton?[])[mBtnIntroduction, mBtnBlueDiamond, mBtnQQWelfare]) Show(button, active);
    }

    public void UpdateDiscordFaceBookBtn() => Show(mBtnFacebook, (LaunchInfo.bGM || LaunchInfo.bInternet) && API.Setting.ShowDiscord);

    void OnLoginCountChange()
    {
        var first = SevenDayTime >= API.Role.MonthlyLoginCount;
        Show(mBtnSevenLogin, first);
        Show(mBtnOtherTask, !first);
    }

    void OnBindPhoneStatusChange()
    {
        var guest = API.Role.Account.StartsWith("$#", StringComparison.Ordinal);
        Show(mBtnBindPhone, LaunchInfo.bIPhone && !LaunchInfo.bInternet && !guest && !API.Role.BindPhoneStatus);
    }

    // ---------- their marks

    void OnRedPointChange(ObjectEvent e)
    {
        if (RedPointOf(e)?.Type is RedPointType.RED_TYPE_SENVENLOGIN or RedPointType.RED_TYPE_TROOPSREDPOINT
            or RedPointType.RED_TYPE_CHALLENGEREDPOINT or RedPointType.RED_TYPE_OPERATIONREDPOINT or RedPointType.RED_TYPE_VITALITYTASK
            or RedPointType.RED_TYPE_TREASURE or RedPointType.RED_TYPE_LOGIN_ACTIVITY or RedPointType.RED_TYPE_WELFARE_ACTIVITY
            or RedPointType.RED_TYPE_OTHER_TASK or (>= RedPointType.BD_Noob and <= RedPointType.QQDT_UpgradeGift))
            UpdateRedPoint();
    }

    void UpdateRedPoint()
    {
        var tasks = API.DataService.Running<TaskDataService>();
        mRedSevenLogin.SetActive(Red(RedPointType.RED_TYPE_SENVENLOGIN) || tasks?.GetSevenLoginRedPoint() == true);
        mRedGrowth?.SetActive(Red(RedPointType.RED_TYPE_TROOPSREDPOINT) || Red(RedPointType.RED_TYPE_CHALLENGEREDPOINT));
        mRedActivity?.SetActive(Red(RedPointType.RED_TYPE_OPERATIONREDPOINT));
        mRedLoginActivity?.SetActive(Red(RedPointType.RED_TYPE_LOGIN_ACTIVITY));
        mRedBlueDiamond?.SetActive(Red(RedPointType.BD_Noob) || Red(RedPointType.BD_DiaryGift) || Red(RedPointType.BD_UpgradeGift));
        mRedQQWelfare?.SetActive(Red(RedPointType.QQDT_Noob) || Red(RedPointType.QQDT_DiaryGift) || Red(RedPointType.QQDT_UpgradeGift));
        if (News is { } news) mRedWelfare?.SetActive(Red(RedPointType.RED_TYPE_WELFARE_ACTIVITY) || news.WelfareRedpointState);
        mRedAllianceActivity?.SetActive(mAllianceActivityRecord.HasRedPoint());
        mRedOtherTask?.SetActive(News?.mRedPointRecord?.GetRedFlag(NEW_NOTIFY_WEEK_REWARD_NOT_GET) == true || Red(RedPointType.RED_TYPE_OTHER_TASK));
    }
}
