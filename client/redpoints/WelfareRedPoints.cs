namespace Ordovan.GameLogic.RedPoint;

/// <summary>
/// Whether a daily gift can be collected. Only the server knows, so the client asks it on each new day.
/// </summary>
public sealed class LoginActivityRedPoint() : BaseRedPoint(RedPointType.RED_TYPE_LOGIN_ACTIVITY)
{
    readonly HashSet<int> readyGifts = [];

    public override void Init()
    {
        Subscriptions.Receive<DailyGifts>(SC_LOGIN_REWARD.SC_LOGIN_REWARD_LIST, list =>
        {
            readyGifts.Clear();
            list.Gifts.ForEach(gift => SetState(gift.Id, gift.State));
        });
        Subscriptions.Receive<CollectedReward>(SC_LOGIN_REWARD.SC_LOGIN_REWARD_GET, gift =>
            SetState(gift.Id, gift.State)
        );
        Subscriptions.Follow(RolePropertyManager.LOGIN_DAYS, LoginActivityPart.RequestGifts);
        Subscriptions.Request(LoginActivityPart.RequestGifts);
    }

    void SetState(int gift, GetAwardState state)
    {
        if (state == GetAwardState.ACT_AWARD_STATE_CAN)
            readyGifts.Add(gift);
        else
            readyGifts.Remove(gift);
        QueueCheck();
    }

    protected override bool IsOn() => readyGifts.Count > 0;
}

/// <summary>Whether the reward of a hero task can be collected, or the player has hero packs to open.</summary>
public sealed class WelfareActivityRedPoint() : BaseRedPoint(RedPointType.RED_TYPE_WELFARE_ACTIVITY)
{
    readonly HeroWelfareRecord mHeroWelfareRecord = new();

    public override void Init()
    {
        Keep(mHeroWelfareRecord);
        Listen(EventDefine.MaterialInfoDataView_Change);
    }

    protected override bool IsOn() =>
        HeroWelfare.Packs > 0
        || mHeroWelfareRecord.Data.Exists(static task =>
            task.mHeroWelfareState == Common.HeroWelfareState.HERO_WELFARE_STATE_CAN_GET
        );
}

/// <summary>
/// Whether the player can afford one of the exchanges, and hasn't looked at them today. Only the welfare window shows
/// this, not its button on the main screen.
/// </summary>
public sealed class WelfareExchangeRedPoint() : BaseRedPoint(RedPointType.RED_TYPE_WELFARE_EXCHANGE)
{
    readonly ExchangeRecord mExchangeRecord = new();

    public override void Init()
    {
        Keep(mExchangeRecord);
        Listen(
            EventDefine.CapitalRecord_Change,
            EventDefine.MaterialInfoDataView_Change,
            EventDefine.ResourceRecord_Change
        );
        Follow(RolePropertyManager.LOGIN_DAYS);
    }

    protected override bool IsOn() =>
        IsNewOffer(API.Role.LoginDays)
        && mExchangeRecord.Data.Exists(static row =>
            row.TimesLeft > 0
            && Tables.Get<ExChangeInfoSerializer>()?.GetExChangeInfo(row.ExchangeID) is { } offer
            && !RewardItems.Of(offer.NeedAwardId).Exists(RewardItems.IsLacking)
        );
}

// The red points of pages in the welfare window whose state only the server knows.

/// <summary>The red point of the page with the savings plans.</summary>
public sealed class WelfareInvestRedPoint()
    : NotifiedRedPoint(RedPointType.RED_TYPE_WELFARE_INVEST, S2C_NOTIFY_TYPE.NEW_NOTIFY_WELFARE_INVEST);

/// <summary>The red point of the page with the bonus for the first purchase.</summary>
public sealed class WelfareFirstPayRedPoint()
    : NotifiedRedPoint(RedPointType.RED_TYPE_WELFARE_FIRST_PAY, S2C_NOTIFY_TYPE.NEW_NOTIFY_WELFARE_FIRST_PAY);

/// <summary>The red point of the page of the growth fund.</summary>
public sealed class WelfareFoundationRedPoint()
    : NotifiedRedPoint(RedPointType.RED_TYPE_WELFARE_FOUNDATION, S2C_NOTIFY_TYPE.NEW_NOTIFY_WELFARE_FOUNDATION);
