namespace Ordovan.GameLogic.UI;

/// <summary>The rankings of players and alliances, each sorted by different values.</summary>
[Layout("RankPanel")]
public sealed class RankPanel : IPanel
{
    /// <summary>Raised with the name of the alliance whose row was clicked.</summary>
    public const int CLICK_SHOWALLIANCE = 1001;

    /// <summary>Raised with the name of the player whose row was clicked.</summary>
    public const int CLICK_SHOWPERSONAL = 1002;

    const int QUERY_AMOUNT = 10;

    // The paths of the tabs for players and alliances in the layout.
    const string Personal = "UI/Personal/";
    const string Alliance = "UI/Alliance/";

    /// <summary>A ranking with its button. Its rows are loaded when the player opens it.</summary>
    /// <param name="button">The name of its button in the layout.</param>
    /// <param name="scroll">The name of its list in the layout.</param>
    sealed class RankList(string name, string button, string scroll)
    {
        public readonly string Name = name;
        public readonly string Button = button;
        public readonly string Scroll = scroll;
        public readonly List<object> Rows = [];
        public RankData? Data;
        public LoopVerticalScrollRect? View;
    }

    /// <summary>Whether alliances compete for treasures. The rankings then show points in place of the land.</summary>
    static bool ShowsTreasurePoints => API.GameFunc.IsHaveNewTreasureModeWithOrdovan();

    readonly RankList[] playerLists =
    [
        new(RankingNames.Nobility, "BtnNobility", "PersonalScrollNobility"),
        new(RankingNames.PlayerLevel, "BtnLevel", "PersonalScrollLevel"),
        new(RankingNames.Conquest, "BtnConquerScore", "PersonalScrollConquerScore"),
        new(RankingNames.PlayerExploit, "BtnExploit", "PersonalScrollExploit"),
        ShowsTreasurePoints
            ? new(RankingNames.PlayerTreasures, "BtnGridAmount", "PersonalScrollUniteScore")
            : new(RankingNames.Fields, "BtnGridAmount", "PersonalScrollGridAmount"),
        new(RankingNames.Copper, "BtnTreasure", "PersonalScrollTreasure"),
    ];
    readonly RankList[] allianceLists =
    [
        new(RankingNames.AllianceRank, "BtnLevel", "AllianceScroll_Union"),
        new(RankingNames.FamousCities, "BtnCity", "AllianceScroll_City"),
        new(RankingNames.AllianceExploit, "BtnExploit", "AllianceScroll_Exploit"),
        new(RankingNames.AllianceTreasures, "BtnUniteScore", "AllianceScroll_UniteScore"),
    ];

    [Child("UI/BtnClose")]
    CButton mClose = null!;

    [Child("UI/BtnPersonalList")]
    CButton mPersonalTab = null!;

    [Child("UI/BtnAlliancelList")]
    CButton mAllianceTab = null!;

    [Child("UI/Personal")]
    SceneObject mPersonal = null!;

    [Child("UI/Alliance")]
    SceneObject mAlliance = null!;

    [Child("UI/None")]
    SceneObject mNone = null!;

    [Child(Personal + "btnSort/BtnGridAmount/Text")]
    CText mLandButton = null!;

    [Child(Alliance + "TitleGroup/txt8")]
    CText mHomeTitle = null!;

    [Child(Alliance + "btnSort/BtnUniteScore")]
    SceneObject mPointsButton = null!;

    [Child(Personal + "MyInfo/RankID")]
    CText mRank = null!;

    [Child(Personal + "MyInfo")]
    SceneObject mMyInfo = null!;

    /// <summary>The ranking of players that was opened last, or null if none has been opened yet.</summary>
    RankList? playerList;

    /// <summary>The ranking of alliances that was opened last, or null if none has been opened yet.</summary>
    RankList? allianceList;

    public override void OnStart()
    {
        base.OnStart();
        mClose.Clicked.Add(Close);
        mPointsButton.SetActive(ShowsTreasurePoints);
        // Hide this heading while the button for the points is shown, because both are in the same position.
        mHomeTitle.Owner.SetActive(!ShowsTreasurePoints);
        if (ShowsTreasurePoints)
            mLandButton.text = API.Text.GetUIString("UI_UniteScore");
        mPersonalTab.Clicked.Add(() => ShowTab(ofAlliances: false));
        mAllianceTab.Clicked.Add(() => ShowTab(ofAlliances: true));
        foreach (var list in playerLists)
            ConnectList<PersonalLoopScrollItem>(
                list,
                Personal,
                (text, rank) => PersonalRankInfoBase.Read(list.Name, text, rank),
                ShowPlayers
            );
        foreach (var list in allianceLists)
            ConnectList<AllianceLoopScrollItem>(
                list,
                Alliance,
                (text, rank) => AllianceRankInfoBase.Read(list.Name, text, rank),
                ShowAlliances
            );
    }

    public override void OnShow(VarStore? varStore)
    {
        // Choose the tab before the panel is shown, because Refresh loads the ranking of the open tab.
        mAlliance.SetActive(varStore?.Get<RankPanelService.Arguments>()?.ShowsAlliances == true);
        base.OnShow(varStore);
    }

    /// <summary>Clears all rankings and loads the open one. The others are loaded when the player opens them.</summary>
    public void Refresh()
    {
        foreach (var list in playerLists.Concat(allianceLists))
        {
            list.Rows.Clear();
            list.View?.ClearCells();
        }
        PersonalRow.Fill(mMyInfo, PersonalRankInfoBase.Own);
        mRank.text = API.Text.GetUIString("UIRankPanel9"); // "Not ranked"
        ShowTab(mAlliance.ActiveSelf);
    }

    public override void OnDestroy()
    {
        foreach (var list in playerLists.Concat(allianceLists))
            list.Data?.Destroy();
        base.OnDestroy();
    }

    /// <summary>Connects a ranking with its button and its list.</summary>
    /// <param name="readRow">Creates a row from its text and rank.</param>
    /// <param name="open">Opens the ranking.</param>
    void ConnectList<TCell>(RankList list, string tab, Func<string, int, object?> readRow, Action<RankList> open)
        where TCell : RankCell
    {
        GetChild<CButton>($"{tab}btnSort/{list.Button}")?.Clicked.Add(() => open(list));
        list.Data = new(list.Name, readRow, rows => AddRows(list, rows), QUERY_AMOUNT);
        list.View = GetChild<LoopVerticalScrollRect>(tab + list.Scroll);
        if (list.View is not { } view)
            return;
        view.SetCellClass<TCell>();
        view.SetPageItemNum(QUERY_AMOUNT);
        // Load the next page before the player has scrolled to its rows.
        view.SetNewEndDelegate(_ => list.Data.CheckRequest());
        Forward(view, RankCell.Choose, tab == Alliance ? CLICK_SHOWALLIANCE : CLICK_SHOWPERSONAL);
    }

    void AddRows(RankList list, List<object> rows)
    {
        var isFirstPage = list.Rows.Count == 0;
        list.Rows.AddRange(rows);
        list.View?.SetObjectsToFill(list.Rows);
        if (isFirstPage)
            list.View?.RefillCells();
        else
            list.View?.RefreshCells();
        if (list == (mAlliance.Active ? allianceList : playerList))
            mNone.SetActive(list.Rows.Count == 0);
    }

    void ShowTab(bool ofAlliances)
    {
        mPersonal.SetActive(!ofAlliances);
        mAlliance.SetActive(ofAlliances);
        mPersonalTab.Sprites.IsSelectedTab = !ofAlliances;
        mAllianceTab.Sprites.IsSelectedTab = ofAlliances;
        foreach (var tab in new CButton[] { mPersonalTab, mAllianceTab })
            tab.Owner.Get<CImage>()?.ChangeSprite(tab.Sprites.IsSelectedTab ? "anniu_down" : "anniu");
        if (ofAlliances)
            ShowAlliances(allianceList ?? allianceLists[0]);
        else
            ShowPlayers(playerList ?? playerLists[0]);
    }

    void ShowPlayers(RankList list)
    {
        playerList = list;
        ShowList(playerLists, list, Personal);
        // The first answer fills in the player's rank, the second one the rest of their row.
        API.Rank.GetGlobalRank(list.Name, API.Role.UniqueId);
        API.Rank.GetGlobalScore(list.Name, API.Role.UniqueId);
    }

    void ShowAlliances(RankList list)
    {
        allianceList = list;
        ShowList(allianceLists, list, Alliance);
    }

    void ShowList(RankList[] all, RankList chosen, string tab)
    {
        foreach (var list in all)
        {
            GetChild<CImage>($"{tab}btnSort/{list.Button}")
                ?.ChangeSprite(list == chosen ? "BtnChosen" : "UI_Common_Blank");
            list.View?.Owner.SetActive(list == chosen);
        }
        mNone.SetActive(false);
        if (chosen.Rows.Count == 0)
            chosen.Data!.Init();
    }

    /// <summary>
    /// Shows the player's own row or rank in the open ranking. Answers about other rankings are ignored.
    /// </summary>
    public void ShowMySelfRank(RankAnswer answer)
    {
        if (playerList is null || answer.Ranking != playerList.Name)
            return;
        if (answer.Question == GlobalRankREQ.REQ_GET_RANK)
            // "Not ranked"
            mRank.text = answer.OwnRank > 0 ? answer.OwnRank.ToString() : API.Text.GetUIString("UIRankPanel9");
        else if (answer.Question == GlobalRankREQ.REQ_GET_SCORE)
        {
            var ownRow = answer.Rows is [var row]
                ? PersonalRankInfoBase.Read(playerList.Name, row, rank: 0)
                : PersonalRankInfoBase.Own;
            PersonalRow.Fill(mMyInfo, ownRow);
        }
    }
}
