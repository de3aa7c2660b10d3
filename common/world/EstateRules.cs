namespace Common;

/// <summary>
/// Rules for what players can build on their own land outside of the city. Their window and the server both ask here.
/// </summary>
public static class EstateRules
{
    /// <summary>The level that a field must have to be built on. The building begins one level above it.</summary>
    const int RichField = 6;

    /// <summary>The last kind of land that counts as a field, where farms and pits can work.</summary>
    const int LastField = 4;

    /// <summary>
    /// Returns whether the land can be built on. Open ground always can, but a field only at exactly one level.
    /// </summary>
    public static bool IsSite(int resource, int level) => resource is < 1 or > LastField || level == RichField;

    /// <summary>
    /// Returns the level at which a new building begins. On a rich field it is above the lowest level of its kind.
    /// </summary>
    public static int FirstLevel(int land, int lowest) => land < RichField ? lowest : land + 1;

    /// <summary>
    /// Returns how many buildings of a sort a player can have: a fixed number, and one more for every so many levels
    /// and ranks.
    /// </summary>
    public static int Allowed(int always, float levels, float ranks, int level, int rank)
    {
        const int firstRank = 2;
        var grown = levels == 0 ? 0 : (int)Math.Floor(level / levels);
        var risen = ranks == 0 ? 0 : (int)Math.Floor((rank - firstRank) / ranks);
        return always + grown + Math.Max(0, risen);
    }
}
