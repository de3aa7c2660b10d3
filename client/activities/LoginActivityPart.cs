using static Common.GetAwardState;
using static Ordovan.GameLogic.Service.LoginActivityPanelService;

namespace Ordovan.GameLogic.UI;

/// <summary>A reward in a list, and whether it can be collected.</summary>
public sealed record ClientActivityItem(int ClientActivityID, string Name, string AwardID, GetAwardState State);

/// <summary>The page with a gift for each day on which the player logs in.</summary>
[Layout("OperationActivityPanel", "LoginActivityPart")]
public sealed class LoginActivityPart(SceneObject go) : ISubUI(go)
{
    const int SubCommand = 2;
    const int FirstReward = 5;
    const int ValuesOfOne = 3;
    const int Shows = 1;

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
        Subscriptions.Receive(ServerMsgDefine.SERVER_CUSTOMMSG_LOGIN_REWARD, OnServerCustomLoginReward);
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

    /// <summary>Returns the place of a day's gift in the list, which starts again after the last gift.</summary>
    int PlaceOf(int days) => (days - 1) % Math.Max(1, items.Count) + 1;

    void OnServerCustomLoginReward(VarStore args)
    {
        switch ((SC_LOGIN_REWARD)args.GetInt(SubCommand))
        {
            case SC_LOGIN_REWARD.SC_LOGIN_REWARD_LIST:
                items = [];
                for (
                    var (at, left) = (FirstReward, args.GetInt(4));
                    left > 0 && at + ValuesOfOne <= args.GetCount();
                    at += ValuesOfOne, left--
                )
                    if (
                        Tables.Get<DLoginRewardSerializer>()?.GetLoginRewardByID(args.GetInt(at)) is { } row
                        && !items.Exists(item => item.ClientActivityID == row.ID)
                    )
                        items.Add(
                            new(
                                row.ID,
                                API.Text.GetUIString("UI_LoginActivity_05", row.Day),
                                row.RewardID,
                                (GetAwardState)args.GetInt(at + 1)
                            )
                        );
                mCountDesc.text = API.Text.GetUIString("UI_LoginActivity_04", PlaceOf(args.GetInt(3)));
                Show();
                break;
            case SC_LOGIN_REWARD.SC_LOGIN_REWARD_GET
                when items.FindIndex(item => item.ClientActivityID == args.GetInt(3)) is var at and >= 0:
                items[at] = items[at] with { State = (GetAwardState)args.GetInt(5) };
                if (args.GetInt(4) == Shows)
                    API.CommonUI.ShowAwardPanel([items[at].AwardID]);
                Show();
                break;
        }
    }

    void Show()
    {
        var known = mScrollRect.totalCount == items.Count;
        mScrollRect.SetObjectsToFill(items);
        if (known)
            mScrollRect.RefreshCells();
        else
            mScrollRect.GoTo(items.FindIndex(static item => item.State != GetAwardState.ACT_AWARD_STATE_GOT));
    }
}

[Layout("ClientActivityLoopScrollItem")]
public sealed class ClientActivityLoopScrollItem : ScrollCellBase
{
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
            // Hide the button at once, so that a second click can't collect again. The server's answer updates the row.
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
        var best = GernalRewardItemData.FirstOf(Tolerant.Int(gift.AwardID));
        mItem.Owner.SetActive(best is not null);
        mItem.Init(null);
        mItem.SetData(best);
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
