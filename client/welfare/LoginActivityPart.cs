namespace Ordovan.GameLogic.UI;

/// <summary>The page with a gift for each day on which the player logs in.</summary>
[Layout("OperationActivityPanel", "LoginActivityPart")]
public sealed partial class LoginActivityPart(SceneObject go) : ISubUI(go)
{
    [Child("LoopVerticalScrollRect")]
    LoopVerticalScrollRect mScrollRect = null!;

    [Child("CountDesc")]
    CText mCountDesc = null!;

    List<ClientActivityItem> gifts = [];

    public override void OnStart()
    {
        base.OnStart();
        mScrollRect.SetCellClass<ClientActivityLoopScrollItem>();
        mScrollRect.On<ClientActivityItem>(ClientActivityLoopScrollItem.Take, static gift =>
            Helper.Net.Send(CS_LOGIN_REWARD.CS_LOGIN_REWARD_GET, gift.ClientActivityID)
        );
        Subscriptions.Receive<DailyGifts>(SC_LOGIN_REWARD.SC_LOGIN_REWARD_LIST, OnGifts);
        Subscriptions.Receive<CollectedReward>(SC_LOGIN_REWARD.SC_LOGIN_REWARD_GET, OnCollected);
        // Reload the list on a new day and after a reconnect.
        Subscriptions.Follow(RolePropertyManager.LOGIN_DAYS, () =>
        {
            if (Active)
                RequestGifts();
        });
    }

    public override void Open(VarStore? store)
    {
        base.Open(store);
        RequestGifts();
    }

    public static void RequestGifts() => Helper.Net.Send(CS_LOGIN_REWARD.CS_LOGIN_REWARD_LIST);

    /// <summary>Shows the daily login gifts, as the server has sent them.</summary>
    void OnGifts(DailyGifts list)
    {
        gifts = [];
        foreach (var gift in list.Gifts)
            if (
                Tables.Get<DLoginRewardSerializer>()?.GetLoginRewardByID(gift.Id) is { } row
                && !gifts.Exists(item => item.ClientActivityID == row.ID)
            )
                // "Day {0}"
                gifts.Add(new(row.ID, API.Text.GetUIString("UI_LoginActivity_05", row.Day), row.RewardID, gift.State));
        // "Gift of day {0}"
        mCountDesc.text = API.Text.GetUIString("UI_LoginActivity_04", LoginGifts.NumberOf(list.Logins, gifts.Count));
        ShowGifts();
    }

    void OnCollected(CollectedReward gift)
    {
        var index = gifts.FindIndex(item => item.ClientActivityID == gift.Id);
        if (index < 0)
            return;
        gifts[index] = gifts[index] with { State = gift.State };
        if (gift.IsGiven)
            API.CommonUI.ShowAwardPanel([gifts[index].AwardID]);
        ShowGifts();
    }

    /// <summary>
    /// Shows the gifts. If their number has changed, as when the list is first filled, it scrolls to the first
    /// uncollected gift.
    /// </summary>
    void ShowGifts()
    {
        var hasSameLength = mScrollRect.totalCount == gifts.Count;
        mScrollRect.SetObjectsToFill(gifts);
        if (hasSameLength)
            mScrollRect.RefreshCells();
        else
            mScrollRect.GoTo(gifts.FindIndex(static item => item.State != GetAwardState.ACT_AWARD_STATE_GOT));
    }
}
