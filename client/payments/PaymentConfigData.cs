namespace Ordovan.GameLogic.Net;

/// <summary>A product that is sold for real money. Most properties are columns of shop_item_full.xml.</summary>
public sealed class PaymentConfigData(IReadOnlyDictionary<string, string> row)
{
    public string ID { get; } = Of(row, "ID");

    /// <summary>
    /// The product's name in several languages. <see cref="NameNow"/> is the one in the player's language.
    /// </summary>
    public string Name { get; } = Of(row, "Name");

    /// <summary>The product's id in the platform's store.</summary>
    public string ProductID { get; } = Of(row, "ProductID");

    public PayType PayType { get; } = (PayType)Tolerant.Int(Of(row, "PayType"));

    /// <summary>The price in real money, as it is reported to the platform's store.</summary>
    public string MoneyCost { get; } = Of(row, "MoneyCost");

    /// <summary>The amount of silver that the player gets for buying the product.</summary>
    public int QuorlCoin { get; } = Tolerant.Int(Of(row, "QuorlCoin"));

    /// <summary>The product's id in the store of Windows.</summary>
    public string UWPID { get; } = Of(row, "UWPID");

    /// <summary>
    /// The price in each currency, such as "EUR=5;USD=6". <see cref="SteamIcon"/> has the currency signs in the same
    /// form.
    /// </summary>
    public string SteamPrice { get; } = Of(row, "SteamPrice");

    /// <summary>The sign of each currency, written like <see cref="SteamPrice"/>.</summary>
    public string SteamIcon { get; } = Of(row, "SteamIcon");

    public string Icon { get; } = Of(row, "Icon");
    public string Background { get; } = Of(row, "Background");

    /// <summary>
    /// The picture that is shown until the player has bought the product. Afterwards <see cref="GiftTips"/> is shown.
    /// </summary>
    public string Tips { get; } = Of(row, "Tips");

    /// <summary>The picture that is shown after the player has bought the product.</summary>
    public string GiftTips { get; } = Of(row, "GiftTips");
    public bool Recommond { get; } = Tolerant.Bool(Of(row, "Recommond"));

    /// <summary>The total value that is shown. With 0 or -1, none is shown.</summary>
    public int TotalGift { get; } = Tolerant.Int(Of(row, "TotalGift"));

    /// <summary>The shown price. A price from the platform's store replaces the one from the file.</summary>
    public string ShowPrice { get; set; } = Of(row, "ShowPrice");

    /// <summary>
    /// Whether the player has bought the product. For a monthly or quarterly card, whether it is still valid.
    /// </summary>
    public bool IsBuy { get; set; }

    /// <summary>The days after today on which a bought card is valid; below 0 for ever.</summary>
    public int LeftDay { get; set; }

    /// <summary>The name in the player's language.</summary>
    public string NameNow => API.StringHelper.ResolveMoreLanguage(Language.LanguageVersion, Name);

    /// <summary>The price as shown to the player on this platform.</summary>
    public string PriceNow =>
        LaunchInfo.bSteam && InCurrency(SteamPrice).Length > 0
            ? GetSteamShowPrice()
            : API.Text.GetUIString("UI_Shop_02", ShowPrice);

    /// <summary>Returns the Steam price in the player's currency, or 0 if there is none.</summary>
    public float GetSteamPrice() => Tolerant.Float(InCurrency(SteamPrice));

    /// <summary>Returns the Steam price with the sign of the player's currency.</summary>
    public string GetSteamShowPrice() =>
        API.Text.GetUIString("UI_Shop_02", InCurrency(SteamIcon) + Wording.Decimal(GetSteamPrice()));

    public override string ToString() =>
        $"ID = {ID} Name = {Name} ProductID = {ProductID} PayType = {(int)PayType} MoneyCost = {MoneyCost} ShowPrice = {ShowPrice}";

    static string Of(IReadOnlyDictionary<string, string> row, string name) => row.GetValueOrDefault(name, "");

    static string InCurrency(string values)
    {
        var currency = Helper.Sdk.Gamepay.GetCurrency();
        foreach (var entry in values.Split(';'))
            if (currency.Length > 0 && entry.StartsWith(currency + "=", StringComparison.Ordinal))
                return entry[(currency.Length + 1)..];
        return "";
    }

    // ---------- not in use

    /// <summary>The product's id in Steam's store.</summary>
    public string SteamID { get; } = Of(row, "SteamID");
}
