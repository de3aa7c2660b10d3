namespace Common;

/// <summary>The conditions for a rank of nobility, and for the honour with the same number.</summary>
/// <param name="WallDamage">The damage to city walls that the player must have done.</param>
/// <param name="Exploit">The exploit that the player must have earned.</param>
/// <param name="Cities">How many cities and outposts of a sufficient level the player must have.</param>
/// <param name="CityLevel">The level that these must have.</param>
/// <param name="AllianceRank">The rank that the player's alliance must have, or 0 if any will do.</param>
public readonly record struct NobilityNeeds(int WallDamage, int Exploit, int Cities, int CityLevel, int AllianceRank)
{
    /// <summary>The setting with the lowest rank that players can get.</summary>
    public const string FirstRankSetting = "MinAvaNobility";

    /// <summary>The highest rank, which is also the highest honour.</summary>
    public const int HighestRank = (int)EnumNobility.NOBLITY_PRINCE;

    /// <summary>The lowest honour that players can get.</summary>
    public const int FirstHonour = (int)EnumNobility.NOBLITY_BARONET;

    /// <summary>Returns the next honour that a player can get.</summary>
    /// <param name="rank">The player's rank.</param>
    /// <param name="honour">The player's honour, or 0 for none.</param>
    public static int NextHonour(int rank, int honour) => Math.Max(Math.Max(rank, honour) + 1, FirstHonour);

    /// <summary>Returns how many of a player's cities and outposts count.</summary>
    /// <param name="levels">The level of each of them.</param>
    public int CountCities(IEnumerable<int> levels)
    {
        var required = CityLevel;
        return levels.Count(level => level >= required);
    }

    /// <summary>Returns which conditions a player meets.</summary>
    /// <param name="cities">The result of <see cref="CountCities"/>.</param>
    /// <param name="allianceRank">The rank of the player's alliance, or 0 without an alliance.</param>
    public MetNobilityNeeds Check(int wallDamage, long exploit, int cities, int allianceRank) =>
        new(wallDamage >= WallDamage, exploit >= Exploit, cities >= Cities, allianceRank >= AllianceRank);
}

/// <summary>The conditions for a rank of nobility that a player meets.</summary>
public readonly record struct MetNobilityNeeds(bool WallDamage, bool Exploit, bool Cities, bool AllianceRank)
{
    /// <summary>Whether the player meets the conditions for the honour, which ignore cities and alliances.</summary>
    public bool AllowHonour => WallDamage && Exploit;

    /// <summary>Whether the player meets the conditions for the rank.</summary>
    public bool AllowRank => AllowHonour && Cities && AllianceRank;
}
