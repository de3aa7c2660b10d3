namespace Ordovan.GameLogic.UI;

/// <summary>The buttons with which the windows of four activities lead to each other, and the red points on them.</summary>
public sealed class ActivityTabs
{
    const int UsualDays = 7;

    readonly Subscriptions subscriptions = new();
    [Child("ArmyActivityBtn")] CButton mArmy = null!;
    [Child("HeroActivityBtn")] CButton mHero = null!;
    [Child("SevenActivityBtn")] CButton mSeven = null!;
    [Child("OtherTaskBtn")] CButton mOther = null!;
    [Child("ArmyActivityBtn/RedPoint")] SceneObject mArmyRed = null!;
    [Child("HeroActivityBtn/RedPoint")] SceneObject mHeroRed = null!;
    [Child("SevenActivityBtn/RedPoint")] SceneObject mSevenRed = null!;
    [Child("OtherTaskBtn/RedPoint")] SceneObject mOtherRed = null!;

    public ActivityTabs(SceneObject root)
    {
        Layouts.Bind(this, root);
        mArmy.Clicked.Add(Open<ArmyCntActivityService>);
        mHero.Clicked.Add(Open<HeroChallengeRewardPanelService>);
        mSeven.Clicked.Add(Open<SevenDayTaskPanelService>);
        mOther.Clicked.Add(Open<OtherTaskPanelService>);
        subscriptions.Listen(EventDefine.OnRedPointChange, OnRedPointChange);
        subscriptions.Follow(RolePropertyManager.MONTHLYLOGINCOUNT, OnLoginCountChange, now: true);
        OnRedPointChange(null);
    }

    public void Destroy() => subscriptions.End();

    /// <summary>An open one begins anew.</summary>
    static void Open<T>() where T : BaseService
    {
        API.UIService.Close<T>();
        API.UIService.Open<T>();
    }

    void OnRedPointChange(ObjectEvent? e)
    {
        mArmyRed.SetActive(API.RedPoint.GetRedResult(RedPointType.RED_TYPE_TROOPSREDPOINT));
        mHeroRed.SetActive(API.RedPoint.GetRedResult(RedPointType.RED_TYPE_CHALLENGEREDPOINT));
        mSevenRed.SetActive(API.RedPoint.GetRedResult(RedPointType.RED_TYPE_SENVENLOGIN)
            || API.DataService.Get<TaskDataService>()?.GetSevenLoginRedPoint() == true);
        mOtherRed.SetActive(API.RedPoint.GetRedResult(RedPointType.RED_TYPE_OTHER_TASK));
    }

    /// <summary>The tasks of the first days give way to others.</summary>
    void OnLoginCountChange()
    {
        var days = Tolerant.Int(API.Text.GetGameConfigString("SevenDayTime"));
        var first = API.Role.MonthlyLoginCount <= (days == 0 ? UsualDays : days);
        mSeven.Owner.SetActive(first);
        mOther.Owner.SetActive(!first);
    }
}
