namespace Common;

/// <summary>
/// The two contests of each war: for beaten soldiers, and for broken walls. Both give better rewards in newer worlds.
/// </summary>
public static class WarContests
{
    const int ForSoldiers = 18;
    const int ForWalls = 21;
    const int Worlds = 3;

    /// <summary>Returns the id of the contest's row in the table "AllianceActivityMain".</summary>
    public static int Of(int worldType, bool forWalls) =>
        (forWalls ? ForWalls : ForSoldiers) + Math.Clamp(worldType, 1, Worlds) - 1;

    public static bool Contains(int contest) => contest is >= ForSoldiers and < ForWalls + Worlds;
}
