namespace Common;

/// <summary>The ids by which tables name currencies and resources in prices and rewards.</summary>
public static class Currencies
{
    // The text keys of refusals.
    public const string TooLittleCopper = "UIRecruit015"; // "Not enough copper."
    public const string TooLittleSilver = "UISpeedUpLessMoney";

    public const string Copper = "Copper";
    public const string Silver = "Silver";
    public const string Exploit = "ExploitCur";
    public const string ArenaPoints = "ArenaScorePoint";

    /// <summary>Points for breaking walls.</summary>
    public const string Conquest = "CurAtkCityValue";

    // The resources that players store.
    public const string Crop = "ResCrop";
    public const string Wood = "ResWood";
    public const string Metal = "ResMetal";
    public const string Stone = "ResStone";

    /// <summary>The ids of the resources, in the order of their numbers in <see cref="ResType"/> from 1.</summary>
    public static readonly string[] Resources = [Crop, Wood, Metal, Stone];

    /// <summary>Returns the resource with this id, or null for the id of anything else.</summary>
    public static ResType? ResourceOf(string? id) =>
        Array.IndexOf(Resources, id) is >= 0 and var index ? (ResType)(index + 1) : null;

    /// <summary>Returns the kind of money with this id, or null for the id of anything else.</summary>
    public static CapitalType? MoneyOf(string? id) =>
        id switch
        {
            Copper => CapitalType.CAPITAL_COPPRE,
            Silver => CapitalType.CAPITAL_SILVER,
            _ => null,
        };

    public static string IdOf(ResType resource) => Resources[(int)resource - 1];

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
}
