namespace Common;

/// <summary>The names of bonuses in the tables that client and server look for.</summary>
public static class BonusNames
{
    /// <summary>
    /// The beginning of the names of bonuses that bring resources. The number of the resource follows it, as in
    /// <see cref="ResType"/>.
    /// </summary>
    public const string Resource = "PlayerRes_";

    /// <summary>The bonus that increases the taxes.</summary>
    public const string Taxes = "TaxCount";

    /// <summary>The bonus that makes armies faster, or slower if it is below 0. In ten-thousandths.</summary>
    public const string ArmySpeed = "ArmySpeedMul";
}
