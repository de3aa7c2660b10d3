using System.Globalization;

namespace Ordovan.GameLogic.UI;

/// <summary>An offer of the weekly shop.</summary>
/// <param name="Price">In silver, before the discount.</param>
/// <param name="DisCount">The share of the price that the player pays, in percent.</param>
public sealed record LimitShopData(
    int ID,
    string Name,
    int Price,
    string ItemID,
    string ItemDesc,
    string BeginTime,
    string EndTime,
    int Count,
    bool Recommend,
    int DisCount
)
{
    const int FullPercent = 100;

    public int NowPrice => Price * DisCount / FullPercent;

    /// <summary>
    /// Returns the items of the offer. <see cref="ItemID"/> holds three values for each: id, amount, and whether it is
    /// bound to the player.
    /// </summary>
    public List<AwardItemData> Things()
    {
        var parts = ItemID.Split(',', StringSplitOptions.RemoveEmptyEntries);
        var things = new List<AwardItemData>();
        for (var at = 0; at + 1 < parts.Length; at += 3)
            AwardItemCellDataModel.GetAwardItemCellData(parts[at], Tolerant.Int(parts[at + 1]), things);
        return things;
    }
}

/// <summary>The page of the weekly shop, which sells a few items at a discount.</summary>
[Layout("OperationActivityPanel", "LimitShopPart")]
public sealed class LimitShopPart(SceneObject go) : ISubUI(go)
{
    const string ShopId = "1";

    [Child("Time")]
    CText mTime = null!;

    [Child("LoopVerticalScrollRect")]
    LoopVerticalScrollRect mLoopVerticalScrollRect = null!;

    [Child("RewardReview")]
    SceneObject mRewardReview = null!;

    List<LimitShopData> goods = [];
    RewardReview? review;

    public override void OnStart()
    {
        base.OnStart();
        mLoopVerticalScrollRect.SetCellClass<OperateActivityLoopScrollItem>();
        mLoopVerticalScrollRect.On<LimitShopData>(
            OperateActivityLoopScrollItem.OperateActivityLoopScrollItemBuyClick,
            Buy
        );
        mLoopVerticalScrollRect.On<LimitShopData>(
            OperateActivityLoopScrollItem.OperateActivityLoopScrollItemIconClick,
            chosen => review?.Open(chosen.Things())
        );
        review = new(mRewardReview);
        Subscriptions.Receive(PayShopCallBack.REFRESH_ADD_ITEM_MALL, args =>
        {
            if (Read(args) is not { } offers)
                return;
            goods = offers;
            Show();
        });
        // The offers can change on a new day.
        Subscriptions.Follow(RolePropertyManager.MONTHLYLOGINCOUNT, Ask);
        Subscriptions.Listen(EventDefine.CapitalRecord_Change, _ => mLoopVerticalScrollRect.RefreshCells());
        Subscriptions.Request(Ask);
    }

    static void Ask() => Helper.Net.Send(ChargeNetStateType.CS_REFRESH_PlUS_ITEM, ShopId);

    /// <summary>
    /// Reads the offers from the values of <see cref="PayShopCallBack.REFRESH_ADD_ITEM_MALL"/>. Returns null if the
    /// server couldn't list them.
    /// </summary>
    public static List<LimitShopData>? Read(VarStore args)
    {
        const int fields = 16;
        const int success = 0;
        if (args.GetInt() != success)
            return null;
        return
        [
            .. args.GetWideStr()
                .Split('|', StringSplitOptions.RemoveEmptyEntries)
                .Select(static row => row.Split(';', StringSplitOptions.RemoveEmptyEntries))
                .Where(static row => row.Length == fields)
                .Select(static row => new LimitShopData(
                    Tolerant.Int(row[0]),
                    row[1],
                    Tolerant.Int(row[3]),
                    row[4],
                    row[5],
                    row[7],
                    row[8],
                    Tolerant.Int(row[9]),
                    Tolerant.Bool(row[10]),
                    Tolerant.Int(row[12])
                )),
        ];
    }

    /// <summary>Formats a date of the server, such as 2026-12-24, in the player's language.</summary>
    static string Day(string date) =>
        DateTime.TryParse(date, CultureInfo.InvariantCulture, out var day) ? Language.DateOf(day) : date;

    void Show()
    {
        if (goods.Count > 0)
            mTime.text = API.Text.GetUIString("UI_LimitShop_03", Day(goods[0].BeginTime), Day(goods[0].EndTime));
        var hasSameLength = mLoopVerticalScrollRect.totalCount == goods.Count;
        mLoopVerticalScrollRect.SetObjectsToFill(goods);
        if (hasSameLength)
            mLoopVerticalScrollRect.RefreshCells();
        else
            mLoopVerticalScrollRect.RefillCells();
    }

    public override void Open(VarStore? store)
    {
        base.Open(store);
        review?.Close();
        Show();
    }

    /// <summary>
    /// Asks the player to confirm, then buys the offer once. The question closes if stock or price change meanwhile.
    /// </summary>
    void Buy(LimitShopData chosen)
    {
        if (LacksSilver(chosen))
        {
            API.CommonUI.ShowSystemText(API.Text.GetSysString("UIRecruit016"));
            return;
        }
        var question = API.Text.GetUIString("UI_LimitShop_Ask", API.Text.GetStringPlus(chosen.Name), chosen.NowPrice);
        Spending.Ask(question, StockAndPrice, () =>
            Spending.Send(
                gameObject,
                StockAndPrice,
                () => Helper.Net.Send(ChargeNetStateType.CS_BUY_PLUS_ITEM, new WeeklyPurchase { Offer = chosen.ID }),
                UISoundCode.system_buy_sure
            )
        );

        (int, int)? StockAndPrice() =>
            goods.Find(row => row.ID == chosen.ID) is { } row ? (row.Count, row.NowPrice) : null;
    }

    internal static bool LacksSilver(LimitShopData goods) =>
        !(API.DataService.Get<CapitalService>()?.Silver >= goods.NowPrice);

    public override void OnDestroy()
    {
        review?.Destroy();
        base.OnDestroy();
    }
}

/// <summary>A pack that is sold for a limited time, with its items and prices.</summary>
[Layout("OperateActivityLoopScrollItem")]
public sealed class OperateActivityLoopScrollItem : ScrollCellBase
{
    /// <summary>Raised when the player clicks "buy", with the <see cref="LimitShopData"/> of the pack.</summary>
    public const int OperateActivityLoopScrollItemBuyClick = 20001;

    /// <summary>
    /// Raised when the player clicks an item of the pack, with the <see cref="LimitShopData"/> of the pack.
    /// </summary>
    public const int OperateActivityLoopScrollItemIconClick = 20002;

    [Child("txtTitle")]
    CText mTitle = null!;

    [Child("txtDesc")]
    CText mDesc = null!;

    [Child("Left")]
    CText mLeft = null!;

    [Child("Items")]
    LoopHorizontalScrollRect mItems = null!;

    [Child("RawCommond")]
    SceneObject mRecommend = null!;

    [Child("Prices/txtOriPrice")]
    CText mPrice = null!;

    [Child("Prices/txtNowPrice")]
    CText mNowPrice = null!;

    [Child("BtnBuy")]
    CButton mBuy = null!;

    public override void Init()
    {
        base.Init();
        mItems.SetCellClass<StallThing>();
        mItems.On(StallThing.Touched, () => Raise(OperateActivityLoopScrollItemIconClick, m_data));
        mBuy.Clicked.Add(() => Raise(OperateActivityLoopScrollItemBuyClick, m_data));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not LimitShopData goods)
            return;
        mTitle.text = API.Text.GetStringPlus(goods.Name);
        mDesc.text = API.Text.GetStringPlus(goods.ItemDesc);
        mLeft.text = API.Text.GetUIString("UI_LimitShop_Left", goods.Count);
        mRecommend.SetActive(goods.Recommend);
        mPrice.text = Wording.FullAmount(goods.Price);
        mNowPrice.text = Wording.FullAmount(goods.NowPrice);
        mBuy.Interactable = goods.Count > 0;
        mBuy.LooksDisabled = LimitShopPart.LacksSilver(goods);
        mItems.SetObjectsToFill(goods.Things());
        mItems.RefillCells();
    }

    public override void Destroy()
    {
        mItems.ClearCells(true);
        base.Destroy();
    }
}

/// <summary>One item of a pack. Clicking it lists all items of the pack.</summary>
[Layout("ActivityAwardCell")]
public sealed class StallThing : ItemIconCell
{
    /// <summary>Raised when the player clicks the item.</summary>
    public const int Touched = 20003;

    protected override Action Click => () => Raise(Touched);
}
