namespace Common;

/// <summary>The rules for giving medals to friends and to the alliance.</summary>
public static class MedalRules
{
    // The text keys of refusals.
    public const string TooExpensive = "UI_CollectionsLessMoney";
    public const string OneStays = "UI_CollectionsOneStays";

    /// <summary>The number that means silver in the table "MedalGiftCost". Every other number means copper.</summary>
    public const int PaidInSilver = 1;

    /// <summary>Returns the kind of money that giving a medal to a friend costs.</summary>
    /// <param name="kind">The kind of money, as the table "MedalGiftCost" numbers it.</param>
    public static CapitalType MoneyOf(int kind) =>
        kind == PaidInSilver ? CapitalType.CAPITAL_SILVER : CapitalType.CAPITAL_COPPRE;

    /// <summary>How many copies of a medal a player can give to a friend at once.</summary>
    public const int CopiesPerGift = 1;

    /// <summary>
    /// Returns how many copies of a medal a player can donate to their alliance at once. One always stays with the
    /// player.
    /// </summary>
    /// <param name="owned">How many copies the player has.</param>
    public static int MostToDonate(int owned) => Math.Clamp(owned - 1, 0, ItemRules.MaxUses);
}
