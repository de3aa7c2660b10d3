namespace Ordovan.GameLogic.UI;

/// <summary>The ranking list of a grade. It requests more rows when the player scrolls to either end.</summary>
public sealed class ArenaRankList
{
    const int PageSize = 20;
    const int RowsAboveOwn = 2;
    const int TopRank = 1;

    readonly LoopVerticalScrollRect scroll;
    readonly SceneObject emptyHint;
    readonly Action<int, int> requestRows;
    readonly HashSet<int> requestedRanks = [];
    List<ArenaRankingRow> rows = [];

    /// <param name="requestRows">Requests rows from the server. The arguments are the first rank and the number of
    /// rows.</param>
    public ArenaRankList(LoopVerticalScrollRect scroll, SceneObject emptyHint, Action<int, int> requestRows)
    {
        this.scroll = scroll;
        this.emptyHint = emptyHint;
        this.requestRows = requestRows;
        scroll.SetCellClass<BattleArenaScrollItem>();
        scroll.SetPageItemNum(1);
        scroll.SetNewEndDelegate(nextIndex =>
        {
            if (nextIndex >= rows.Count && rows.Count > 0)
                RequestOnce(rows[^1].Rank + 1, PageSize);
        });
        scroll.SetNewStartDelegate(index =>
        {
            var firstLoaded = rows.Count > 0 ? rows[0].Rank : TopRank;
            if (index > 0 || firstLoaded == TopRank)
                return;
            var firstMissing = Math.Max(TopRank, firstLoaded - PageSize);
            RequestOnce(firstMissing, firstLoaded - firstMissing);
        });
        scroll.On<ArenaRankingRow>(BattleArenaScrollItem.HeadClick, static player =>
            API.UIService.Open<RoleInfoPanelService>(
                new RoleInfoPanelService.Arguments(RoleInfoPanelService.SourceType.FromRank, player.Name)
            )
        );
    }

    void RequestOnce(int rank, int count)
    {
        if (requestedRanks.Add(rank))
            requestRows(rank, count);
    }

    public bool HasOwnRow => rows.Exists(IsOwn);

    /// <summary>Returns whether this is the player's own row.</summary>
    internal static bool IsOwn(ArenaRankingRow row) =>
        row.Kind == ArenaOpponentKind.Player && row.Name == API.Role.Name;

    public void Clear()
    {
        requestedRanks.Clear();
        rows = [];
        scroll.ClearCells();
    }

    public void Fill(List<ArenaRankingRow> players)
    {
        var previousRows = rows;
        rows = players;
        emptyHint.SetActive(rows.Count == 0);
        scroll.SetObjectsToFill(rows);
        if (rows.Count == 0)
            return;
        if (previousRows.Count == 0)
            ScrollToOwnRow();
        // New rows were added at the top: keep the visible rows where they are.
        else if (previousRows[0].Rank > rows[0].Rank)
            scroll.GoTo(scroll.itemTypeStart + previousRows[0].Rank - rows[0].Rank);
        else
            scroll.RefreshCells();
    }

    /// <summary>Scrolls to the player's own row, or to the top when it isn't in the list.</summary>
    public void ScrollToOwnRow() => scroll.GoTo(rows.FindIndex(IsOwn) - RowsAboveOwn);

    public void Destroy() => scroll.ClearCells(true);
}

/// <summary>A row of the ranking list.</summary>
[Layout("BattleArenaScrollItem")]
public sealed class BattleArenaScrollItem : ScrollCellBase
{
    /// <summary>
    /// Raised when the portrait of a player is clicked, with the <see cref="ArenaRankingRow"/> of the row.
    /// </summary>
    public const int HeadClick = 2001;

    [Child("imgSelf")]
    SceneObject mImgSelf = null!;

    [Child("Rank/Text")]
    CText mRankText = null!;

    [Child("State")]
    CImage mStateImage = null!;

    [Child("State/Text")]
    CText mStateText = null!;

    [Child("Head")]
    CButton mHeadBtn = null!;

    [Child("Head/HeadMask/Hero")]
    CImage mImage = null!;

    [Child("Name/Text")]
    CText mPlayerName = null!;

    [Child("Alliance/Text")]
    CText mAlliance = null!;

    [Child("MilitaryExploits/txtYesterday")]
    CText mYesterday = null!;

    [Child("MilitaryExploits/txtBeforeYesterday")]
    CText mBeforeYesterday = null!;

    [Child("Score/txtScore")]
    CText mScore = null!;

    public override void Init()
    {
        base.Init();
        mHeadBtn.Clicked.Add(() =>
        {
            if (m_data is ArenaRankingRow { Kind: ArenaOpponentKind.Player } player)
                Raise(HeadClick, player);
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not ArenaRankingRow player)
            return;
        mImgSelf.SetActive(ArenaRankList.IsOwn(player));
        mRankText.text = player.Rank.ToString();
        mStateImage.Owner.SetActive(player.RanksGained != 0);
        if (player.RanksGained != 0)
            mStateImage.ChangeSprite(player.RanksGained > 0 ? "UI_BattleArena_Up" : "UI_BattleArena_Down");
        mStateText.text = API.Text.GetUIString(
            player.RanksGained > 0 ? "BattleArenaPanel001" : "BattleArenaPanel002",
            Math.Abs(player.RanksGained)
        );
        API.UITools.SetPortrait(mImage, player.Portrait);
        mPlayerName.text = ArenaArmies.GetName(player.Kind, player.Name);
        mAlliance.text = player.Alliance;
        mYesterday.text = API.Text.GetUIString("UI_BattleArena_08", player.VictoriesYesterday); // "Won yesterday: {0}"
        // "Won the day before: {0}"
        mBeforeYesterday.text = API.Text.GetUIString("UI_BattleArena_09", player.VictoriesBeforeYesterday);
        mScore.text = Wording.FullAmount(player.Points);
    }
}
