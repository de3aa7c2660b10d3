namespace Common;

/// <summary>The ids by which tables name currencies in prices and rewards.</summary>
public static class Currencies
{
    public const string Copper = "Copper";
    public const string Silver = "Silver";
    public const string Exploit = "ExploitCur";
    public const string ArenaPoints = "ArenaScorePoint";

    /// <summary>Points for breaking walls.</summary>
    public const string Conquest = "CurAtkCityValue";

    public static string IdOf(CapitalType kind) => kind == CapitalType.CAPITAL_COPPRE ? Copper : Silver;

    public static string IdOf(CSType kind) =>
        kind switch
        {
            CSType.CST_ATKCITY => Conquest,
            CSType.CST_EXPLOIT => Exploit,
            CSType.CST_COPPRE => Copper,
            CSType.CST_SILVER => Silver,
            _ => "",
        };

    /// <summary>Returns silver for its own id, and copper for any other.</summary>
    public static CapitalType MoneyOf(string? id) =>
        id == Silver ? CapitalType.CAPITAL_SILVER : CapitalType.CAPITAL_COPPRE;
}
