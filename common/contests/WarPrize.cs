namespace Common;

/// <summary>
/// The points for which a fighter gets a prize after a war. A prize is either for exploit, or for damage to walls. The
/// latter depends on whether the fighter's alliance holds the city that the war is about.
/// </summary>
public sealed record WarPrize(PrizeRange Exploit, PrizeRange WinScore, PrizeRange LostScore)
{
    /// <summary>The conditions of prizes that aren't for a war. They give no points.</summary>
    public static readonly WarPrize None = new(default, default, default);

    /// <summary>Reads a prize from the columns of these names in the table "AllianceActivityTask".</summary>
    public static WarPrize Read(string exploit, string winScore, string lostScore) =>
        new(PrizeRange.Read(exploit), PrizeRange.Read(winScore), PrizeRange.Read(lostScore));

    /// <summary>
    /// Returns the fighter's points if they bring this prize, and 0 if they are too few or bring a better one.
    /// </summary>
    public int GetPoints(int exploit, int wallDamage, bool holdsCity)
    {
        var isForWalls = WinScore != default;
        var points = isForWalls ? wallDamage : exploit;
        var needed =
            !isForWalls ? Exploit
            : holdsCity ? WinScore
            : LostScore;
        return needed.Contains(points) ? points : 0;
    }
}
