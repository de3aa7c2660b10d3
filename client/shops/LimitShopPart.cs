/*
 * Lists the weekly offers that the server sends and lets the player review or buy them. OnStart
 * sets up the cells and subscriptions and asks for the offers; each readable reply replaces the
 * stored list and redraws it. A click in a cell leads either to the review of the offer's items or
 * to Buy, which checks the silver, asks the player and then sends the request. The question and
 * the request both compare against the stored list, so it has to stay current.
 */
using System.Globalization;

namespace Ordovan.GameLogic.UI;

/// <summary>The page of the weekly shop, which sells a few offers at a discount.</summary>
[Layout("OperationActivityPanel", "LimitShopPart")]
public sealed class LimitShopPart(SceneObject go) : ISubUI(go)
{
    [Child("Time")]
    CText mTime = null!;

    [Child("LoopVerticalScrollRect")]
    LoopVerticalScrollRect mLoopVerticalScrollRect = null!;

    [Child("RewardReview")]
    SceneObject mRewardReview = null!;

    /// <summary>
    /// Replaced as a whole by each reply, never edited in place. An offer held by an open question
    /// can therefore be older than the row with the same ID in here.
    /// </summary>
    List<LimitShopData> offers = [];
    RewardReview? review;

    public override void OnStart()
    {
        base.OnStart();
        mLoopVerticalScrollRect.SetCellClass<WeeklyOfferCell>();
        mLoopVerticalScrollRect.On<LimitShopData>(WeeklyOfferCell.Buy, Buy);
        mLoopVerticalScrollRect.On<LimitShopData>(WeeklyOfferCell.ShowItems, offer => review?.Open(GetItems(offer)));
        review = new(mRewardReview);
        Subscriptions.Receive<WeeklyOffers>(PayShopCallBack.REFRESH_ADD_ITEM_MALL, list =>
        {
            // A reply that can't be read leaves the previous offers on screen.
            if (list.Read() is not { } newOffers)
                return;
            offers = newOffers;
            ShowOffers();
        });
        // The offers can change on a new day.
        Subscriptions.Follow(RolePropertyManager.LOGIN_DAYS, RequestOffers);
        Subscriptions.Listen(EventDefine.CapitalRecord_Change, _ => mLoopVerticalScrollRect.RefreshCells());
        Subscriptions.Request(RequestOffers);
    }

    static void RequestOffers() => Helper.Net.Send(ChargeNetStateType.CS_REFRESH_PlUS_ITEM, LimitShopData.ShopNumber);

    /// <summary>Formats a date of the server, such as 2026-12-24, in the player's language.</summary>
    static string FormatDate(string date) =>
        DateTime.TryParse(date, CultureInfo.InvariantCulture, out var day) ? Language.DateOf(day) : date;

    void ShowOffers()
    {
        // The first offer's dates stand for the whole list. With no offers, the text stays as it
        // was.
        if (offers.Count > 0)
            mTime.text = API.Text.GetUIString(
                "UI_LimitShop_03", // "From {0} to {1}"
                FormatDate(offers[0].BeginTime),
                FormatDate(offers[0].EndTime)
            );
        mLoopVerticalScrollRect.Renew(offers);
    }

    /// <summary>
    /// Closes a review left open from the last visit and draws the stored offers at once, without a
    /// new request.
    /// </summary>
    public override void Open(VarStore? store)
    {
        base.Open(store);
        review?.Close();
        ShowOffers();
    }

    /// <summary>
    /// Buys an offer once the player has confirmed it. The question closes if stock or price change meanwhile.
    /// </summary>
    void Buy(LimitShopData offer)
    {
        if (LacksSilver(offer))
        {
            API.CommonUI.ShowSystemText(API.Text.GetSysString("UIRecruit016")); // "Not enough silver."
            return;
        }
        var question = API.Text.GetUIString("UI_LimitShop_Ask", API.Text.GetStringPlus(offer.Name), offer.NowPrice);
        // StockAndPrice finds the offer by ID in the current list at each call. If the stock falls
        // from 5 to 4, the pair differs from the earlier one, and if the offer is gone, the result
        // is null.
        SingleRequest.Ask("UI_Buy", question, StockAndPrice, () =>
            SingleRequest.Send(
                gameObject,
                StockAndPrice,
                () => Helper.Net.Send(ChargeNetStateType.CS_BUY_PLUS_ITEM, new WeeklyPurchase { Offer = offer.ID }),
                UISoundCode.system_buy_sure
            )
        );

        (int, int)? StockAndPrice() =>
            offers.Find(row => row.ID == offer.ID) is { } row ? (row.Count, row.NowPrice) : null;
    }

    /// <summary>
    /// Items for which no award is found are dropped, so the result can be shorter than the offer's
    /// own list.
    /// </summary>
    internal static List<AwardItemData> GetItems(LimitShopData offer) =>
        [.. offer.Items.Select(static item => RewardItems.Find(item.Id, item.Amount)).OfType<AwardItemData>()];

    /// <summary>
    /// Exactly enough silver suffices: 100 at a price of 100 isn't lacking, 99 is.
    /// </summary>
    internal static bool LacksSilver(LimitShopData offer) => CapitalService.OwnSilver < offer.NowPrice;

    public override void OnDestroy()
    {
        review?.Destroy();
        base.OnDestroy();
    }
}
