namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window with the contests: their goals and prizes, and the progress of the player and their alliance. Its
/// argument is the id of the contest to show first. Without it, the window begins with the first one in the list.
/// </summary>
public sealed partial class AllianceActivityPanelService : WindowService<AllianceActivityPanel>
{
    const int PageSize = 20;

    /// <summary>
    /// How far down the ranking is read to find the player's alliance. Reading further would take too many requests.
    /// </summary>
    const int MaxRank = 200;

    /// <summary>What is known about the player's alliance before the server has answered.</summary>
    static readonly ContestStanding unknown = new()
    {
        State = 0,
        Region = 0,
        Level = 0,
        Exploit = 0,
        Fields = 0,
        Overlord = "",
        Cities = [],
    };

    readonly AllianceActivityRecord mAllianceActivityRecord = new();
    ContestStanding ownAlliance = unknown;
    AllianceStandings standings = new();

    /// <summary>The alliances that have held wonders, and for how long.</summary>
    List<(string Name, int Seconds)> mTreRankList = [];
    AllianceActivityData? mAllianceActivityData;
    int chosenId;

    static string Guild => API.Role.GuildName;

    /// <param name="forWalls">Whether to show the contest for destroyed walls, not the one for defeated
    /// soldiers.</param>
    public static void OpenWar(bool forWalls) => API.UIService.Open<AllianceActivityPanelService>(GetWarId(forWalls));

    /// <summary>
    /// Returns whether a war contest is listed, which is the case while the player's alliance is at war.
    /// </summary>
    public static bool HasWar(bool forWalls) =>
        AllianceActivityModel.GetAllianceActivityMainList().Exists(contest => contest.ID == GetWarId(forWalls));

    /// <summary>Returns the id of a war contest in the player's world.</summary>
    /// <inheritdoc cref="OpenWar"/>
    static int GetWarId(bool forWalls) => WarContests.Of(API.Role.WorldType, forWalls);

    protected override void OnStart(VarStore? varStore)
    {
        standings = new();
        mTreRankList = [];
        ownAlliance = unknown;
        chosenId = varStore?.Get<int>() ?? 0;
        Receive<ContestStanding>(AllianceAnswers.SC_GUILD_QUERY_GUILD_ACTIVITY_INFO, OnAllianceHandler);
        Receive<WonderHolderList>(ServerMsgDefine.SERVER_CUSTOMMSG_WONDERWAR_RANKINFO, OnWonderwarRankHandler);
        foreach (var property in new string[] { RolePropertyManager.NEWWORLDCHAT, RolePropertyManager.GUILDNAME })
            Follow(property, Reload);
        Follow(RolePropertyManager.EXPLOITTOTAL, FreshDetailData);
        // The player's war points have changed. Wait a frame, until WarScoreService has read the message too.
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_SCITY_WAR, () => API.NextFrame.Next(_ => FreshDetailData()));
        Listen(EventDefine.OnWorldTrendChange, _ => Reload());
        // In spite of its name, this message comes after any change of the alliance, for example when it has won or
        // lost land.
        Receive(AllianceAnswers.SC_GUILD_LEAVE_GUILD, RequestProgress);
        Keep(mAllianceActivityRecord, ShowContests);
        LoadRanking(RankingNames.AllianceLevel, standings.Levels);
        LoadRanking(RankingNames.AllianceExploit, standings.Exploits);
        Request(Reload);
    }

    protected override void OnPanel(AllianceActivityPanel panel)
    {
        panel.On<AllianceActivityMain>(AllianceActivityPanel.OnMenuItemClickEvent, contest =>
        {
            Choose(contest);
            // Update how long the wonder has been held.
            QueryWonderWarRank();
        });
        panel.On(AllianceActivityPanel.OnShowTimeBtnClickEvent, static () =>
            API.UIService.Open<WorldTrendPanelService>()
        );
        panel.On<bool>(AllianceActivityPanel.OnRankBtnClickEvent, static isForPlayers =>
            API.UIService.Open<RankPanelService>(new RankPanelService.Arguments(ShowsAlliances: !isForPlayers))
        );
    }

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

    // ---------- list

    void Reload()
    {
        ShowContests();
        RequestProgress();
    }

    void RequestProgress()
    {
        Helper.Net.Send(AllianceOrders.CS_GUILD_QUERY_GUILD_ACTIVITY_INFO);
        QueryWonderWarRank();
        RequestUnused();
    }

    public void QueryWonderWarRank() => Helper.Net.Send(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_WONDERWAR_RANK);

    void ShowContests()
    {
        if (Shown is null || AllianceActivityModel.GetAllianceActivityData() is not { } data)
            return;
        mAllianceActivityData = data;
        Shown.ShowEra(
            data,
            API.DataService.Running<WorldTrendDataService>()?.GetNextTrendName() is not { Length: > 0 }
        );
        if ((data.Data.Find(contest => contest.ID == chosenId) ?? data.Data.FirstOrDefault()) is { } contest)
            Choose(contest);
        else
            Shown.ShowMenu([]);
    }

    /// <summary>
    /// Selects a contest, and tells the server that the player has seen it, which clears its red point.
    /// </summary>
    void Choose(AllianceActivityMain contest)
    {
        if (Shown is null || mAllianceActivityData is null)
            return;
        chosenId = contest.ID;
        Shown.ShowMenu([
            .. mAllianceActivityData.Data.Select(listed => new MenuEntry(
                listed,
                ContestIds.NameOf(listed.MainID),
                listed.IsNew,
                listed == contest
            )),
        ]);
        if (contest.IsNew)
            Helper.Net.Send(NoticeSeenOrders.Contest, contest.ID);
        FreshDetailData();
    }

    // ---------- server messages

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

    // ---------- progress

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
            ContestFact.LevelRankInRegion => FormatStateRank(
                title,
                standings.GetAllianceStateRank(Guild, ownAlliance.Level)
            ),
            ContestFact.CityRankInRegion => FormatStateRank(title, standings.GetCityNumStateRank(Guild)),
            ContestFact.NationRank => (
                API.Text.GetUIString(
                    ownAlliance.State < NationRanks.Duchy
                        ? "AllianceActivityPanel003" // "Rank"
                        : "AllianceActivityPanel004" // "Nation"
                ),
                AllianceTexts.GetRankName(ownAlliance.State)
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
    (string, string) FormatStateRank(string title, (int Rank, string State) stateRank)
    {
        var region = "Born_SuperRigon" + (stateRank.Rank == 0 ? ownAlliance.Region : stateRank.State);
        return (API.Text.GetUIString(title, API.Text.GetUIString(region)), FormatRank(stateRank.Rank));
    }
}
