namespace Ordovan.GameLogic.Rank;

/// <summary>
/// A player in a ranking. The text of a row starts with the value that the ranking is sorted by. The other values
/// follow in the ranking's own order.
/// </summary>
public sealed class PersonalRankInfoBase
{
    public int nRankID { get; init; }

    /// <summary>The player's title. There are two numbers for each rank, the honorary one first.</summary>
    public int nRankNobility { get; set; }
    public int nLevel { get; set; }
    public int nPlayerCityCounts { get; set; }
    public long nExploitCur { get; set; }
    public int nGridAmount { get; set; }
    public string strName { get; set; } = "";
    public string strPersonWealth { get; set; } = "";
    public int nTre_UnitScore { get; set; }
    public int nConquerScore { get; set; }

    /// <summary>The player's kind of membership in the game hall.</summary>
    public BJType nBJ_Type { get; set; }
    public int nBJ_Level { get; set; }
    public int nBJ_IsYear { get; set; }

    /// <summary>The order of the values in a row's text, by ranking.</summary>
    static readonly Dictionary<string, string> orders = new()
    {
        ["personal_rank_list"] = "nobility exploit level cities fields name wealth score member degree annual conquest",
        ["per_exploit_rank_list"] =
            "exploit nobility level cities fields name wealth score member degree annual conquest",
        ["level_rank_list"] = "level nobility exploit cities fields name wealth score member degree annual conquest",
        ["cur_atk_value_list"] = "conquest nobility exploit level cities fields name wealth score member degree annual",
        ["grid_amount_rank_list"] =
            "fields nobility exploit level cities name wealth score member degree annual conquest",
        ["person_wealth_list"] = "wealth fields nobility exploit level cities name score member degree annual conquest",
        ["tre_unitescore_list"] =
            "score fields nobility exploit level cities name wealth member degree annual conquest",
    };

    public static PersonalRankInfoBase Read(string list, string text, int rank)
    {
        var row = new PersonalRankInfoBase { nRankID = rank };
        foreach (
            var (what, part) in orders[list].Split(' ').Zip(text.Split('|', StringSplitOptions.RemoveEmptyEntries))
        )
            switch (what)
            {
                case "nobility":
                    row.nRankNobility = Tolerant.Int(part);
                    break;
                case "level":
                    row.nLevel = Tolerant.Int(part);
                    break;
                case "cities":
                    row.nPlayerCityCounts = Tolerant.Int(part);
                    break;
                case "exploit":
                    row.nExploitCur = Tolerant.Long(part);
                    break;
                case "fields":
                    row.nGridAmount = Tolerant.Int(part);
                    break;
                case "name":
                    row.strName = part;
                    break;
                case "wealth":
                    row.strPersonWealth = Wording.Amount(Tolerant.Long(part));
                    break;
                case "score":
                    row.nTre_UnitScore = Tolerant.Int(part);
                    break;
                case "member":
                    row.nBJ_Type = (BJType)Tolerant.Int(part);
                    break;
                case "degree":
                    row.nBJ_Level = Tolerant.Int(part);
                    break;
                case "annual":
                    row.nBJ_IsYear = Tolerant.Int(part);
                    break;
                case "conquest":
                    row.nConquerScore = Tolerant.Int(part);
                    break;
            }
        return row;
    }

    /// <summary>The player's own row, which is shown even if they aren't in the ranking.</summary>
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

    public string Title =>
        Tables.Get<NobilityConfSerializer>()?.GetNobilityInfoById((nRankNobility + 1) / 2) is { } rank
            ? API.Text.GetUIString(nRankNobility % 2 == 0 ? rank.Name : rank.HonourName)
            : "";
}

/// <summary>An alliance in a ranking. Its text is read in the same way as a player's.</summary>
public sealed class AllianceRankInfoBase
{
    static readonly Dictionary<string, string> orders = new()
    {
        ["union_rank_list"] = "state level cities exploit score members name colour region",
        ["famouscity_rank_list"] = "cities state level exploit score members name colour region",
        ["exploit_rank_list"] = "exploit state level cities score members name colour region",
        ["guild_level_rank_list"] = "level state cities exploit score members name colour region",
        ["tre_score_rank_list"] = "score level state cities exploit members name colour region",
    };

    public int nRankID { get; init; }
    public int nRankNobility { get; private set; }
    public int nLevel { get; private set; }
    public int nCityCounts { get; private set; }
    public long nExploit { get; private set; }
    public int nUniteScore { get; private set; }
    public int nMember { get; private set; }
    public string strName { get; private set; } = "";
    public int nColor { get; private set; } = -1;

    /// <summary>The ids of the alliance's home regions, separated by commas.</summary>
    public string strRegionName { get; private set; } = "";

    public IEnumerable<string> States => strRegionName.Split([',', '\u3001'], StringSplitOptions.RemoveEmptyEntries);

    public static AllianceRankInfoBase Read(string list, string text, int rank)
    {
        var row = new AllianceRankInfoBase { nRankID = rank };
        foreach (
            var (what, part) in orders[list].Split(' ').Zip(text.Split('|', StringSplitOptions.RemoveEmptyEntries))
        )
            switch (what)
            {
                case "state":
                    row.nRankNobility = Tolerant.Int(part);
                    break;
                case "level":
                    row.nLevel = Tolerant.Int(part);
                    break;
                case "cities":
                    row.nCityCounts = Tolerant.Int(part);
                    break;
                case "exploit":
                    row.nExploit = Tolerant.Long(part);
                    break;
                case "score":
                    row.nUniteScore = Tolerant.Int(part);
                    break;
                case "members":
                    row.nMember = Tolerant.Int(part);
                    break;
                case "name":
                    row.strName = part;
                    break;
                case "colour":
                    row.nColor = Tolerant.Int(part);
                    break;
                case "region":
                    row.strRegionName = part;
                    break;
            }
        return row;
    }
}
