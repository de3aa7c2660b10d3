namespace Common;

/// <summary>Rules for using items from the bag.</summary>
public static class ItemRules
{
    /// <summary>How often an item can be used with one order.</summary>
    public const int MaxUses = 10_000;

    /// <summary>Returns how often the player can use an item with one order.</summary>
    /// <param name="perUse">The number of pieces that each use takes.</param>
    public static int CountUses(int owned, int perUse) => Math.Min(owned / perUse, MaxUses);
}
