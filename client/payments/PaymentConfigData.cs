namespace Ordovan.GameLogic.Net;

/// <summary>Something that is sold for money. Its fields are those of the shop's file.</summary>
public sealed class PaymentConfigData(IReadOnlyDictionary<string, string> row)
{
    public string ID { get; } = Of(row, "ID");
    /// <summary>In several languages.</summary>
    public string Name { get; } = Of(row, "Name");
    /// <summary>In the store's list.</summary>
    public string ProductID { get; } = Of(row, "ProductID");
    public PayType PayType { get; } = (PayType)Tolerant.Int(Of(row, "PayType"));
    public string MoneyCost { get; } = Of(row, "MoneyCost");
    /// <summary>The silver in it.</summary>
    public int QuorlCoin { get; } = Tolerant.Int(Of(row, "QuorlCoin"));
    public string SteamID { get; } = Of(row, "SteamID");
    public string UWPID { get; } = Of(row, "UWPID");
    /// <summary>Prices and signs of each currency, as "EUR=5;USD=6".</summary>
    public string SteamPrice { get; } = Of(row, "SteamPrice");
    public string SteamIcon { get; } = Of(row, "SteamIcon");

    public string Icon { get; } = Of(row, "Icon");
    public string Background { get; } = Of(row, "Background");
    /// <summary>A picture while it is not bought, and one for afterwards.</summary>
    public string Tips { get; } = Of(row, "Tips");
    public string GiftTips { get; } = Of(row, "GiftTips");
    public bool Recommond { get; } = Tolerant.Bool(Of(row, "Recommond"));
    /// <summary>What it brings in all; -1 shows nothing.</summary>
    public int TotalGift { get; } = Tolerant.Int(Of(row, "TotalGift"));

    /// <summary>As the player sees it. The store knows better than the file.</summary>
    public string ShowPrice { get; set; } = Of(row, "ShowPrice");
    public bool IsBuy { get; set; }
    public int LeftDay { get; set; }

    /// <summary>In the player's language.</summary>
    public string NameNow => API.StringHelper.ResolveMoreLanguage(Language.LanguageVersion, Name);

    /// <summary>What the player pays here, as he sees it.</summary>
    public string PriceNow => LaunchInfo.bSteam && InCurrency(SteamPrice).Length > 0 ? GetSteamShowPrice() : API.Text.GetUIString("UI_Shop_02", ShowPrice);

    public float GetSteamPrice() => Tolerant.Float(InCurrency(SteamPrice));
    public string GetSteamShowPrice() =>
        API.Text.GetUIString("UI_Shop_02", InCurrency(SteamIcon) + Wording.Decimal(GetSteamPrice()));

    public override string ToString() =>
        $"ID = {ID} Name = {Name} ProductID = {ProductID} PayType = {(int)PayType} MoneyCost = {MoneyCost} ShowPrice = {ShowPrice}";

    static string Of(IReadOnlyDictionary<string, string> row, string name) => row.GetValueOrDefault(name, "");

    static string InCurrency(string values)
    {
        var currency = Helper.Sdk.Gamepay.GetCurrency();
        foreach (var entry in values.Split(';'))
            if (currency.Length > 0 && entry.StartsWith(currency + "=", StringComparison.Ordinal)) return entry[(currency.Length + 1)..];
        return "";
    }
}
