namespace Common;

/// <summary>Rules for using items from the bag.</summary>
public static class ItemRules
{
    /// <summary>How often an item can be used with one order.</summary>
    public const int MaxUses = 10_000;
}
