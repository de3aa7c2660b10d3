namespace Ordovan.GameLogic.Manager;

/// <summary>The prices for improving heroes. A price is a <see cref="CapitalType"/> and an amount.</summary>
public static class HeroCosts
{
    public static bool CanPay(II_ItemInfo? price) =>
        price is not null && CapitalService.Count(price.ItemName) >= price.ItemVaule;

    /// <summary>Returns whether the player can pay a price from the game's settings.</summary>
    /// <param name="setting">The key of a setting with the value "kind:amount".</param>
    public static bool CanPay(string setting)
    {
        if (API.Text.GetGameConfigString(setting).Split(':') is not [var kindText, var amount])
            return false;
        var kind = Tolerant.Int(kindText);
        return (CapitalType)kind is CapitalType.CAPITAL_COPPRE or CapitalType.CAPITAL_SILVER
            && CapitalService.Count(kind) >= Tolerant.Int(amount);
    }

    /// <summary>Returns the price of this kind of improvement for a hero of this quality.</summary>
    public static II_ItemInfo? GetPrice(int moneyID, int color) =>
        Tables.Get<HeroMoneySerializer>()?.GetHeroMoney(moneyID, color);

    /// <summary>Returns a text with the kind of money, the amount that the player has, and the price.</summary>
    public static string FormatPrice(II_ItemInfo price) => FormatPrice(price.ItemName, price.ItemVaule);

    public static string FormatPrice(int moneyType, long amount) =>
        // "Copper" / "Silver"
        API.Text.GetUIString(moneyType == (int)CapitalType.CAPITAL_COPPRE ? "MailPanel20" : "MailPanel21")
        + "  "
        + Wording.Cost(CapitalService.Count(moneyType), amount);
}
