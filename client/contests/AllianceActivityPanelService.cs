namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window with the contests: their goals and prizes, and the progress of the player and their alliance. Its
/// argument is the id of the contest to show first. Without it, the window begins with the first one in the list.
/// </summary>
public sealed partial class AllianceActivityPanelService : WindowService<AllianceActivityPanel>
{
    readonly AllianceActivityRecord mAllianceActivityRecord = new();
    AllianceActivityData? mAllianceActivityData;
    int chosenId;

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
        FollowAll(Reload, RolePropertyManager.NEWWORLDCHAT, RolePropertyManager.GUILDNAME);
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

    // ---------- list

    void Reload()
    {
        ShowContests();
        RequestProgress();
    }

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
}
