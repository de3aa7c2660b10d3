using System.Globalization;
using System.Text;
using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The rankings, which clients request over the web. Request and answer are each one line of values. No login is
/// needed, because the rankings contain only what players can see of each other anyway.
/// </summary>
sealed class Rankings(LocalServer server)
{
    /// <summary>A player or an alliance in a ranking.</summary>
    /// <param name="Value">The value that the ranking is sorted by.</param>
    /// <param name="GetValue">Returns any other value of this player or alliance.</param>
    readonly record struct RankedRow(string Uid, long Value, Func<RankValue, object> GetValue);

    /// <summary>Rankings that leave out players whose value is 0.</summary>
    static readonly HashSet<string> rankingsWithoutZeros = [RankingNames.RankedChallenge, RankingNames.HeroChallenge];

    /// <summary>
    /// Returns the answer to a question, or null if it isn't about a ranking. Called on the web server's threads.
    /// </summary>
    /// <param name="line">0, a <see cref="GlobalRankREQ"/>, the ranking, and what else the question needs.</param>
    public string? Answer(string line)
    {
        var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        if (words is not [_, var questionNumber, { Length: > 1 } key, .. var details])
            return null;
        if (!int.TryParse(questionNumber, out var number))
            return null;
        var question = (GlobalRankREQ)number;
        if (question == GlobalRankREQ.REQ_GET_GLOBAL_DATA)
            return server.Loop.Ask(() => DescribePlayerOrAlliance(key));
        // The key begins with a "$". The id of the world, which follows the name of the ranking, is ignored, because
        // there is only one world.
        var ranking = key[1..].Split(':')[0];
        if (!RankingRows.OfPlayers.ContainsKey(ranking) && !RankingRows.OfAlliances.ContainsKey(ranking))
            return null;
        return server.Loop.Ask(() => Answer(question, key, ranking, details));
    }

    string? Answer(GlobalRankREQ question, string key, string ranking, string[] details)
    {
        var rows = GetRows(ranking);
        var head = $"0 {question:D} {key}";
        switch (question)
        {
            case GlobalRankREQ.REQ_LIST:
                return $"{head} {RankingRows.Found} {rows.Count}";
            case GlobalRankREQ.REQ_GET_RANGE
                when details.Length > 1
                    && int.TryParse(details[0], out var first)
                    && int.TryParse(details[1], out var last):
                var count = Math.Clamp(last - first + 1, 0, RankingRows.MaxRows);
                var page = rows.Skip(Math.Max(0, first - 1)).Take(count).ToList();
                var texts = page.Select(row => $" {Encode(row.Uid)} {Describe(row, ranking)} 0");
                return $"{head} {first} {last} {RankingRows.Found} {page.Count}{string.Concat(texts)}";
            case GlobalRankREQ.REQ_GET_RANK
            or GlobalRankREQ.REQ_GET_SCORE
            or GlobalRankREQ.REQ_GET_EXTRA when details.Length > 0:
                var index = rows.FindIndex(row => Encode(row.Uid) == details[0]);
                if (index < 0)
                    return $"{head} {details[0]} {RankingRows.NotFound}";
                var rank = question == GlobalRankREQ.REQ_GET_RANK ? $"{index + 1} " : "";
                return $"{head} {details[0]} {RankingRows.Found} {rank}{Describe(rows[index], ranking)}";
            default:
                return null;
        }
    }

    /// <summary>
    /// Returns the values of one player or alliance, as they are in the ranking that includes all of them.
    /// </summary>
    /// <param name="key">The encoded id of the player or alliance.</param>
    string DescribePlayerOrAlliance(string key)
    {
        var head = $"0 {GlobalRankREQ.REQ_GET_GLOBAL_DATA:D} {key}";
        foreach (var ranking in new string[] { RankingNames.Nobility, RankingNames.AllianceRank })
            if (GetRows(ranking).Find(row => Encode(row.Uid) == key) is { Uid: not null } row)
                return $"{head} {RankingRows.Found} {Describe(row, ranking)}";
        return $"{head} {RankingRows.NotFound}";
    }

    /// <summary>
    /// Returns the ids of all players or alliances in a ranking whose value is above 0, with that value. The highest
    /// comes first.
    /// </summary>
    public List<(string Uid, long Value)> Best(string ranking) =>
        [.. GetRows(ranking).Where(static row => row.Value > 0).Select(static row => (row.Uid, row.Value))];

    List<RankedRow> GetRows(string ranking)
    {
        var values = RankingRows.ValuesOf(ranking);
        var rows = RankingRows.OfPlayers.ContainsKey(ranking)
            ? server
                .World.Players.Where(static player => player.Name.Length > 0)
                .Select(player => NewRow(player.Uid, values[0], value => GetValue(player, value)))
            : server
                .World.All<Alliance>()
                .Select(alliance => NewRow(alliance.Uid, values[0], value => GetValue(alliance, value)));
        // Rows with equal values are sorted by a second value, and then by experience. For the levels of alliances,
        // experience is already the second one.
        var secondValue = ranking == RankingNames.AllianceLevel ? RankValue.Experience : values[1];
        return
        [
            .. rows.Where(row => row.Value > 0 || !rankingsWithoutZeros.Contains(ranking))
                .OrderByDescending(static row => row.Value)
                .ThenByDescending(row => row.GetValue(secondValue))
                .ThenByDescending(static row => row.GetValue(RankValue.Experience))
                .ThenBy(static row => row.Uid, StringComparer.Ordinal),
        ];
    }

    static RankedRow NewRow(string uid, RankValue sortedBy, Func<RankValue, object> getValue) =>
        new(uid, Convert.ToInt64(getValue(sortedBy), CultureInfo.InvariantCulture), getValue);

    /// <summary>Returns the encoded text of a row.</summary>
    static string Describe(RankedRow row, string ranking) => Encode(RankingRows.Write(ranking, row.GetValue));

    static object GetValue(Player player, RankValue value) =>
        value switch
        {
            RankValue.Nobility => NobilityFeature.TitleOf(player),
            RankValue.Exploit => player.Role.ExploitTotal,
            RankValue.Level => player.Role.Level,
            RankValue.Cities => Cities.Of(player).Count(),
            RankValue.Fields => Fields.Of(player).Count,
            RankValue.Name => player.Name,
            RankValue.Copper => Purse.Money(player, Purse.Copper).Value,
            RankValue.Points => player.Role.TreUnitScore,
            RankValue.Conquest => player.Role.TotalAtkCityValue,
            RankValue.RankedChallenge => player.Role.RankChallengeVecNum,
            RankValue.HeroChallenge => player.Role.GernalChallengLevel,
            RankValue.HallMembership => (int)player.Role.BJType,
            RankValue.HallLevel => player.Role.BJLevel,
            RankValue.HallYear => player.Role.BJIsYear ? 1 : 0,
            RankValue.Portrait => player.Role.PhotoID,
            RankValue.Frame => player.Role.HeadFrameID,
            RankValue.Alliance => player.Role.GuildName is { Length: > 0 } alliance ? alliance : "-",
            _ => 0,
        };

    object GetValue(Alliance alliance, RankValue value) =>
        value switch
        {
            RankValue.State => alliance.State,
            RankValue.Level => alliance.Level,
            RankValue.Experience => alliance.Experience,
            RankValue.Name => alliance.Name,
            RankValue.Members => alliance.Members.Count,
            RankValue.Points => alliance.TreasureScore,
            RankValue.Exploit => Alliances
                .MembersOf(server.World, alliance)
                .Sum(static member => member.Player.Role.ExploitTotal),
            RankValue.Regions => string.Join(',', RegionsOf(alliance).Distinct()),
            RankValue.Cities => FamousCities.Of(alliance).Count,
            RankValue.Colour => Nations.ColourOf(alliance),
            RankValue.Wonders => FamousCities.WonderSeconds(alliance, server.Clock.Now),
            _ => 0,
        };

    /// <summary>
    /// Returns the region where the alliance's leader lives, and those in which it holds famous cities.
    /// </summary>
    IEnumerable<int> RegionsOf(Alliance alliance) =>
        FamousCities
            .Of(alliance)
            .Select(city => Realm.RegionOf(server.Places.AreaAt(city.X, city.Y).Province))
            .Prepend(server.World.PlayerBy(alliance.Leader)?.Role.BornSuperRegion ?? 0)
            .Where(static region => region > 0);

    /// <summary>
    /// Encodes a text as one value of a line. Characters that would end the value or the line are replaced by their
    /// codes.
    /// </summary>
    static string Encode(string text)
    {
        var line = new StringBuilder("$");
        foreach (var letter in Encoding.UTF8.GetBytes(text))
            if (letter == '\\')
                line.Append(@"\\");
            else if (letter is > (byte)' ' and <= (byte)'~' and not (byte)'%')
                line.Append((char)letter);
            else
                line.Append(CultureInfo.InvariantCulture, $"\\x{letter:X2}");
        return line.ToString();
    }
}
