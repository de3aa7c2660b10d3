namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window with the contests: their goals and prizes, and the progress of the player and their alliance.
/// </summary>
public sealed class AllianceActivityPanelService : WindowService<AllianceActivityPanel>
{
    const int PageSize = 20;

    /// <summary>
    /// How far down the ranking is read to find the player's alliance. Reading further would take too many requests.
    /// </summary>
    const int MaxRank = 200;

    readonly AllianceActivityRecord mAllianceActivityRecord = new();

    /// <summary>The alliances that have held wonders, and for how long.</summary>
    List<(string Name, int Seconds)> mTreRankList = [];
    AllianceStandings standings = new();
    AllianceActivityData? mAllianceActivityData;
    string chosenId = "";

    /// <summary>The alliance's score in the treasure hunt.</summary>
    int mTre_Score;

    // The values of the last ContestStanding, whose properties explain them.
    string mwsOverloadGuild = "";
    int mCurState;
    int mSuperRegion;
    int mGoldMines;
    int mLevel;
    long mGuildExploitTotal;

    static string Guild => API.Role.GuildName;

    /// <summary>
    /// Returns the index of a contest in the list, or 0 if it isn't listed. The window takes this index as its
    /// argument.
    /// </summary>
    public static int GetActivityIndex(string mainID) =>
        Math.Max(
            0,
            AllianceActivityModel.GetAllianceActivityMainList().FindLastIndex(contest => contest.MainID == mainID)
        );

    /// <param name="forWalls">Whether to show the contest for destroyed walls, not the one for defeated
    /// soldiers.</param>
    public static void OpenWar(bool forWalls) =>
        API.UIService.Open<AllianceActivityPanelService>(VarStores.Of(GetActivityIndex(GetWarId(forWalls))));

    /// <summary>
    /// Returns whether a war contest is listed, which is the case while the player's alliance is at war.
    /// </summary>
    public static bool HasWar(bool forWalls) =>
        AllianceActivityModel.GetAllianceActivityMainList().Exists(contest => contest.MainID == GetWarId(forWalls));

    /// <summary>Returns the id of a war contest in the player's world.</summary>
    /// <inheritdoc cref="OpenWar"/>
    static string GetWarId(bool forWalls) => WarContests.Of(API.Role.WorldType, forWalls).ToString();

    protected override void OnStart(VarStore? varStore)
    {
        standings = new();
        mTreRankList = [];
        chosenId =
            varStore?.GetCount() > 0
                ? AllianceActivityModel.GetAllianceActivityMainList().ElementAtOrDefault(varStore.Get<int>())?.MainID
                    ?? ""
                : "";
        Receive<ContestStanding>(AllianceAnswers.SC_GUILD_QUERY_GUILD_ACTIVITY_INFO, OnAllianceHandler);
        Receive<WonderHolderList>(ServerMsgDefine.SERVER_CUSTOMMSG_WONDERWAR_RANKINFO, OnWonderwarRankHandler);
        Receive<ContestTimes>(ContestAnswers.Times, OnHegemony);
        Receive<AllianceProperty>(ServerMsgDefine.SERVER_CUSTOMMSG_GUILD_PRO, OnGuildPro);
        foreach (var property in new string[] { RolePropertyManager.NEWWORLDCHAT, RolePropertyManager.GUILDNAME })
            Follow(property, Reload);
        Follow(RolePropertyManager.EXPLOITTOTAL, FreshDetailData);
        // The player's war points have changed. Wait a frame, until the service that keeps them has read the message
        // too.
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

    /// <summary>Loads a ranking page by page, until it contains the player's alliance.</summary>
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
        Helper.Net.Send(ContestOrders.AskTimes);
        Helper.Net.Send(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_GUILD_PRO, TreasureHunts.Score);
        QueryWonderWarRank();
    }

    public void QueryWonderWarRank() => Helper.Net.Send(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_WONDERWAR_RANK);

    void ShowContests()
    {
        if (Shown is null || AllianceActivityModel.GetAllianceActivityData() is not { } data)
            return;
        data.Data = data.Data.FindAll(AllianceActivityModel.IsAvailable);
        mAllianceActivityData = data;
        Shown.ShowEra(
            data,
            API.DataService.Running<WorldTrendDataService>()?.GetNextTrendName() is not { Length: > 0 }
        );
        if ((data.Data.Find(contest => contest.MainID == chosenId) ?? data.Data.FirstOrDefault()) is { } contest)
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
        chosenId = contest.MainID;
        Shown.ShowMenu([
            .. mAllianceActivityData.Data.Select(listed => new MenuEntry(
                listed,
                ContestIds.NameOf(listed.MainID),
                mAllianceActivityRecord.IsRedPoint(listed.ID),
                listed == contest
            )),
        ]);
        if (mAllianceActivityRecord.IsRedPoint(contest.ID))
            Helper.Net.Send(NoticeSeenOrders.Contest, contest.ID);
        FreshDetailData();
    }

    // ---------- server messages

    void OnAllianceHandler(ContestStanding standing)
    {
        mCurState = standing.State;
        mSuperRegion = standing.Region;
        mLevel = standing.Level;
        mGuildExploitTotal = standing.Exploit;
        mGoldMines = standing.Fields;
        mwsOverloadGuild = standing.Overlord;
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

    /// <summary>Updates when the contest for the hegemony over all alliances begins and ends.</summary>
    void OnHegemony(ContestTimes times)
    {
        if (mAllianceActivityData is null)
            return;
        foreach (
            var contest in mAllianceActivityData.Data.Where(static contest =>
                contest.ID is ContestIds.LastCrown or ContestIds.MastersAdvice
            )
        )
        {
            contest.BeginTime = times.Begin;
            contest.EndTime = times.End;
        }
        FreshDetailData();
    }

    /// <summary>Updates the alliance's score in the treasure hunt, if the message contains it.</summary>
    void OnGuildPro(AllianceProperty property)
    {
        if (property is { Name: TreasureHunts.Score, Type: AllianceProperty.WholeNumber })
            mTre_Score = property.Value;
        FreshDetailData();
    }

    // ---------- progress

    void FreshDetailData()
    {
        if (mAllianceActivityData?.Data.Find(contest => contest.MainID == chosenId) is not { } contest)
            return;
        if (contest.ID is ContestIds.KeepersOfWonders or ContestIds.MastersOfWonders)
            foreach (var (prize, holder) in contest.Data.Zip(mTreRankList))
            {
                prize.occupyGuild = holder.Name;
                prize.occupySecond = holder.Seconds;
            }
        foreach (var fact in contest.UITypes)
        {
            var (title, content) = GetFact((ContestFact)fact.Type);
            fact.Title = title;
            fact.Content = content;
        }
        Shown?.InitTaskData(contest);
    }

    /// <summary>Returns the title and the value of a fact about the player or their alliance.</summary>
    (string? Title, string Content) GetFact(ContestFact fact) =>
        fact switch
        {
            ContestFact.LevelRankInRegion => FormatStateRank(standings.GetAllianceStateRank(Guild, mLevel)),
            ContestFact.CityRankInRegion => FormatStateRank(standings.GetCityNumStateRank(Guild)),
            _ => (null, GetValue(fact)),
        };

    /// <summary>Returns the value of a fact that isn't about a region.</summary>
    string GetValue(ContestFact fact) =>
        fact switch
        {
            ContestFact.Level => mLevel.ToString(),
            ContestFact.LevelRank => FormatRank(standings.GetAllianceWorldRank(Guild, mLevel)),
            ContestFact.SpecialFields => FormatCount(mGoldMines),
            ContestFact.Cities => FormatCount(standings.GetCityNum(Guild)),
            ContestFact.CityRank => FormatRank(standings.GetCityNumWorldRank(Guild)),
            ContestFact.ExploitRank => FormatRank(standings.GetAllianceExploitRank(Guild, mGuildExploitTotal)),
            ContestFact.CitiesOfLevel20 => FormatCount(standings.GetLevelCityNum(Guild, 20)),
            ContestFact.CitiesOfLevel25 => FormatCount(standings.GetLevelCityNum(Guild, 25)),
            ContestFact.CitiesOfLevel30 => FormatCount(standings.GetLevelCityNum(Guild, 30)),
            ContestFact.RankByCitiesOfLevel20 => FormatRank(standings.GetLevelCityNumRank(Guild, 20)),
            ContestFact.RankByCitiesOfLevel25 => FormatRank(standings.GetLevelCityNumRank(Guild, 25)),
            ContestFact.RankByCitiesOfLevel30 => FormatRank(standings.GetLevelCityNumRank(Guild, 30)),
            ContestFact.NationRank => mCurState.ToString(),
            ContestFact.IsOverlord => API.Text.GetUIString(
                Guild.Length > 0 && Guild == mwsOverloadGuild ? "UIYes" : "UINo"
            ),
            ContestFact.Exploit => Wording.FullAmount(mGuildExploitTotal),
            ContestFact.TreasureScore => Wording.FullAmount(mTre_Score),
            ContestFact.PlayerExploit => Wording.FullAmount(API.Role.ExploitTotal),
            _ => "",
        };

    static string FormatCount(int count) => API.Text.GetUIString("AllianceActivityPanel005", count);

    static string FormatRank(int rank) =>
        rank == 0 ? API.Text.GetUIString("AllianceActivityPanel002") : rank.ToString(); // "Not ranked"

    (string, string) FormatStateRank((int Rank, string State) stateRank) =>
        (
            API.Text.GetUIString("Born_SuperRigon" + (stateRank.Rank == 0 ? mSuperRegion : stateRank.State)),
            FormatRank(stateRank.Rank)
        );
}
