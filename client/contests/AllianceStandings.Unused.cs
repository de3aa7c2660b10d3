namespace Ordovan.GameLogic.Service;

// Values that no contest shows.
public sealed partial class AllianceStandings
{
    /// <summary>Returns how many cities of at least this level an alliance holds.</summary>
    public int GetLevelCityNum(string guildName, int level) =>
        CityData.Count(city => city.GuildName == guildName && city.Level >= level);

    /// <summary>
    /// Returns the alliance's rank by the number of its cities that have at least this level. On a tie, exploit
    /// decides.
    /// </summary>
    public int GetLevelCityNumRank(string guildName, int level)
    {
        if (GetCityNum(guildName) == 0)
            return 0;
        var ownScore = GetScore(guildName);
        return 1
            + CityData
                .Select(static city => city.GuildName)
                .Distinct()
                .Count(other => other.Length > 0 && GetScore(other).CompareTo(ownScore) > 0);

        (int, long) GetScore(string name) => (GetLevelCityNum(name, level), GetAllianceExploitRank(name));
    }

    /// <summary>Returns the alliance's exploit from the ranking, or 0.</summary>
    public long GetAllianceExploitRank(string guildName) =>
        Exploits.FindLast(row => row.strName == guildName)?.nExploit ?? 0;
}
