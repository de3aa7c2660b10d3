namespace Ordovan.GameLogic.Service;

// The facts about the player and their alliance on the page of a contest, such as the alliance's rank.
public sealed partial class AllianceActivityPanelService
{
    const int PageSize = 20;

    /// <summary>
    /// How far down the ranking is read to find the player's alliance. Reading further would take too many requests.
    /// </summary>
    const int MaxRank = 200;

    /// <summary>What is known about the player's alliance before the server has answered.</summary>
    static readonly ContestStanding unknown = new()
    {
        Rank = 0,
        Region = 0,
        Level = 0,
        Exploit = 0,
        Fields = 0,
        Overlord = "",
        Cities = [],
    };

    ContestStanding ownAlliance = unknown;
    AllianceStandings standings = new();

    /// <summary>The alliances that have held wonders, and for how long.</summary>
    List<(string Name, int Seconds)> mTreRankList = [];

    static string Guild => API.Role.GuildName;

    // ---------- data from the server

    void RequestProgress()
    {
        Helper.Net.Send(AllianceOrders.CS_GUILD_QUERY_GUILD_ACTIVITY_INFO);
        QueryWonderWarRank();
        RequestUnused();
    }

    public void QueryWonderWarRank() => Helper.Net.Send(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_WONDERWAR_RANK);

    /// <summary>Loads a ranking page by page, at most up to the page with the player's alliance.</summary>
    void LoadRanking(string list, List<AllianceRankInfoBase> rows)
    {
        RankData? data = null;
        data = new(
            list,
            (text, rank) => AllianceRankInfoBase.Read(list, text, rank),
            page =>
            {
                rows.AddRange(page.Cast<AllianceRankInfoBase>());
                if (
                    page.Count == PageSize
                    && Guild.Length > 0
                    && rows.Count < MaxRank
                    && !rows.Exists(static row => row.strName == Guild)
                )
                    data!.CheckRequest();
                else
                    FreshDetailData();
            },
            PageSize
        );
        AtEnd(data.Destroy);
        Request(() =>
        {
            rows.Clear();
            data.Init();
        });
    }

    void OnAllianceHandler(ContestStanding standing)
    {
        ownAlliance = standing;
        standings.CityData.Clear();
        foreach (var city in standing.Cities)
            standings.CityData.Add(new(city.X, city.Y, city.Level, city.Holder, GetRegionOf(city)));
        FreshDetailData();
    }

    /// <summary>Returns the id of the region that a city lies in, or an empty text.</summary>
    static string GetRegionOf(HeldFamousCity city)
    {
        var areaId = Tables.Get<WorldAreaSerializer>()?.GetWorldAreaInfo(city.X, city.Y)?.level1ID ?? "";
        return areaId.Split('-', StringSplitOptions.RemoveEmptyEntries).FirstOrDefault("").Replace("S", "");
    }

    void OnWonderwarRankHandler(WonderHolderList list)
    {
        mTreRankList = AllianceStandings.GetHoldersOfWonder(list, Guild);
        FreshDetailData();
    }

    // ---------- display

    void FreshDetailData()
    {
        if (mAllianceActivityData?.Data.Find(contest => contest.ID == chosenId) is not { } contest)
            return;
        if (contest.ID is ContestIds.KeepersOfWonders or ContestIds.MastersOfWonders)
            foreach (var (prize, holder) in contest.Data.Zip(mTreRankList))
            {
                prize.occupyGuild = holder.Name;
                prize.occupySecond = holder.Seconds;
            }
        foreach (var fact in contest.UITypes)
            (fact.Title, fact.Content) = GetFact((ContestFact)fact.Type);
        Shown?.InitTaskData(contest);
    }

    /// <summary>Returns the title and the value of a fact about the player or their alliance.</summary>
    (string Title, string Value) GetFact(ContestFact fact)
    {
        var title = "AllianceActivityDetailScrollItem" + (int)fact;
        return fact switch
        {
            ContestFact.LevelRankInRegion => FormatRegionRank(
                title,
                standings.GetAllianceStateRank(Guild, ownAlliance.Level)
            ),
            ContestFact.CityRankInRegion => FormatRegionRank(title, standings.GetCityNumStateRank(Guild)),
            ContestFact.NationRank => (
                API.Text.GetUIString(
                    ownAlliance.Rank < NationRanks.Duchy
                        ? "AllianceActivityPanel003" // "Rank"
                        : "AllianceActivityPanel004" // "Nation"
                ),
                AllianceTexts.GetRankName(ownAlliance.Rank)
            ),
            _ => (API.Text.GetUIString(title), GetValue(fact)),
        };
    }

    string GetValue(ContestFact fact) =>
        fact switch
        {
            ContestFact.Level => ownAlliance.Level.ToString(),
            ContestFact.LevelRank => FormatRank(standings.GetAllianceWorldRank(Guild, ownAlliance.Level)),
            ContestFact.Cities => FormatCount(standings.GetCityNum(Guild)),
            ContestFact.CityRank => FormatRank(standings.GetCityNumWorldRank(Guild)),
            ContestFact.ExploitRank => FormatRank(standings.GetAllianceExploitRank(Guild, ownAlliance.Exploit)),
            ContestFact.IsOverlord => API.Text.GetUIString(
                Guild.Length > 0 && Guild == ownAlliance.Overlord ? "UIYes" : "UINo"
            ),
            ContestFact.Exploit => Wording.FullAmount(ownAlliance.Exploit),
            ContestFact.PlayerExploit => Wording.FullAmount(API.Role.ExploitTotal),
            _ => "",
        };

    static string FormatCount(int count) => API.Text.GetUIString("AllianceActivityPanel005", count);

    static string FormatRank(int rank) =>
        rank == 0 ? API.Text.GetUIString("AllianceActivityPanel002") : rank.ToString(); // "Not ranked"

    /// <summary>Returns the title and the value of a rank within a region, whose name belongs to the title.</summary>
    (string, string) FormatRegionRank(string title, (int Rank, string Region) best)
    {
        var region = "Born_SuperRigon" + (best.Rank == 0 ? ownAlliance.Region : best.Region);
        return (API.Text.GetUIString(title, API.Text.GetUIString(region)), FormatRank(best.Rank));
    }
}
