using static Ordovan.GameLogic.Service.RedPointDataService;

namespace Ordovan.GameLogic.Service;

/// <summary>An entry of the menu in the window for gifts and offers.</summary>
/// <param name="WelfareName">The text key of the entry's name.</param>
public sealed record WelfareIndex(
    string WelfareName,
    WelfarePanel.SubPanel WelfareType,
    RedNoteType RedNoteType = RedNoteType.RNT_NONE,
    RedPointType RedPoint = RedPointType.NONE
)
{
    public bool BeRed => IsNew(RedNoteType) || API.RedPoint.GetRedResult(RedPoint);
}

/// <summary>A reward of an offer.</summary>
/// <param name="Extend">The day from which a savings plan pays the reward, or the player's level from which the growth
/// fund does.</param>
public sealed record WelfareActivity(
    int ID,
    WelfareType Kind,
    int Extend,
    string AwardStr,
    List<AwardItemData> AwardContent,
    GetAwardState State
);

/// <summary>A pack that is sold for money.</summary>
/// <param name="status">A <see cref="PackState"/>.</param>
/// <param name="reNum">How many the player can still buy.</param>
public sealed record WeekMonthReward(int rewardID, string shopItemID, int status, int reNum, int index)
{
    /// <summary>Whether the player can buy the pack now.</summary>
    public bool statusOK => status is 1 or 3;
}

/// <summary>The data that the window's service passes to the pages.</summary>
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

    /// <summary>The rewards for the first payment.</summary>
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
