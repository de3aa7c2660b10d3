using Common;

namespace Ordovan.GameLogic.Service;

/// <summary>Whether a good can be bought, and if not, why.</summary>
public enum CountryShopItemStatus
{
    GUILD_SHOP_WARES_STATE_CAN_BUY, GUILD_SHOP_WARES_STATE_LOCK, GUILD_SHOP_WARES_STATE_IS_BUY, GUILD_SHOP_WARES_STATE_NO_COUNT, GUILD_SHOP_WARES_STATE_NO_BUY,
    GUILD_SHOP_WARES_STATE_NO_STOCK,
}

/// <summary>What the shop of a nation offers today.</summary>
public sealed class CountryShopData
{
    public int TotalBuyTimes, BuyTimes, CityNum;
    public long JoinTime;
    public List<CountryShopItem> CountryShopItemList1 { get; } = [];

    public CountryShopItem? GetCountryShopItemByID(int shopID, out int cellIndex)
    {
        cellIndex = CountryShopItemList1.FindLastIndex(good => good.ShopID == shopID);
        return cellIndex < 0 ? null : CountryShopItemList1[cellIndex];
    }
}

/// <summary>What both kinds of goods show of the first thing in their reward.</summary>
public abstract record RewardGood
{
    public int ShopID { get; set; }
    public int Price { get; set; }
    public string? ItemID { get; set; }
    public string? ItemNameStr { get; set; }
    public string? ItemResPath { get; set; }
    public ItemType ItemType { get; set; }
    public int ItemCount { get; set; }
    public int Color { get; set; }

    public abstract CSType Currency { get; }

    /// <returns>False for a reward that holds nothing.</returns>
    public bool TakeReward(string reward)
    {
        if (AwardItemCellDataModel.GetAwardItemCellData([reward], null, false) is not [var first, ..]) return false;
        (ItemID, ItemNameStr, ItemResPath, ItemType, ItemCount, Color) =
            (first.ItemID, first.ItemNameStr, first.ItemResPath, first.itemType, first.ItemCount, first.Color);
        return true;
    }
}

/// <summary>A good of a nation's shop. Its id is that of the reward that it holds.</summary>
public sealed record CountryShopItem : RewardGood
{
    public int LeftBuyTimes { get; set; }
    public int MaxBuyTimes { get; set; }
    /// <summary>For how many days one has to be a member.</summary>
    public int JoinLimit { get; set; }
    public CountryShopItemStatus UnlockStatus { get; set; }
    /// <summary>As <see cref="NationPrices"/> numbers them.</summary>
    public int PriceType { get; set; }

    public override CSType Currency => PriceType switch
    {
        NationPrices.Copper => CSType.CST_COPPRE,
        NationPrices.Silver => CSType.CST_SILVER,
        NationPrices.Exploit => CSType.CST_EXPLOIT,
        NationPrices.Conquest => CSType.CST_ATKCITY,
        _ => CSType.CST_NONE,
    };
}

public sealed class CountryShopRecord() : Record<CountryShopRecordData>(RecordNameDefine.NATION_SHOP_BUY_REC)
{
    public CountryShopRecordData? GetCountryShopRecordData(int awardID) => Data?.FindLast(row => row.AwardID == awardID);
}

/// <summary>Something that the player bought today.</summary>
public sealed class CountryShopRecordData : IRecordRow
{
    public int AwardID { get; private set; }

    public void SetData(VarStore vStore, int row) => AwardID = vStore.GetInt();
}
