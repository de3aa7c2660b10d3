namespace Ordovan.GameLogic.UI;

/// <summary>The buttons with which the windows of four activities lead to each other.</summary>
public sealed class ActivityTabs
{
    const int UsualDays = 7;

    readonly Subscriptions subscriptions = new();
    [Child("ArmyActivityBtn")] CButton mArmy = null!;
    [Child("HeroActivityBtn")] CButton mHero = null!;
    [Child("SevenActivityBtn")] CButton mSeven = null!;
    [Child("OtherTaskBtn")] CButton mOther = null!;

    public ActivityTabs(SceneObject root)
    {
        Layouts.Bind(this, root);
        mArmy.Clicked.Add(Open<ArmyCntActivityService>);
        mHero.Clicked.Add(Open<HeroChallengeRewardPanelService>);
        mSeven.Clicked.Add(Open<SevenDayTaskPanelService>);
        mOther.Clicked.Add(Open<OtherTaskPanelService>);
        subscriptions.Follow(RolePropertyManager.MONTHLYLOGINCOUNT, OnLoginCountChange, now: true);
    }

    public void Destroy() => subscriptions.End();

    /// <summary>An open one begins anew.</summary>
    static void Open<T>() where T : BaseService
    {
        API.UIService.Close<T>();
        API.UIService.Open<T>();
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
