namespace Ordovan.GameLogic.UI;

/// <summary>The ranking list of a grade. It requests more rows when the player scrolls to either end.</summary>
public sealed class ArenaRankList
{
    const int Page = 20;
    const int Above = 2;

    readonly LoopVerticalScrollRect scroll;
    readonly SceneObject emptyHint;
    readonly Action<int, int> requestRows;
    readonly HashSet<int> requestedRanks = [];
    List<ArenaPlayerData> rows = [];

    /// <param name="requestRows">Requests rows from the server. The arguments are the first rank and the number of
    /// rows.</param>
    public ArenaRankList(LoopVerticalScrollRect scroll, SceneObject emptyHint, Action<int, int> requestRows)
    {
        this.scroll = scroll;
        this.emptyHint = emptyHint;
        this.requestRows = requestRows;
        scroll.SetCellClass<BattleArenaScrollItem>();
        scroll.SetPageItemNum(1);
        scroll.SetNewEndDelegate(shown =>
        {
            if (shown >= rows.Count && rows.Count > 0)
                Ask(rows[^1].Rank + 1, Page);
        });
        scroll.SetNewStartDelegate(shown =>
        {
            if (shown > 0 || rows is not [{ Rank: > 1 and var first }, ..])
                return;
            var from = Math.Max(1, first - Page);
            Ask(from, first - from);
        });
        scroll.On<ArenaPlayerData>(BattleArenaScrollItem.HeadClick, static one =>
            API.UIService.Open<RoleInfoPanelService>(
                new RoleInfoPanelService.Arguments(RoleInfoPanelService.SourceType.FromRank, one.PlayerName)
            )
        );
    }

    void Ask(int rank, int count)
    {
        if (requestedRanks.Add(rank))
            requestRows(rank, count);
    }

    public bool HasOwn => rows.Exists(static row => row.BSelf);

    public void Clear()
    {
        requestedRanks.Clear();
        rows = [];
        scroll.ClearCells();
    }

    public void Fill(List<ArenaPlayerData> players)
    {
        var before = rows;
        rows = players;
        emptyHint.SetActive(rows.Count == 0);
        scroll.SetObjectsToFill(rows);
        if (rows.Count == 0)
            return;
        if (before.Count == 0)
            ShowOwn();
        // New rows were added at the top: keep the visible rows where they are.
        else if (before[0].Rank > rows[0].Rank)
            scroll.GoTo(scroll.itemTypeStart + before[0].Rank - rows[0].Rank);
        else
            scroll.RefreshCells();
    }

    /// <summary>Scrolls to the player's own row, or to the top when it isn't in the list.</summary>
    public void ShowOwn() => scroll.GoTo(rows.FindIndex(static row => row.BSelf) - Above);

    public void Destroy() => scroll.ClearCells(true);
}

/// <summary>A row of the ranking list.</summary>
[Layout("BattleArenaScrollItem")]
public sealed class BattleArenaScrollItem : ScrollCellBase
{
    /// <summary>
    /// Raised when the player clicks the portrait, with the <see cref="ArenaPlayerData"/> of the row.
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
            if (m_data is ArenaPlayerData { DType: ArenaPlayerData.DataType.PLAYER } one)
                Raise(HeadClick, one);
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not ArenaPlayerData one)
            return;
        mImgSelf.SetActive(one.BSelf);
        mRankText.text = one.Rank.ToString();
        mStateImage.Owner.SetActive(one.DeltaRank != 0);
        if (one.DeltaRank != 0)
            mStateImage.ChangeSprite(one.DeltaRank > 0 ? "UI_BattleArena_Up" : "UI_BattleArena_Down");
        mStateText.text = API.Text.GetUIString(
            one.DeltaRank > 0 ? "BattleArenaPanel001" : "BattleArenaPanel002",
            Math.Abs(one.DeltaRank)
        );
        API.UITools.SetPortrait(mImage, one.PhotoID);
        mPlayerName.text = one.Name;
        mAlliance.text = one.GuildName;
        mYesterday.text = API.Text.GetUIString("UI_BattleArena_08", one.YestodayWinNum);
        mBeforeYesterday.text = API.Text.GetUIString("UI_BattleArena_09", one.BeforeYestodayWinNum);
        mScore.text = Wording.FullAmount(one.Score);
    }
}
