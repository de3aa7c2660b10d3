namespace Common;

/// <summary>
/// The alliance's stock of "alliance orders", a currency that its members donate and its officers spend.
/// </summary>
public static class OrderStock
{
    /// <summary>The text key of the refusal if the stock is too small for a price.</summary>
    public const string TooSmall = "war_insufficient_amount";
}
