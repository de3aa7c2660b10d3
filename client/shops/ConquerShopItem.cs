namespace Ordovan.GameLogic.Service;

/// <summary>An offer of the conquerors' shop, and how often the player has bought it.</summary>
public sealed record ConquerShopItem : RewardGood
{
    /// <summary>How many purchases the player has left today, for all offers together.</summary>
    public static int RemainingPurchases =>
        Math.Max(0, API.Text.GetGameConfigInt(ConquerShopRules.LimitSetting) - API.Role.CS_CurBuyCount);

    public int BuyTimes { get; set; }
    public int MaxBuyTimes { get; set; }
    public CSType PriceType { get; set; }

    /// <summary>The time of the player's last purchase of this offer, in seconds since 1970; 0 for none.</summary>
    public long Seconds { get; set; }

    public override CSType Currency => PriceType;

    /// <summary>Whether the player hasn't bought this offer today.</summary>
    public bool TodayCanBuy => ConquerShopRecordData.IsNewDaySince(Seconds);

    /// <summary>
    /// Returns the key of the text that tells the player why they can't buy the offer now, or null if they can.
    /// </summary>
    public string? WhyNotBuy() =>
        ConquerShopRules.WhyNotBuy(BuyTimes, MaxBuyTimes, hasBoughtToday: !TodayCanBuy, RemainingPurchases);
}
