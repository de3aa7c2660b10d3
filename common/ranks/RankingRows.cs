namespace Common;

/// <summary>The values by which players and alliances are ranked, or that a ranking shows beside them.</summary>
public enum RankValue
{
    // ---------- of players

    /// <summary>The player's title, as a <see cref="TitleNumber"/>.</summary>
    Nobility,
    Exploit,

    /// <summary>The number of cities. For an alliance only famous cities count.</summary>
    Cities,
    Level,

    /// <summary>The number of fields that the player holds.</summary>
    Fields,
    Name,
    Copper,

    /// <summary>Points from treasures.</summary>
    Points,

    /// <summary>The kind of membership in the game hall, as a <see cref="BJType"/>.</summary>
    HallMembership,

    /// <summary>The level of the membership in the game hall.</summary>
    HallLevel,

    /// <summary>1 if the player has paid for a year of membership, otherwise 0.</summary>
    HallYear,

    /// <summary>Points for breaking walls.</summary>
    Conquest,

    /// <summary>The last stage of the hero challenge that the player has won.</summary>
    HeroChallenge,

    /// <summary>The number of armies that the player has beaten in the ranked challenge.</summary>
    RankedChallenge,

    /// <summary>The name of the player's alliance.</summary>
    Alliance,
    Portrait,

    /// <summary>The frame around the player's portrait.</summary>
    Frame,

    // ---------- of alliances

    /// <summary>The rank of the alliance, such as a duchy.</summary>
    State,
    Members,
    Colour,

    /// <summary>
    /// The ids of the regions where the alliance's leader lives or where it has famous cities, separated by commas. It
    /// can be empty.
    /// </summary>
    Regions,

    /// <summary>The seconds for which the alliance has held wonders.</summary>
    Wonders,
    Experience,
}

/// <summary>
/// The rows of the rankings. The server writes each row as one text with a bar between the values. A ranking is sorted
/// by the first value of its rows, and rows that are equal there by the second one. Only alliances of the same level
/// are sorted by their experience instead.
/// </summary>
public static class RankingRows
{
    const char Separator = '|';

    // The value in an answer that says whether the server has found what the client asked for.
    public const int Found = 1;
    public const int NotFound = 0;

    /// <summary>The largest number of rows that an answer contains.</summary>
    public const int MaxRows = 50;

    static readonly RankValue[] playerValues =
    [
        RankValue.Nobility,
        RankValue.Exploit,
        RankValue.Level,
        RankValue.Cities,
        RankValue.Fields,
        RankValue.Name,
        RankValue.Copper,
        RankValue.Points,
        RankValue.HallMembership,
        RankValue.HallLevel,
        RankValue.HallYear,
        RankValue.Conquest,
    ];

    static readonly RankValue[] allianceValues =
    [
        RankValue.State,
        RankValue.Level,
        RankValue.Cities,
        RankValue.Exploit,
        RankValue.Points,
        RankValue.Members,
        RankValue.Name,
        RankValue.Colour,
        RankValue.Regions,
    ];

    /// <summary>The rankings of players by name, each with the values of its rows.</summary>
    public static IReadOnlyDictionary<string, RankValue[]> OfPlayers { get; } =
        new Dictionary<string, RankValue[]>
        {
            [RankingNames.Nobility] = playerValues,
            [RankingNames.PlayerExploit] = BeginWith(playerValues, RankValue.Exploit),
            [RankingNames.PlayerLevel] = BeginWith(playerValues, RankValue.Level),
            [RankingNames.Conquest] = BeginWith(playerValues, RankValue.Conquest),
            [RankingNames.Fields] = BeginWith(playerValues, RankValue.Fields),
            [RankingNames.Copper] = BeginWith(playerValues, RankValue.Copper, RankValue.Fields),
            [RankingNames.PlayerTreasures] = BeginWith(playerValues, RankValue.Points, RankValue.Fields),
            [RankingNames.RankedChallenge] =
            [
                RankValue.RankedChallenge,
                RankValue.Level,
                RankValue.Name,
                RankValue.Portrait,
                RankValue.Frame,
            ],
            [RankingNames.HeroChallenge] =
            [
                RankValue.HeroChallenge,
                RankValue.Level,
                RankValue.Nobility,
                RankValue.Alliance,
                RankValue.Name,
            ],
        };

    /// <summary>The rankings of alliances by name, each with the values of its rows.</summary>
    public static IReadOnlyDictionary<string, RankValue[]> OfAlliances { get; } =
        new Dictionary<string, RankValue[]>
        {
            [RankingNames.AllianceRank] = allianceValues,
            [RankingNames.FamousCities] = BeginWith(allianceValues, RankValue.Cities),
            [RankingNames.AllianceExploit] = BeginWith(allianceValues, RankValue.Exploit),
            [RankingNames.AllianceLevel] = BeginWith(allianceValues, RankValue.Level),
            [RankingNames.AllianceTreasures] = BeginWith(allianceValues, RankValue.Points, RankValue.Level),
            [RankingNames.Wonders] =
            [
                RankValue.Wonders,
                .. allianceValues.Where(static value => value != RankValue.Points),
            ],
        };

    /// <summary>Returns the values of a ranking's rows in their order.</summary>
    public static RankValue[] ValuesOf(string ranking) =>
        OfPlayers.TryGetValue(ranking, out var values) ? values : OfAlliances[ranking];

    /// <summary>Returns the text of a row.</summary>
    /// <param name="getValue">Returns a value of the player or alliance.</param>
    public static string Write(string ranking, Func<RankValue, object> getValue)
    {
        return string.Join(Separator, ValuesOf(ranking).Select(TextOf));

        // Clients drop empty values, which would move all the following ones, so these are sent as 0. The regions can
        // be empty, because nothing follows them.
        string TextOf(RankValue value)
        {
            var text = $"{getValue(value)}";
            return text.Length == 0 && value != RankValue.Regions ? "0" : text;
        }
    }

    /// <summary>Returns the values of a row. Values that are missing at its end are left out.</summary>
    public static Dictionary<RankValue, string> Read(string ranking, string row) =>
        ValuesOf(ranking)
            .Zip(row.Split(Separator, StringSplitOptions.RemoveEmptyEntries))
            .ToDictionary(static value => value.First, static value => value.Second);

    /// <summary>Returns the same values, with some of them moved to the beginning.</summary>
    static RankValue[] BeginWith(RankValue[] values, params RankValue[] first) => [.. first, .. values.Except(first)];
}
