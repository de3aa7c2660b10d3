using static Ordovan.GameLogic.Service.RedPointDataService;

namespace Ordovan.GameLogic.Service;

/// <summary>An entry of the menu in the welfare window.</summary>
/// <param name="WelfareName">The text key of the entry's name.</param>
public sealed partial record WelfareIndex(
    string WelfareName,
    WelfarePage Page,
    RedNoteType RedNoteType = RedNoteType.RNT_NONE,
    RedPointType RedPoint = RedPointType.NONE
)
{
    public bool BeRed => IsNew(RedNoteType) || API.RedPoint.GetRedResult(RedPoint);
}

/// <summary>A payout: one of the rewards that a purchase pays out in steps.</summary>
/// <param name="Extend">The day from which a savings plan pays the reward, or the player's level from which the growth
/// fund does.</param>
/// <param name="AwardStr">The reward's id in the table "Reward".</param>
public sealed record WelfareActivity(
    int ID,
    PayoutKind Kind,
    int Extend,
    string AwardStr,
    List<AwardItemData> AwardContent,
    GetAwardState State
);

/// <summary>A pack that is sold for money.</summary>
/// <param name="rewardID">The pack's content, as an id of the table "Reward".</param>
/// <param name="shopItemID">The product's id.</param>
/// <param name="reNum">How many the player can still buy.</param>
/// <param name="index">The position in the server's list, from 0.</param>
public sealed record WeekMonthReward(int rewardID, string shopItemID, PackState status, int reNum, int index)
{
    /// <summary>Whether the player can buy the pack now.</summary>
    public bool statusOK => status is PackState.OnSale or PackState.AlsoOnSale;
}

/// <summary>The data that the service of the welfare window passes to its pages.</summary>
public sealed class WelfarePanelParams
{
    /// <summary>The id of the product that the player has come for, or empty.</summary>
    public string mItemID { get; init; } = "";

    /// <summary>Whether the player has ever paid for anything.</summary>
    public bool FirstCharge { get; set; }

    /// <summary>Whether the player has bought the growth fund.</summary>
    public bool Foundation { get; set; }

    /// <summary>Whether the player has bought the small savings plan.</summary>
    public bool Invest1 { get; set; }

    /// <summary>Whether the player has bought the great savings plan.</summary>
    public bool Invest2 { get; set; }

    /// <summary>The payout of the first purchase.</summary>
    public List<WelfareActivity> FirstChargeData { get; set; } = [];

    /// <summary>The payouts of the growth fund.</summary>
    public List<WelfareActivity> FoundationData { get; set; } = [];

    /// <summary>The payouts of the savings plans that the player has bought.</summary>
    public List<WelfareActivity> InvestData { get; set; } = [];

    /// <summary>The payouts of the small savings plan, which are shown until the player buys a plan.</summary>
    public List<WelfareActivity> ClientInvestData68 { get; set; } = [];

    /// <summary>The payouts of the great savings plan, which are shown until the player buys a plan.</summary>
    public List<WelfareActivity> ClientInvestData168 { get; set; } = [];
    public List<WeekMonthReward> WeekReward { get; set; } = [];
    public List<WeekMonthReward> MonthReward { get; set; } = [];

    /// <summary>The growth packs, which are sold once each.</summary>
    public List<WeekMonthReward> GrouthReward { get; set; } = [];
}
