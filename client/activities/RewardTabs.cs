namespace Ordovan.GameLogic.UI;

/// <summary>
/// The buttons for changing between these windows: the rewards for the size of armies and for the hero challenge, and
/// the tasks for the player's first days or for later.
/// </summary>
public sealed class RewardTabs
{
    readonly Subscriptions subscriptions = new();

    [Child("ArmyActivityBtn")]
    CButton mArmy = null!;

    [Child("HeroActivityBtn")]
    CButton mHero = null!;

    [Child("SevenActivityBtn")]
    CButton mSeven = null!;

    [Child("OtherTaskBtn")]
    CButton mOther = null!;

    public RewardTabs(SceneObject root)
    {
        Layouts.Bind(this, root);
        mArmy.Clicked.Add(Open<ArmyCntActivityService>);
        mHero.Clicked.Add(Open<HeroChallengeRewardPanelService>);
        mSeven.Clicked.Add(Open<SevenDayTaskPanelService>);
        mOther.Clicked.Add(Open<OtherTaskPanelService>);
        subscriptions.Follow(RolePropertyManager.LOGIN_DAYS, OnLoginCountChange, now: true);
    }

    public void Destroy() => subscriptions.End();

    /// <summary>Opens a window. If it is already open, it is closed first, so that it starts afresh.</summary>
    static void Open<T>()
        where T : BaseService
    {
        API.UIService.Close<T>();
        API.UIService.Open<T>();
    }

    /// <summary>
    /// Shows the button for the tasks of the player's first days. Once these days are over, shows the button for the
    /// later tasks instead.
    /// </summary>
    void OnLoginCountChange()
    {
        mSeven.Owner.SetActive(API.Role.IsInFirstDays);
        mOther.Owner.SetActive(!API.Role.IsInFirstDays);
    }
}
