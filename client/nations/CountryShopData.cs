using Common;

namespace Ordovan.GameLogic.Service;

/// <summary>Whether an offer can be bought, or the reason why not.</summary>
public enum CountryShopItemStatus
{
    GUILD_SHOP_WARES_STATE_CAN_BUY,
    GUILD_SHOP_WARES_STATE_LOCK,
    GUILD_SHOP_WARES_STATE_IS_BUY,
    GUILD_SHOP_WARES_STATE_NO_COUNT,
    GUILD_SHOP_WARES_STATE_NO_BUY,
    GUILD_SHOP_WARES_STATE_NO_STOCK,
}

/// <summary>Today's offers of a nation's shop.</summary>
public sealed class CountryShopData
{
    public int TotalBuyTimes;
    public int BuyTimes;
    public int CityNum;
    public long JoinTime;
    public List<CountryShopItem> CountryShopItemList1 { get; } = [];

    public CountryShopItem? GetCountryShopItemByID(int shopID, out int cellIndex)
    {
        cellIndex = CountryShopItemList1.FindLastIndex(good => good.ShopID == shopID);
        return cellIndex < 0 ? null : CountryShopItemList1[cellIndex];
    }
}

/// <summary>
/// An offer in the nation's shop or the conquerors' shop. Name and picture are those of the first item in its reward.
/// </summary>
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

    /// <summary>Sets name, picture and amount to those of the first item in a reward.</summary>
    /// <returns>False if the reward is empty.</returns>
    public bool TakeReward(string reward)
    {
        if (AwardItemCellDataModel.GetAwardItemCellData([reward], null, combineItemNum: false) is not [var first, ..])
            return false;
        ItemID = first.ItemID;
        ItemNameStr = first.ItemNameStr;
        ItemResPath = first.ItemResPath;
        ItemType = first.itemType;
        ItemCount = first.ItemCount;
        Color = first.Color;
        return true;
    }
}

/// <summary>An offer of a nation's shop. Its id is the id of its reward.</summary>
public sealed record CountryShopItem : RewardGood
{
    public int LeftBuyTimes { get; set; }
    public int MaxBuyTimes { get; set; }

    /// <summary>For how many days the player must have been a member to buy this.</summary>
    public int JoinLimit { get; set; }

    public CountryShopItemStatus UnlockStatus { get; set; }

    /// <summary>The currency, as numbered in <see cref="NationPrices"/>.</summary>
    public int PriceType { get; set; }

    public override CSType Currency =>
        PriceType switch
        {
            NationPrices.Copper => CSType.CST_COPPRE,
            NationPrices.Silver => CSType.CST_SILVER,
            NationPrices.Exploit => CSType.CST_EXPLOIT,
            NationPrices.Conquest => CSType.CST_ATKCITY,
            _ => CSType.CST_NONE,
        };
}

/// <summary>What the player has bought in the nation's shop today.</summary>
public sealed class CountryShopRecord() : Record<CountryShopRecordData>(RecordNameDefine.NATION_SHOP_BUY_REC)
{
    public CountryShopRecordData? GetCountryShopRecordData(int awardID) =>
        Data?.FindLast(row => row.AwardID == awardID);
}

/// <summary>An offer that the player has bought today.</summary>
public sealed class CountryShopRecordData : IRecordRow
{
    public int AwardID { get; private set; }

    public void SetData(VarStore vStore, int row) => AwardID = vStore.GetInt();
}
