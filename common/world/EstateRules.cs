namespace Common;

/// <summary>What a lord may build on his own land, outside of his walls. His window and the server both ask here.</summary>
public static class EstateRules
{
    /// <summary>From this level on a field is worth tending; what is built there begins a level above it.</summary>
    const int RichField = 6;
    /// <summary>Farms and pits work these kinds of land.</summary>
    const int LastField = 4;

    /// <summary>Open ground carries any building, fields only when they are rich, and neither poorer nor richer than that.</summary>
    public static bool IsSite(int resource, int level) => resource is < 1 or > LastField || level == RichField;

    /// <summary>The level that a new building has, given the lowest of its kind.</summary>
    public static int FirstLevel(int land, int lowest) => land < RichField ? lowest : land + 1;

    /// <summary>How many buildings of a sort a lord may have: some always, and one more with each so many levels and ranks.</summary>
    public static int Allowed(int always, float levels, float ranks, int level, int rank)
    {
        const int firstRank = 2;
        var grown = levels == 0 ? 0 : (int)Math.Floor(level / levels);
        var risen = ranks == 0 ? 0 : (int)Math.Floor((rank - firstRank) / ranks);
        return always + grown + Math.Max(0, risen);
    }
}
