using System.Net;
using Server.Features;
using Server.World;

/// <summary>Tests of the rankings, which clients request over HTTP as lines of values.</summary>
public sealed class RankTests
{
    [Fact]
    public async Task Players_stand_in_the_order_of_what_a_list_counts()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        var uid = server.Loop.Ask(() =>
        {
            var second = server.Player("Bert");
            second.Role.Level = 7;
            return second.Uid;
        });
        using var web = new HttpClient();
        Assert.Matches(
            @"^0 5 \$level_rank_list: 1 10 1 2 \$\S+ \$7\|0\|0\|1\|0\|Bert\|\S+ 0 \$\S+ \$[01]\|\S+Anna\S+ 0$",
            await Ask("0 5 $level_rank_list: 1 10")
        );
        Assert.StartsWith($"0 4 $level_rank_list: ${uid} 1 1 $7|", await Ask($"0 4 $level_rank_list: ${uid}"));
        Assert.Equal("0 4 $level_rank_list: $nobody 0", await Ask("0 4 $level_rank_list: $nobody"));
        Assert.StartsWith($"0 3 $level_rank_list ${uid} 1 $7|", await Ask($"0 3 $level_rank_list ${uid}"));
        Assert.Equal("0 18 $level_rank_list 1 2", await Ask("0 18 $level_rank_list"));
        Assert.Matches($@"^0 9 \${uid} 1 \$\S+\|Bert\|", await Ask($"0 9 ${uid}"));
        Assert.Equal("0 9 $nobody 0", await Ask("0 9 $nobody"));
        // Of two alliances with the same level, the one with more experience comes first.
        server.Loop.Ask(() =>
        {
            server.FoundAlliance("Owls", "Anna");
            return server.FoundAlliance("Foxes", "Bert").Experience = 10L;
        });
        foreach (var list in new string[] { "union_rank_list", "guild_level_rank_list" })
            Assert.Matches(@"\|Foxes\|.*\|Owls\|", await Ask($"0 5 ${list}: 1 10"));
        // When there are two alliances of the highest rank, the contests name the first one in the ranking.
        server.Loop.Ask(() =>
        {
            foreach (var alliance in server.World.All<Alliance>())
                alliance.State = NationRanks.Overlord;
        });
        anna.Ask(AllianceOrders.CS_GUILD_QUERY_GUILD_ACTIVITY_INFO);
        var standing = anna.Answer<ContestStanding>(AllianceAnswers.SC_GUILD_QUERY_GUILD_ACTIVITY_INFO);
        Assert.Equal("Foxes", standing.Overlord);
        foreach (
            var nonsense in new string[]
            {
                "",
                "0 5 $secrets: 1 10",
                "0 5 $level_rank_list:",
                "0 99 $level_rank_list: 1 10",
                "x y z w v",
            }
        )
            Assert.Equal(
                HttpStatusCode.NotFound,
                (await web.PostAsync(server.HttpAddress + "/rank/a/", new StringContent(nonsense))).StatusCode
            );

        async Task<string> Ask(string line) =>
            await (
                await web.PostAsync(server.HttpAddress + "/rank/level_rank_list/", new StringContent(line + "\r\n\0"))
            ).Content.ReadAsStringAsync();
    }
}
