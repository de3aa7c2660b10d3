namespace Common;

/// <summary>The tax collections of a day, and the decrees that bring further copper.</summary>
public static class TaxRules
{
    // The text keys of refusals.
    public const string NoCollectionsLeft = "UITaxation015"; // "No more collections today."
    public const string HasDecree = "UITaxation019"; // "This decree is already in force today."

    /// <summary>The setting with the number of collections in a day, free and paid ones together.</summary>
    public const string CollectionsSetting = "MaxFreeCount";

    /// <summary>The setting with the silver that a collection costs during the waiting time.</summary>
    public const string PriceSetting = "FreeCostMoney";

    /// <summary>Whether a player can collect a tax now, and whether it costs silver.</summary>
    public enum Process
    {
        /// <summary>The next collection is free.</summary>
        CanStart,

        /// <summary>The next collection costs silver, because the waiting time after the last one isn't over.</summary>
        CoolCD,

        /// <summary>The player has used all collections of the day.</summary>
        End,
    }

    /// <summary>
    /// Returns whether a player can collect a tax now. They don't have to wait for the first collection of the day.
    /// </summary>
    /// <param name="collections">How often the player has collected taxes today.</param>
    /// <param name="nextFree">The time at which the waiting time after the last collection is over.</param>
    public static Process StateOf(int collections, int maxCollections, long nextFree, long now)
    {
        if (collections >= maxCollections)
            return Process.End;
        return collections > 0 && now < nextFree ? Process.CoolCD : Process.CanStart;
    }

    /// <summary>Returns the copper that a decree brings.</summary>
    /// <param name="average">The copper of an average collection.</param>
    /// <param name="ratio">How many times that amount the decree brings.</param>
    public static int CopperOfDecree(int average, float ratio) => (int)(ratio * average);
}
