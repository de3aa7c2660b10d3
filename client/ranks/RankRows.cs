namespace Ordovan.GameLogic.Rank;

/// <summary>The values in a row of a ranking, by their names. Missing values count as 0 or empty.</summary>
readonly struct RankValues(string ranking, string row)
{
    readonly Dictionary<RankValue, string> values = RankingRows.Read(ranking, row);

    public string GetText(RankValue value) => values.GetValueOrDefault(value, "");

    public long GetLong(RankValue value) => Tolerant.Long(GetText(value));

    public int GetInt(RankValue value, int missing = 0) =>
        values.TryGetValue(value, out var text) ? Tolerant.Int(text) : missing;
}

/// <summary>A player in a ranking.</summary>
public sealed class PersonalRankInfoBase
{
    /// <summary>The player's position in the ranking, or 0 if they aren't in it.</summary>
    public int nRankID { get; init; }

    /// <summary>The player's title, as a <see cref="TitleNumber"/>.</summary>
    public int nRankNobility { get; set; }

    public int nLevel { get; set; }

    /// <summary>All exploit that the player has ever earned.</summary>
    public long nExploitCur { get; set; }

    /// <summary>The number of the player's fields.</summary>
    public int nGridAmount { get; set; }

    public string strName { get; set; } = "";

    /// <summary>The player's copper, formatted.</summary>
    public string strPersonWealth { get; set; } = "";

    /// <summary>The player's points from treasures.</summary>
    public int nTre_UnitScore { get; set; }

    /// <summary>The player's points for breaking walls.</summary>
    public int nConquerScore { get; set; }

    /// <summary>The player's kind of membership in the game hall.</summary>
    public BJType nBJ_Type { get; set; }

    /// <summary>The level of the player's membership in the game hall.</summary>
    public int nBJ_Level { get; set; }

    /// <summary>1 if the player has paid the game hall for a whole year, otherwise 0.</summary>
    public int nBJ_IsYear { get; set; }

    public static PersonalRankInfoBase Read(string ranking, string text, int rank)
    {
        var values = new RankValues(ranking, text);
        var copper = values.GetText(RankValue.Copper);
        return new()
        {
            nRankID = rank,
            nRankNobility = values.GetInt(RankValue.Nobility),
            nLevel = values.GetInt(RankValue.Level),
            nPlayerCityCounts = values.GetInt(RankValue.Cities),
            nExploitCur = values.GetLong(RankValue.Exploit),
            nGridAmount = values.GetInt(RankValue.Fields),
            strName = values.GetText(RankValue.Name),
            strPersonWealth = copper.Length > 0 ? Wording.Amount(Tolerant.Long(copper)) : "",
            nTre_UnitScore = values.GetInt(RankValue.Points),
            nBJ_Type = (BJType)values.GetInt(RankValue.HallMembership),
            nBJ_Level = values.GetInt(RankValue.HallLevel),
            nBJ_IsYear = values.GetInt(RankValue.HallYear),
            nConquerScore = values.GetInt(RankValue.Conquest),
        };
    }

    /// <summary>
    /// The player's own values that the client knows, which don't include their copper. The panel shows them until the
    /// ranking has answered, and if the player isn't ranked.
    /// </summary>
    public static PersonalRankInfoBase Own =>
        new()
        {
            nRankNobility = API.Role.Nobility_Rank,
            nLevel = API.Role.Level,
            nPlayerCityCounts = API.Role.PlayerCityCounts,
            nExploitCur = API.Role.ExploitTotal,
            nGridAmount = API.Role.GridAmount,
            strName = API.Role.Name,
            nTre_UnitScore = API.Role.TreUniteScore,
            nConquerScore = API.Role.TotalAtkCityValue,
            nBJ_Type = API.Role.BjType,
            nBJ_Level = API.Role.BJLevel,
            nBJ_IsYear = API.Role.BJIsYear,
        };

    /// <summary>The player's title of nobility; empty for none.</summary>
    public string Title => WriteTitle(nRankNobility);

    /// <summary>Returns a title of nobility, or an empty text for none.</summary>
    /// <param name="title">The title as a <see cref="TitleNumber"/>.</param>
    internal static string WriteTitle(int title)
    {
        var (number, isHonour) = TitleNumber.Read(title);
        return Tables.Get<NobilityConfSerializer>()?.GetNobilityInfoById(number) is { } rank
            ? API.Text.GetUIString(isHonour ? rank.HonourName : rank.Name)
            : "";
    }

    // ---------- not in use

    /// <summary>The number of the player's cities. In <see cref="Own"/>, outposts are included.</summary>
    public int nPlayerCityCounts { get; set; }
}

/// <summary>An alliance in a ranking.</summary>
public sealed class AllianceRankInfoBase
{
    /// <summary>The alliance's position in the ranking.</summary>
    public int nRankID { get; init; }

    /// <summary>
    /// The alliance's rank: 2 to 6 for nations, from duchy on. Smaller numbers are alliances that aren't nations yet.
    /// </summary>
    public int nRankNobility { get; private set; }

    public int nLevel { get; private set; }

    /// <summary>The number of famous cities that the alliance holds.</summary>
    public int nCityCounts { get; private set; }

    public long nExploit { get; private set; }

    /// <summary>The alliance's points from treasures.</summary>
    public int nUniteScore { get; private set; }

    public int nMember { get; private set; }
    public string strName { get; private set; } = "";

    /// <summary>The nation's colour, or -1 if it has none.</summary>
    public int nColor { get; private set; } = -1;

    /// <summary>
    /// The ids of the regions of the alliance's leader and of its famous cities, separated by commas.
    /// </summary>
    public string strRegionName { get; private set; } = "";

    /// <summary>The ids of the regions of the alliance's leader and of its famous cities.</summary>
    public IEnumerable<string> Regions => strRegionName.Split([',', '\u3001'], StringSplitOptions.RemoveEmptyEntries);

    public static AllianceRankInfoBase Read(string ranking, string text, int rank)
    {
        var values = new RankValues(ranking, text);
        return new()
        {
            nRankID = rank,
            nRankNobility = values.GetInt(RankValue.State),
            nLevel = values.GetInt(RankValue.Level),
            nCityCounts = values.GetInt(RankValue.Cities),
            nExploit = values.GetLong(RankValue.Exploit),
            nUniteScore = values.GetInt(RankValue.Points),
            nMember = values.GetInt(RankValue.Members),
            strName = values.GetText(RankValue.Name),
            nColor = values.GetInt(RankValue.Colour, missing: -1),
            strRegionName = values.GetText(RankValue.Regions),
        };
    }
}
