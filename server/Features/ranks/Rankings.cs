using System.Globalization;
using System.Text;
using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The rankings, which clients request over the web. Question and answer are one line of values each. Anybody can read
/// them, because they contain only what players can see of each other anyway.
/// </summary>
sealed class Rankings(LocalServer server)
{
    const int OwnRow = (int)GlobalRankREQ.REQ_GET_SCORE;
    const int Extra = (int)GlobalRankREQ.REQ_GET_EXTRA;
    const int OwnRank = (int)GlobalRankREQ.REQ_GET_RANK;
    const int Range = (int)GlobalRankREQ.REQ_GET_RANGE;
    const int OfAnybody = (int)GlobalRankREQ.REQ_GET_GLOBAL_DATA;
    const int Count = (int)GlobalRankREQ.REQ_LIST;
    const int Success = 1;
    const int Nothing = 0;
    const int MostRows = 50;

    /// <param name="Of">Returns any other value of this player or alliance by its name.</param>
    readonly record struct Ranked(string Uid, long Value, Func<string, object> Of);

    /// <summary>
    /// For each ranking, the value that it is sorted by, and the others in the order in which they follow it in a row's
    /// text.
    /// </summary>
    static readonly Dictionary<string, (string Value, string[] Others)> players = new()
    {
        ["personal_rank_list"] = (
            "nobility",
            [
                "exploit",
                "level",
                "cities",
                "fields",
                "name",
                "wealth",
                "score",
                "member",
                "degree",
                "annual",
                "conquest",
            ]
        ),
        ["per_exploit_rank_list"] = (
            "exploit",
            [
                "nobility",
                "level",
                "cities",
                "fields",
                "name",
                "wealth",
                "score",
                "member",
                "degree",
                "annual",
                "conquest",
            ]
        ),
        ["level_rank_list"] = (
            "level",
            [
                "nobility",
                "exploit",
                "cities",
                "fields",
                "name",
                "wealth",
                "score",
                "member",
                "degree",
                "annual",
                "conquest",
            ]
        ),
        ["cur_atk_value_list"] = (
            "conquest",
            [
                "nobility",
                "exploit",
                "level",
                "cities",
                "fields",
                "name",
                "wealth",
                "score",
                "member",
                "degree",
                "annual",
            ]
        ),
        ["grid_amount_rank_list"] = (
            "fields",
            [
                "nobility",
                "exploit",
                "level",
                "cities",
                "name",
                "wealth",
                "score",
                "member",
                "degree",
                "annual",
                "conquest",
            ]
        ),
        ["person_wealth_list"] = (
            "wealth",
            [
                "fields",
                "nobility",
                "exploit",
                "level",
                "cities",
                "name",
                "score",
                "member",
                "degree",
                "annual",
                "conquest",
            ]
        ),
        ["tre_unitescore_list"] = (
            "score",
            [
                "fields",
                "nobility",
                "exploit",
                "level",
                "cities",
                "name",
                "wealth",
                "member",
                "degree",
                "annual",
                "conquest",
            ]
        ),
        [ChallengeRules.Ranking] = ("ranked challenge", ["level", "name", "portrait", "frame"]),
        ["general_rank_list"] = ("hero challenge", ["level", "nobility", "alliance", "name"]),
    };

    static readonly HashSet<string> withoutZeros = [ChallengeRules.Ranking, "general_rank_list"];

    static readonly Dictionary<string, (string Value, string[] Others)> alliances = new()
    {
        ["union_rank_list"] = ("state", ["level", "cities", "exploit", "score", "members", "name", "colour", "region"]),
        ["famouscity_rank_list"] = (
            "cities",
            ["state", "level", "exploit", "score", "members", "name", "colour", "region"]
        ),
        ["exploit_rank_list"] = (
            "exploit",
            ["state", "level", "cities", "score", "members", "name", "colour", "region"]
        ),
        ["guild_level_rank_list"] = (
            "level",
            ["state", "cities", "exploit", "score", "members", "name", "colour", "region"]
        ),
        ["tre_score_rank_list"] = (
            "score",
            ["level", "state", "cities", "exploit", "members", "name", "colour", "region"]
        ),
        ["wonder_rank_list"] = (
            "wonders",
            ["state", "level", "cities", "exploit", "members", "name", "colour", "region"]
        ),
    };

    /// <summary>
    /// Returns the answer to a question, or null if it isn't about a ranking. Called on the web server's threads.
    /// </summary>
    public string? Answer(string question)
    {
        var words = question.Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        if (words.Length < 3 || !int.TryParse(words[1], out var kind) || words[2].Length < 2)
            return null;
        if (kind == OfAnybody)
            return server.Loop.Ask(() => About(words[2]));
        // The key also contains the world, after the name of the ranking. It is ignored, because there is only one.
        var key = words[2];
        var list = words[2][1..].Split(':')[0];
        if (!players.ContainsKey(list) && !alliances.ContainsKey(list))
            return null;
        return server.Loop.Ask(() => Answer(words, kind, key, list));
    }

    string? Answer(string[] words, int kind, string key, string list)
    {
        var rows = Rows(list);
        if (kind == Count)
            return $"0 {kind} {key} {Success} {rows.Count}";
        if (
            kind == Range
            && words.Length > 4
            && int.TryParse(words[3], out var first)
            && int.TryParse(words[4], out var last)
        )
        {
            var part = rows.Skip(Math.Max(0, first - 1)).Take(Math.Clamp(last - first + 1, 0, MostRows)).ToList();
            return string.Join(
                ' ',
                [
                    $"0 {kind} {key} {first} {last} {Success} {part.Count}",
                    .. part.Select(row => $"{Text(row.Uid)} {TextOf(row, list)} 0"),
                ]
            );
        }
        if (kind is not (OwnRank or OwnRow or Extra) || words.Length < 4)
            return null;
        var at = rows.FindIndex(row => Text(row.Uid) == words[3]);
        return at < 0
            ? $"0 {kind} {key} {words[3]} {Nothing}"
            : $"0 {kind} {key} {words[3]} {Success} {(kind == OwnRank ? $"{at + 1} " : "")}{TextOf(rows[at], list)}";
    }

    /// <summary>
    /// Returns the values of one player or alliance, as they are in the ranking that includes all of them.
    /// </summary>
    string About(string key)
    {
        foreach (var list in (string[])["personal_rank_list", "union_rank_list"])
            if (Rows(list).Find(row => Text(row.Uid) == key) is { Uid: not null } row)
                return $"0 {OfAnybody} {key} {Success} {TextOf(row, list)}";
        return $"0 {OfAnybody} {key} {Nothing}";
    }

    /// <summary>Returns everybody whose value is above 0, best first, each with that value.</summary>
    public List<(string Uid, long Value)> Best(string list) =>
        [.. Rows(list).Where(static row => row.Value > 0).Select(static row => (row.Uid, row.Value))];

    List<Ranked> Rows(string list)
    {
        var ofPlayers = players.ContainsKey(list);
        var (value, others) = (ofPlayers ? players : alliances)[list];
        var rows = ofPlayers
            ? server
                .World.Players.Where(static player => player.Name.Length > 0)
                .Select(player => Row(player.Uid, value, what => Of(player, what)))
            : server.World.All(Alliances.Kind).Select(alliance => Row(alliance.Uid, value, what => Of(alliance, what)));
        // If two have the same value, the next one decides. For many alliances that is the same, too, so their
        // experience comes last.
        var next = list == "guild_level_rank_list" ? "experience" : others[0];
        return
        [
            .. rows.Where(row => row.Value > 0 || !withoutZeros.Contains(list))
                .OrderByDescending(static row => row.Value)
                .ThenByDescending(row => row.Of(next))
                .ThenByDescending(static row => row.Of("experience"))
                .ThenBy(static row => row.Uid, StringComparer.Ordinal),
        ];
    }

    static Ranked Row(string uid, string value, Func<string, object> of) =>
        new(uid, Convert.ToInt64(of(value), CultureInfo.InvariantCulture), of);

    static string TextOf(Ranked row, string list)
    {
        var others = (players.TryGetValue(list, out var order) ? order : alliances[list]).Others;
        // Clients drop empty parts, which would move all the following ones, so these are sent as 0.
        return Text(
            string.Join(
                '|',
                others
                    .Select(what => row.Of(what) is "" && what != "region" ? "0" : row.Of(what).ToString()!)
                    .Prepend(row.Value.ToString(CultureInfo.InvariantCulture))
            )
        );
    }

    static object Of(Player player, string what) =>
        what switch
        {
            // Ranks and honours share one order, with each honour just below its rank.
            "nobility" => StandingFeature.RankOf(player),
            "exploit" => player.Thing.Long("ExploitTotal"),
            "level" => player.Thing.Int("Level"),
            "cities" => Cities.Of(player).Count(),
            "fields" => Fields.Of(player).Count,
            "name" => player.Name,
            "wealth" => Purse.Money(player, Purse.Copper).Long("value"),
            "score" => player.Thing.Int("Tre_UnitScore"),
            "conquest" => player.Thing.Int("TotalAtkCityValue"),
            "ranked challenge" => player.Thing.Int("RankChallengeVecNum"),
            "hero challenge" => player.Thing.Int("GernalChallengLevel"),
            "member" => player.Thing.Int("BJ_Type"),
            "degree" => player.Thing.Int("BJ_Level"),
            "annual" => player.Thing.Int("BJ_IsYear"),
            "portrait" => player.Thing.Int("PhotoID"),
            "frame" => player.Thing.Int("HeadFrameID"),
            "alliance" => player.Thing.Text("GuildName") is { Length: > 0 } alliance ? alliance : "-",
            _ => 0,
        };

    object Of(Thing alliance, string what) =>
        what switch
        {
            "state" => alliance.Int("state"),
            "level" => alliance.Int("level"),
            "experience" => alliance.Long("experience"),
            "name" => alliance.Text("name"),
            "members" => alliance.Table("members").Rows.Count,
            "score" => alliance.Int("treasure score"),
            "exploit" => Alliances
                .MembersOf(server.World, alliance)
                .Sum(static member => member.Player.Thing.Long("ExploitTotal")),
            // This part may be empty, because it is the last one.
            "region" => string.Join(',', RegionsOf(alliance).Distinct()),
            "cities" => FamousCities.Of(alliance).Count,
            "colour" => Nations.ColourOf(alliance),
            // The seconds for which the alliance has held wonders.
            "wonders" => FamousCities.WonderSeconds(alliance, server.Clock.Now),
            _ => 0,
        };

    /// <summary>
    /// Returns the region from which the alliance's leader comes, and those in which it holds famous cities.
    /// </summary>
    IEnumerable<int> RegionsOf(Thing alliance) =>
        FamousCities
            .Of(alliance)
            .Select(city => server.Places.AreaAt(city.Int("x"), city.Int("y")).Province / PlaceNames.ProvincesOfRegion)
            .Prepend(server.World.PlayerBy(alliance.Text("leader"))?.Thing.Int("BornSuperRegion") ?? 0)
            .Where(static region => region > 0);

    /// <summary>
    /// Encodes a text for use in a line. Characters that would break the line are replaced by their codes.
    /// </summary>
    static string Text(string text)
    {
        var line = new StringBuilder("$");
        foreach (var unit in Encoding.UTF8.GetBytes(text))
            if (unit == '\\')
                line.Append(@"\\");
            else if (unit is > (byte)' ' and <= (byte)'~' and not (byte)'%')
                line.Append((char)unit);
            else
                line.Append(CultureInfo.InvariantCulture, $"\\x{unit:X2}");
        return line.ToString();
    }
}
