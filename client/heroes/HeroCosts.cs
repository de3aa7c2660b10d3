namespace Ordovan.GameLogic.Manager;

/// <summary>Whether the player can pay what heroes cost. A price is a kind of money (1 copper, 2 silver) and an amount.</summary>
public static class HeroCosts
{
    public static long Owned(int moneyType) => API.DataService.Running<CapitalService>() is not { } purse ? 0 : moneyType switch { 1 => purse.Copprer, 2 => purse.Silver, _ => 0 };

    public static bool CanPay(II_ItemInfo? price) => price is not null && Owned(price.ItemName) >= price.ItemVaule;

    /// <param name="setting">A constant of the game, written as "kind:amount".</param>
    public static bool CanPay(string setting) => API.Text.GetGameConfigString(setting).Split(':') is [var kind, var amount]
        && Tolerant.Int(kind) is 1 or 2 && Owned(Tolerant.Int(kind)) >= Tolerant.Int(amount);

    /// <summary>What this kind of work costs for a hero of this colour.</summary>
    public static II_ItemInfo? MoneyOf(int moneyID, int color) => API.Serial.GetSerializer<HeroMoneySerializer>()?.GetHeroMoney(moneyID, color);

    public static string Written(II_ItemInfo price) => WrittenPrice(price.ItemName, price.ItemVaule);

    public static string WrittenPrice(int moneyType, long amount) => API.Text.GetUIString(moneyType == 1 ? "MailPanel20" : "MailPanel21") + "  " + Written(amount, Owned(moneyType));

    /// <summary>What is needed and what there is, green or red.</summary>
    public static string Written(long needed, long owned) =>
        API.Text.GetUIString(owned < needed ? "StaticsFontColorRed2" : "StaticsFontColorGreen", $"{API.Tools.CurrencyToString((ulong)Math.Max(0, needed))} / {API.Tools.CurrencyToString((ulong)Math.Max(0, owned))}");
}
