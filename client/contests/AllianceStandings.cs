namespace Ordovan.GameLogic.Service;

/// <summary>
/// The ranks of an alliance by its cities, its exploit and its level. 0 means that it has no rank. Cities that nobody
/// holds don't count. In the names of its members, "State" means a region of the world.
/// </summary>
public sealed partial class AllianceStandings
{
    /// <param name="StateType">The id of the region that the city lies in, or empty if the map doesn't know it.</param>
    public sealed record CityInfo(int X, int Y, int Level, string GuildName, string StateType);

    public List<CityInfo> CityData { get; } = [];

    /// <summary>The ranking by level, highest first.</summary>
    public List<AllianceRankInfoBase> Levels { get; } = [];

    /// <summary>The ranking by exploit, highest first.</summary>
    public List<AllianceRankInfoBase> Exploits { get; } = [];

    // ---------- cities

    public int GetCityNum(string guildName) => CityData.Count(city => city.GuildName == guildName);

    /// <summary>Returns the alliance's rank in the world by the number of its cities, or 0 if it has none.</summary>
    public int GetCityNumWorldRank(string guildName) => GetRankAmong(CityData, guildName);

    /// <summary>
    /// Returns the alliance's best rank by number of cities within a region, and the region in which it has this rank.
    /// </summary>
    public (int Rank, string Region) GetCityNumStateRank(string guildName) =>
        GetBestRank(
            CityData
                .Where(static city => city.StateType.Length > 0)
                .GroupBy(static city => city.StateType)
                .Select(region => (GetRankAmong(region, guildName), region.Key))
        );

    static int GetRankAmong(IEnumerable<CityInfo> cities, string guildName)
    {
        var counts = cities
            .Where(static city => city.GuildName.Length > 0)
            .CountBy(static city => city.GuildName)
            .ToDictionary(static row => row.Key, static row => (long)row.Value);
        return counts.TryGetValue(guildName, out var ownCount) ? SharedRank.Of(ownCount, counts.Values) : 0;
    }

    // ---------- exploit

    /// <summary>Returns the rank by exploit, or 0 if the alliance is behind all that are in the ranking.</summary>
    public int GetAllianceExploitRank(string guildName, long exploit)
    {
        var others = Exploits.Where(row => row.strName != guildName).Select(static row => row.nExploit);
        var rank = SharedRank.Of(exploit, others);
        return rank <= Exploits.Count ? rank : 0;
    }

    // ---------- level

    public int GetAllianceWorldRank(string guildName, int level) => GetAllianceRank(Levels, guildName, level);

    /// <summary>
    /// Returns the alliance's place among those of at least this level, or 0 if it isn't in the ranking.
    /// </summary>
    public static int GetAllianceRank(IReadOnlyList<AllianceRankInfoBase> rows, string guildName, int level) =>
        rows.Any(row => row.strName == guildName)
            ? 1 + rows.Where(row => row.nLevel >= level).TakeWhile(row => row.strName != guildName).Count()
            : 0;

    /// <summary>
    /// Returns the alliance's best rank by level within a region, and the region in which it has this rank.
    /// </summary>
    public (int Rank, string Region) GetAllianceStateRank(string guildName, int level) =>
        GetBestRank(
            Levels
                .SelectMany(static row => row.Regions.Select(region => (Region: region, Row: row)))
                .GroupBy(static entry => entry.Region)
                .Select(region =>
                    (GetAllianceRank([.. region.Select(static entry => entry.Row)], guildName, level), region.Key)
                )
        );

    // ---------- world wonder

    /// <summary>
    /// Returns the alliances that have held wonders, and for how many seconds, longest first. The player's own alliance
    /// is always included. If it isn't among the first three, it is in the fourth row, or in the last one if it has
    /// never held a wonder.
    /// </summary>
    public static List<(string Name, int Seconds)> GetHoldersOfWonder(WonderHolderList list, string guildName)
    {
        const int minRows = 3;
        // The fourth prize is for several ranks (the column "Places" in Contest.server.xml), so its row shows the
        // player's alliance if it is behind the first three.
        const int rowOfOthers = 3;
        var holders = list.Holders.ConvertAll(static holder => (Name: holder.Alliance, holder.Seconds));
        while (holders.Count < minRows)
            holders.Add((Name: "", Seconds: 0));
        holders = [.. holders.OrderByDescending(static holder => holder.Seconds)];
        var ownRow = holders.FindIndex(holder => holder.Name == guildName);
        if (ownRow < 0)
            holders.Insert(list.OwnSeconds > 0 ? rowOfOthers : holders.Count, (guildName, list.OwnSeconds));
        else if (ownRow > rowOfOthers)
            (holders[rowOfOthers], holders[ownRow]) = (holders[ownRow], holders[rowOfOthers]);
        return holders;
    }

    static (int Rank, string Region) GetBestRank(IEnumerable<(int Rank, string Region)> ranks) =>
        ranks.Where(static region => region.Rank > 0).OrderBy(static region => region.Rank).FirstOrDefault((0, ""));
}
