namespace Common;

/// <summary>Rules for the treasure hunts of alliances.</summary>
public static class TreasureHunts
{
    // The text keys of refusals.
    public const string NeedsEra = "TreasurePanel009"; // "Opens in the era "{0}"."
    public const string NoneLeft = "TreasurePanel_Enough";

    /// <summary>The name by which clients ask the server for an alliance's treasure score.</summary>
    public const string Score = "Tre_Score";

    const int EarliestEra = 3;

    /// <summary>
    /// Returns the first era in which alliances can hunt for treasures: the one that has raised the world to its type,
    /// but not before era 3. Unknown types of worlds have hunts in all eras.
    /// </summary>
    public static int FirstEra(int worldType) =>
        worldType is >= 0 and <= WorldTypes.Newest ? Math.Max(EarliestEra, WorldTypes.EraOf(worldType)) : 0;
}
