namespace Ordovan.GameLogic.UI;

/// <summary>Functions for the names, pictures and prices in shops.</summary>
public static class ShopGoods
{
    const string Hero = "Hero";
    const string MapObject = "WorldNpc";

    static ResourceInfoService? Stocks => API.DataService.Running<ResourceInfoService>();

    /// <summary>Creates an offer, with names and pictures of its goods and its price.</summary>
    /// <param name="row">The offer in the shop's table.</param>
    /// <param name="place">The number of the offer in the server's record of the shop.</param>
    /// <param name="index">The number by which the exploit shop and the arena shop sell the offer.</param>
    public static CShopItemInfo Offer(IShopRow row, int place, bool isSold, int index = 0)
    {
        var offer = new CShopItemInfo { Row = place, IsSold = isSold };
        offer.SetData(row.ID, row.Weight, row.GetRes, row.CostRes, row.Discount, row.PurchaseDes);
        offer.SetIndex(index);
        SetMarketItemInfo(row.GetRes);
        SetMarketItemInfo(row.CostRes);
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
        var picture = isCard ? row.ImgBg : row.Photo;
        var folder =
            isCard ? ResourceDefine.HeroPhotoPath
            : row.Script == MapObject ? ResourceDefine.WorldResNPCPath
            : ResourceDefine.ItemIcon;
        if (!string.IsNullOrEmpty(row.Name) && !string.IsNullOrEmpty(picture))
            entry.ItemInfo(
                API.Text.GetNameString(row.Name),
                folder + picture,
                isCard ? row.Color : 0,
                isCard && row.ID.StartsWith(Hero, StringComparison.Ordinal)
            );
    }

    /// <summary>Returns how much the player has of a currency or resource, or 0 for the id of anything else.</summary>
    /// <param name="currency">The id, as in <see cref="Currencies"/>.</param>
    public static long Owned(string? currency) => FindOwned(currency) ?? 0;

    /// <summary>Returns how much the player has of a currency or resource, or null if that isn't known.</summary>
    /// <inheritdoc cref="Owned"/>
    public static long? FindOwned(string? currency) =>
        currency switch
        {
            Currencies.Copper => CapitalService.OwnCopper,
            Currencies.Silver => CapitalService.OwnSilver,
            Currencies.Exploit => API.Role.ExploitCur,
            Currencies.Conquest => API.Role.AtkCityValue,
            Currencies.ArenaPoints => API.Role.ArenaScorePoint,
            _ when Currencies.ResourceOf(currency) is { } resource => Stocks?.Src(resource),
            _ => null,
        };

    /// <summary>
    /// Returns the icon of a currency of the nation's shop or the conquerors' shop, or an empty text if it has none.
    /// </summary>
    public static string SpriteOf(CSType currency) =>
        currency switch
        {
            CSType.CST_COPPRE => "UI_MainUI_yinbi",
            CSType.CST_SILVER => "UI_MainUI_zhuang",
            CSType.CST_EXPLOIT => "UI_Alliance_Icon_Shop",
            CSType.CST_ATKCITY => "UI_AllianceArtCity_Icon_Shop",
            _ => "",
        };

    /// <summary>Formats a discount in percent, with a minus sign.</summary>
    public static string WriteDiscount(int percent) => "−" + Wording.Percent(percent);

    /// <summary>Formats a price, in red if the player can't afford it.</summary>
    public static string WritePrice(long price, long owned) =>
        owned < price ? API.Text.GetUIString("StaticsFontColorRed", price) : Wording.FullAmount(price);
}
