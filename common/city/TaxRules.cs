namespace Common;

/// <summary>The tax collections of a day.</summary>
public static class TaxRules
{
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
}
