using static Common.GetAwardState;
using static Ordovan.GameLogic.Service.LoginActivityPanelService;

namespace Ordovan.GameLogic.UI;

/// <summary>A reward in a list, and whether it can be collected.</summary>
public sealed record ClientActivityItem(int ClientActivityID, string Name, string AwardID, GetAwardState State);

/// <summary>The page with a gift for each day on which the player logs in.</summary>
[Layout("OperationActivityPanel", "LoginActivityPart")]
public sealed class LoginActivityPart(SceneObject go) : ISubUI(go)
{
    [Child("LoopVerticalScrollRect")]
    LoopVerticalScrollRect mScrollRect = null!;

    [Child("CountDesc")]
    CText mCountDesc = null!;

    List<ClientActivityItem> items = [];

    public override void OnStart()
    {
        base.OnStart();
        mScrollRect.SetCellClass<ClientActivityLoopScrollItem>();
        mScrollRect.On<ClientActivityItem>(ClientActivityLoopScrollItem.Take, static gift =>
            Helper.Net.Send(CS_LOGIN_REWARD.CS_LOGIN_REWARD_GET, gift.ClientActivityID)
        );
        Subscriptions.Receive<MonthGifts>(SC_LOGIN_REWARD.SC_LOGIN_REWARD_LIST, OnServerCustomLoginReward);
        Subscriptions.Receive<CollectedReward>(SC_LOGIN_REWARD.SC_LOGIN_REWARD_GET, OnCollected);
        // Reload the list on a new day and after a reconnect.
        Subscriptions.Follow(RolePropertyManager.MONTHLYLOGINCOUNT, () =>
        {
            if (Active)
                QueryRewardList();
        });
    }

    public override void Open(VarStore? store)
    {
        base.Open(store);
        QueryRewardList();
    }

    public static void QueryRewardList() => Helper.Net.Send(CS_LOGIN_REWARD.CS_LOGIN_REWARD_LIST);

    /// <summary>
    /// Returns the position of a day's gift in the list, starting with 1. After the last gift the list starts again.
    /// </summary>
    int PlaceOf(int days) => (days - 1) % Math.Max(1, items.Count) + 1;

    void OnServerCustomLoginReward(MonthGifts month)
    {
        items = [];
        foreach (var gift in month.Gifts)
            if (
                Tables.Get<DLoginRewardSerializer>()?.GetLoginRewardByID(gift.Id) is { } row
                && !items.Exists(item => item.ClientActivityID == row.ID)
            )
                items.Add(new(row.ID, API.Text.GetUIString("UI_LoginActivity_05", row.Day), row.RewardID, gift.State));
        mCountDesc.text = API.Text.GetUIString("UI_LoginActivity_04", PlaceOf(month.Logins));
        Show();
    }

    void OnCollected(CollectedReward gift)
    {
        var index = items.FindIndex(item => item.ClientActivityID == gift.Id);
        if (index < 0)
            return;
        items[index] = items[index] with { State = gift.State };
        if (gift.IsGiven)
            API.CommonUI.ShowAwardPanel([items[index].AwardID]);
        Show();
    }

    /// <summary>
    /// Shows the gifts. If their number has changed, as when the list is first filled, it scrolls to the first
    /// uncollected gift.
    /// </summary>
    void Show()
    {
        var hasSameLength = mScrollRect.totalCount == items.Count;
        mScrollRect.SetObjectsToFill(items);
        if (hasSameLength)
            mScrollRect.RefreshCells();
        else
            mScrollRect.GoTo(items.FindIndex(static item => item.State != GetAwardState.ACT_AWARD_STATE_GOT));
    }
}

/// <summary>The cell of a reward with the button that collects it.</summary>
[Layout("ClientActivityLoopScrollItem")]
public sealed class ClientActivityLoopScrollItem : ScrollCellBase
{
    /// <summary>Raised when the player collects the reward, with its <see cref="ClientActivityItem"/>.</summary>
    public const int Take = 20001;

    [Child("Name")]
    CText mName = null!;

    [Child("PropItem")]
    PropItemBase mItem = null!;

    [Child("Ready")]
    SceneObject mReady = null!;

    [Child("Taken")]
    SceneObject mTaken = null!;

    [Child("Get")]
    CButton mGet = null!;

    public override void Init()
    {
        base.Init();
        mGet.Clicked.Add(() =>
        {
            // Hide the button immediately, so that a second click can't collect again. The server's answer updates the
            // row.
            mGet.Owner.SetActive(false);
            Raise(Take, m_data);
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not ClientActivityItem gift)
            return;
        mName.text = gift.Name;
        var firstItem = GernalRewardItemData.FirstOf(Tolerant.Int(gift.AwardID));
        mItem.Owner.SetActive(firstItem is not null);
        mItem.Init(null);
        mItem.SetData(firstItem);
        mReady.SetActive(gift.State == ACT_AWARD_STATE_CAN);
        mGet.Owner.SetActive(gift.State == ACT_AWARD_STATE_CAN);
        mTaken.SetActive(gift.State == ACT_AWARD_STATE_GOT);
    }

    public override void Destroy()
    {
        mItem.Destroy();
        base.Destroy();
    }
}
