using Common;
using Ordovan.GameLogic.Rank;
using Ordovan.GameLogic.Service;
using Xunit;

/// <summary>Tests of an alliance's rank among the others.</summary>
public sealed class AllianceStandingsTests
{
    readonly AllianceStandings standings = new();

    public AllianceStandingsTests()
    {
        AddCities("Owls", "1", 8, 8, 6);
        AddCities("Foxes", "1", 9, 6, 6, 6, 6);
        AddCities("Bears", "2", 9, 9, 6, 6, 6);
        AddCities("Wolves", "2", 6, 6);
        AddCities("", "1", 9, 9, 9, 9, 9, 9, 9);
        // Each row has the alliance's level, rank, cities, exploit, points, members, name, colour and regions.
        foreach (
            var (rank, text) in new[]
            {
                "7|1|0|50|0|9|Bears|0|2",
                "6|1|0|900|0|9|Wolves|0|1,2",
                "5|1|0|40|0|9|Owls|0|1",
                "5|1|0|30|0|9|Foxes|0|2",
            }.Index()
        )
            standings.Levels.Add(AllianceRankInfoBase.Read("guild_level_rank_list", text, rank + 1));
        // In this ranking, the exploit comes first.
        foreach (
            var (rank, text) in new[]
            {
                "900|1|6|0|0|9|Wolves|0|1",
                "50|1|7|0|0|9|Bears|0|2",
                "30|1|5|0|0|9|Foxes|0|2",
            }.Index()
        )
            standings.Exploits.Add(AllianceRankInfoBase.Read("exploit_rank_list", text, rank + 1));
    }

    void AddCities(string alliance, string state, params int[] levels) =>
        standings.CityData.AddRange(
            levels.Select((level, index) => new AllianceStandings.CityInfo(index, index, level, alliance, state))
        );

    [Theory]
    // Name, level, exploit and cities. Then the ranks by cities, by cities in the region, by famous cities, by exploit,
    // by level, and by level in the region.
    [InlineData("Owls", 5, 40, 3, "2 in 1", 2, 3, 3, "2 in 1")]
    [InlineData("Foxes", 5, 30, 1, "1 in 1", 3, 3, 4, "3 in 2")]
    [InlineData("Bears", 7, 50, 1, "1 in 2", 1, 2, 1, "1 in 2")]
    [InlineData("Wolves", 6, 900, 4, "2 in 2", 4, 1, 2, "1 in 1")]
    [InlineData("Nobody", 1, 1, 0, "0 in ", 0, 0, 0, "0 in ")]
    public void Alliances_with_equal_values_share_a_rank(
        string name,
        int level,
        long exploit,
        int cities,
        string citiesInRegion,
        int byFamousCities,
        int byExploit,
        int byLevel,
        string levelInRegion
    )
    {
        const int levelOfFamousCities = 8;
        static string Write((int Rank, string State) rank) => $"{rank.Rank} in {rank.State}";
        Assert.Equal(
            (cities, citiesInRegion, byFamousCities, byExploit, byLevel, levelInRegion),
            (
                standings.GetCityNumWorldRank(name),
                Write(standings.GetCityNumStateRank(name)),
                standings.GetLevelCityNumRank(name, levelOfFamousCities),
                standings.GetAllianceExploitRank(name, exploit),
                standings.GetAllianceWorldRank(name, level),
                Write(standings.GetAllianceStateRank(name, level))
            )
        );
    }

    [Fact]
    public void The_players_alliance_is_always_among_the_holders_of_the_wonder()
    {
        Assert.Equal([("Owls", 300), ("", 0), ("", 0), ("Foxes", 50)], Rows(ownSeconds: 50, ("Owls", 300)));
        Assert.Equal([("Foxes", 400), ("Owls", 300), ("", 0)], Rows(ownSeconds: 400, ("Owls", 300), ("Foxes", 400)));
        // In sixth place, the alliance takes the fourth line, which stands for all lower places.
        Assert.Equal(
            ("Foxes", 10),
            Rows(ownSeconds: 10, ("A", 60), ("B", 50), ("C", 40), ("D", 30), ("E", 20), ("Foxes", 10))[3]
        );

        // The server sends only the first holders, and the player's alliance can be behind them.
        Assert.Equal(("Foxes", 10), Rows(ownSeconds: 10, ("A", 60), ("B", 50), ("C", 40), ("D", 30))[3]);
        Assert.Equal(("D", 30), Rows(ownSeconds: 0, ("A", 60), ("B", 50), ("C", 40), ("D", 30))[3]);

        static List<(string, int)> Rows(int ownSeconds, params (string Alliance, int Seconds)[] holders) =>
            AllianceStandings.GetHoldersOfWonder(
                new()
                {
                    OwnSeconds = ownSeconds,
                    Holders =
                    [
                        .. holders.Select(static holder => new WonderHolder
                        {
                            Alliance = holder.Alliance,
                            Seconds = holder.Seconds,
                        }),
                    ],
                },
                "Foxes"
            );
    }
}
