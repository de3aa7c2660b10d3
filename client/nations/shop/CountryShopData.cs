namespace Ordovan.GameLogic.Service;

/// <summary>Today's offers of a nation's shop.</summary>
public sealed class CountryShopData
{
    /// <summary>How many offers the player can buy in a day.</summary>
    public int TotalBuyTimes;

    /// <summary>How many offers the player has bought today.</summary>
    public int BuyTimes;

    /// <summary>The number of famous cities that the alliance holds.</summary>
    public int CityNum;

    /// <summary>The time at which the player joined the alliance, in seconds since 1970.</summary>
    public long JoinTime;
    public List<CountryShopItem> CountryShopItemList1 { get; } = [];

    /// <summary>Returns the offer with this ID, or null.</summary>
    /// <param name="cellIndex">The offer's index in the list, or -1.</param>
    public CountryShopItem? GetCountryShopItemByID(int shopID, out int cellIndex)
    {
        cellIndex = CountryShopItemList1.FindLastIndex(good => good.ShopID == shopID);
        return cellIndex < 0 ? null : CountryShopItemList1[cellIndex];
    }
}

/// <summary>An offer of a nation's shop. Its id is the id of its reward.</summary>
public sealed record CountryShopItem : RewardGood
{
    /// <summary>How many of this offer the nation's members can still buy together today.</summary>
    public int LeftBuyTimes { get; set; }

    /// <summary>How many of this offer the nation's members can buy together in a day.</summary>
    public int MaxBuyTimes { get; set; }

    /// <summary>For how many days the player must have been a member to buy this.</summary>
    public int JoinLimit { get; set; }

    public CountryShopItemStatus UnlockStatus { get; set; }

    public bool CanBuy => UnlockStatus == CountryShopItemStatus.GUILD_SHOP_WARES_STATE_CAN_BUY;

    public CSType PriceType { get; set; }

    public override CSType Currency => PriceType;
}
