/*
 * Posts ranking requests as text to a local server and compares the text of the answers. The tests
 * change levels, experience and alliances inside the server's loop, then call Ask, which sends one
 * request and returns the body. An answer repeats the request before its own values, so the
 * expected texts begin with the request. Invalid requests bypass Ask, because their test looks at
 * the status code instead.
 */
using System.Net;
using Server.World;

/// <summary>Tests of the rankings, which clients request over HTTP as lines of values.</summary>
public sealed class RankTests
{
    static readonly HttpClient web = new();

    [Fact]
    public async Task Players_stand_in_the_order_of_what_a_list_counts()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        var uid = server.Loop.Ask(() =>
        {
            // Bert settled after Anna, so his place ahead of her must come from his level.
            server.Player("Bert").Role.Level = 7;
            return server.Player("Bert").Uid;
        });
        Assert.Matches(
            @"^0 5 \$level_rank_list: 1 10 1 2 \$\S+ \$7\|0\|0\|1\|0\|Bert\|\S+ 0 \$\S+ \$[01]\|\S+Anna\S+ 0$",
            await Ask(server, "0 5 $level_rank_list: 1 10")
        );
        Assert.StartsWith($"0 4 $level_rank_list: ${uid} 1 1 $7|", await Ask(server, $"0 4 $level_rank_list: ${uid}"));
        Assert.Equal("0 4 $level_rank_list: $nobody 0", await Ask(server, "0 4 $level_rank_list: $nobody"));
        Assert.StartsWith($"0 3 $level_rank_list ${uid} 1 $7|", await Ask(server, $"0 3 $level_rank_list ${uid}"));
        Assert.Equal("0 18 $level_rank_list 1 2", await Ask(server, "0 18 $level_rank_list"));
        // The backslash makes the dollar sign literal for the pattern, while the braces still
        // insert the uid.
        Assert.Matches($@"^0 9 \${uid} 1 \$\S+\|Bert\|", await Ask(server, $"0 9 ${uid}"));
        Assert.Equal("0 9 $nobody 0", await Ask(server, "0 9 $nobody"));
    }

    [Fact]
    public async Task Experience_ranks_alliances_of_the_same_level()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        server.Loop.Ask(() =>
        {
            server.FoundAlliance("Owls", "Anna");
            // Owls are founded first, so it is the experience of 10 that must bring Foxes to the
            // front.
            server.FoundAlliance("Foxes", "Bert").Experience = 10L;
            foreach (var alliance in server.World.All<Alliance>())
                alliance.State = NationRanks.Overlord;
        });
        foreach (var list in new string[] { RankingNames.AllianceRank, RankingNames.AllianceLevel })
            Assert.Matches(@"\|Foxes\|.*\|Owls\|", await Ask(server, $"0 5 ${list}: 1 10"));
        // Both alliances have the highest rank, so the contests name the first one in the ranking.
        anna.Ask(AllianceOrders.CS_GUILD_QUERY_GUILD_ACTIVITY_INFO);
        var standing = anna.Answer<ContestStanding>(AllianceAnswers.SC_GUILD_QUERY_GUILD_ACTIVITY_INFO);
        Assert.Equal("Foxes", standing.Overlord);
    }

    /// <summary>
    /// The cases are an empty body, an unknown list, a list without its range, an unknown query
    /// number, and words in place of numbers.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("0 5 $secrets: 1 10")]
    [InlineData("0 5 $level_rank_list:")]
    [InlineData("0 99 $level_rank_list: 1 10")]
    [InlineData("x y z w v")]
    public async Task Invalid_requests_are_answered_with_not_found(string request)
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        var answer = await web.PostAsync(server.HttpAddress + "/rank/a/", new StringContent(request));
        Assert.Equal(HttpStatusCode.NotFound, answer.StatusCode);
    }

    static async Task<string> Ask(LocalServer server, string request)
    {
        // The address is the same for each request, even for the rankings of alliances, so the
        // list is chosen by the name in the body.
        var address = server.HttpAddress + "/rank/level_rank_list/";
        var answer = await web.PostAsync(address, new StringContent(request + "\r\n\0"));
        return await answer.Content.ReadAsStringAsync();
    }
}
