namespace Ordovan.GameLogic.UI;

/// <summary>Helper functions for the names, pictures and prices in shops.</summary>
public static class ShopGoods
{
    const string Hero = "Hero";
    const string MapObject = "WorldNpc";

    /// <param name="row">The place of the offer in the shop.</param>
    public static CShopItemInfo Offer(
        int id,
        int weight,
        MarketItem goods,
        MarketItem cost,
        int discount,
        string notice,
        int row,
        bool sold,
        int index = 0
    )
    {
        var offer = new CShopItemInfo { Row = row, State = sold };
        offer.SetData(id, weight, goods, cost, discount, notice);
        offer.SetIndex(index);
        SetMarketItemInfo(goods);
        SetMarketItemInfo(cost);
        return offer;
    }

    /// <summary>Adds name and picture to what an offer gives or costs. If no table knows it, nothing changes.</summary>
    public static void SetMarketItemInfo(MarketItem? entry)
    {
        if (entry is null || DSerMgr.Ins.SuperItemSer.GetHeroInfoByHeroId(entry.ConfigID) is not { } row)
        {
            LogHelper.LogWarning("GetItemConfig Faild Item ID:", entry?.ConfigID);
            return;
        }
        var isCard = entry.Type == (int)MarketTYPE.MARKET_HERO_CARD;
        var (folder, picture) =
            isCard ? (ResourceDefine.HeroPhotoPath, row.ImgBg)
            : row.Script == MapObject ? (ResourceDefine.WorldResNPCPath, row.Photo)
            : (ResourceDefine.ItemIcon, row.Photo);
        if (!string.IsNullOrEmpty(row.Name) && !string.IsNullOrEmpty(picture))
            entry.ItemInfo(
                API.Text.GetNameString(row.Name),
                folder + picture,
                isCard ? row.Color : 0,
                isCard && row.ID.StartsWith(Hero, StringComparison.Ordinal)
            );
    }

    /// <summary>Returns how much the player has of a currency.</summary>
    public static long Owned(string? currency) =>
        currency switch
        {
            "Copper" => API.DataService.Get<CapitalService>()?.Copprer ?? 0,
            "Silver" => API.DataService.Get<CapitalService>()?.Silver ?? 0,
            "ResCrop" => API.DataService.Get<ResourceInfoService>()?.Crop ?? 0,
            "ResWood" => API.DataService.Get<ResourceInfoService>()?.Wood ?? 0,
            "ResMetal" => API.DataService.Get<ResourceInfoService>()?.Metal ?? 0,
            "ResStone" => API.DataService.Get<ResourceInfoService>()?.Stone ?? 0,
            "ExploitCur" => API.Role.ExploitCur,
            "ArenaScorePoint" => API.Role.ArenaScorePoint,
            _ => 0,
        };

    /// <summary>Formats a discount in percent.</summary>
    public static string WriteDiscount(int percent) => "−" + Wording.Percent(percent);

    /// <summary>Formats a price, in red if the player can't afford it.</summary>
    public static string WritePrice(long price, long owned) =>
        owned < price ? API.Text.GetUIString("StaticsFontColorRed", price) : Wording.Whole(price);
}
