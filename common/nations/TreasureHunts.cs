namespace Common;

/// <summary>Rules for the treasure hunts of alliances.</summary>
public static class TreasureHunts
{
    /// <summary>The name by which clients ask the server for an alliance's treasure score.</summary>
    public const string Score = "Tre_Score";

    /// <summary>Returns the first era with treasures. The newer the world, the later it is.</summary>
    public static int FirstEra(int worldType) => worldType is >= 0 and <= 4 ? Math.Max(3, worldType + 2) : 0;
}
