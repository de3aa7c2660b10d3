namespace Common;

/// <summary>Rules for the regions of a city, some of which are held by guards.</summary>
public static class RegionRules
{
    // The text keys of refusals.
    public const string NeedsCastle = "UIUnLockRegion_Castle";
    public const string IsUnderAttack = "UIUnLockRegion_Underway";

    /// <summary>
    /// Returns the value that a property of the player must reach before the region's guards appear, or null if the
    /// player meets all conditions.
    /// </summary>
    /// <param name="conditions">The properties that count, and the lowest value that each must have.</param>
    /// <param name="valueOf">Reads a property of the player.</param>
    public static int? FindMissingValue(IEnumerable<(string Property, int Value)> conditions, Func<string, int> valueOf)
    {
        foreach (var (property, value) in conditions)
            if (valueOf(property) < value)
                return value;
        return null;
    }
}
