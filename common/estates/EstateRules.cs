namespace Common;

/// <summary>
/// Rules for what players can build on their own land outside of the city. The client's window and the server both use
/// them.
/// </summary>
public static class EstateRules
{
    /// <summary>The level that a field must have to be built on. The building begins one level above it.</summary>
    const int RichField = 6;

    /// <summary>
    /// The highest number of a resource whose land counts as a field. Fields have the numbers 1 to 4.
    /// </summary>
    const int LastField = 4;

    /// <summary>
    /// Returns whether players can build on a tile. They always can on open ground, but on a field only if it has the
    /// level <see cref="RichField"/>.
    /// </summary>
    public static bool IsSite(int resource, int level) => resource is < 1 or > LastField || level == RichField;

    /// <summary>
    /// Returns the level at which a new building begins: on a rich field one above the level of that field, otherwise
    /// the lowest level of its kind.
    /// </summary>
    public static int FirstLevel(int land, int lowest) => land < RichField ? lowest : land + 1;

    /// <summary>Returns how many buildings of a kind a player can have.</summary>
    /// <param name="always">The number that every player can have.</param>
    /// <param name="levels">The number of levels that allow one more building, or 0 if levels don't count.</param>
    /// <param name="ranks">The number of ranks above the second that allow one more building, or 0 if ranks don't
    /// count.</param>
    public static int Allowed(int always, float levels, float ranks, int level, int rank)
    {
        const int firstRank = 2;
        var grown = levels == 0 ? 0 : (int)Math.Floor(level / levels);
        var risen = ranks == 0 ? 0 : (int)Math.Floor((rank - firstRank) / ranks);
        return always + grown + Math.Max(0, risen);
    }
}
