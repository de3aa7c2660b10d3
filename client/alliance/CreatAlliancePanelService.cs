using static Ordovan.GameLogic.Service.AllianceService;

namespace Ordovan.GameLogic.Service;

/// <summary>The window for players without an alliance, in which they join or found one.</summary>
public sealed class CreatAlliancePanelService : WindowService<CreatAlliancePanel>
{
    const string RefreshTimer = "CreatAllianceLookAgain";
    const float RefreshSeconds = 5;

    protected override void OnStart(VarStore? varStore)
    {
        var table = new AllianceDataVirTable { m_callbacks = (_, rows) => Shown?.GetVirTableData(rows) };
        AtEnd(() =>
        {
            API.Recived?.UnRegistVirtualTableCallback(AllianceDataVirTable.Name, table);
            API.Recived?.RemoveTable(AllianceDataVirTable.Name);
        });
        Receive(AllianceAnswers.SC_GUILD_CREATE_RESULT, OnCreated);
        Receive<AllianceSearchResult>(AllianceAnswers.SC_GUILD_SEARCH_RESULT, OnFound);
        Receive(AllianceAnswers.SC_GUILD_APPLY_RESULT, OnApplied);
        // If the server refuses to withdraw a request, the alliance has already declined it. In both cases the request
        // no longer exists.
        Receive(AllianceAnswers.SC_GUILD_CANCEL_APPLY, args =>
        {
            args.GetInt();
            Shown?.UpdateAllianceData(args.GetWideStr(), isRequested: false);
        });
        Listen(EventDefine.CapitalRecord_Change, _ => Shown?.ShowFee());
        Follow(RolePropertyManager.PRESTIGE, RefreshList);
        // Reload the list every few seconds, because the server doesn't announce new alliances and members.
        Helper.Timer.CreateRepeatTimer(RefreshTimer, RefreshSeconds, _ => RefreshList());
        AtEnd(static () => Helper.Timer.DestroyTimer(RefreshTimer));
        Request(() =>
        {
            // Register the table again after a reconnect, which drops it.
            API.Recived.AddTable(AllianceDataVirTable.Name, AllianceDataVirTable.Columns);
            API.Recived.RegistVirtualTableCallback(AllianceDataVirTable.Name, table);
            Query();
        });
    }

    /// <summary>Reloads the list, unless it shows the result of a search.</summary>
    void RefreshList()
    {
        if (Shown is { ShowsAll: true })
            Query();
    }

    static void Query() => Helper.Net.Send(AllianceOrders.CS_GUILD_GUILD_LIST, 0);

    protected override void OnPanel(CreatAlliancePanel panel)
    {
        panel.On<string, string>(CreatAlliancePanel.CLICK_CREAT, static (name, shortName) =>
            Helper.Net.Send(AllianceOrders.CS_GUILD_CREATE, new WideText(name), new WideText(shortName))
        );
        panel.On<string>(CreatAlliancePanel.CLICK_SEARCH_ALLIANCE, static text =>
            Helper.Net.Send(AllianceOrders.CS_GUILD_SEARCH, new WideText(text))
        );
        panel.On(CreatAlliancePanel.CLICK_QUERY_ALLIANCEINFO, Query);
    }

    /// <summary>
    /// Handles the answer after the player has founded an alliance. The alliance's window opens by itself.
    /// </summary>
    static void OnCreated(VarStore args)
    {
        if (args.GetInt() == 1)
            API.Sound.PlayUIAudio("UI_Achive_Complete");
        else
            ShowMessage("UIAlliance_NameTaken");
    }

    /// <summary>
    /// Shows the alliances that were found. The server sends their levels reduced by 1, so this adds it again.
    /// </summary>
    void OnFound(AllianceSearchResult result) =>
        Shown?.ShowSearchResult([
            .. result.Alliances.Select(static row => AllianceData.From(row with { Level = row.Level + 1 })),
        ]);

    void OnApplied(VarStore args)
    {
        var isDone = args.GetInt() == 1;
        if (isDone)
            Shown?.UpdateAllianceData(args.GetWideStr(), isRequested: true);
        ShowMessage(isDone ? "AlliancePanel4" : "AlliancePanel5");
    }

    /// <summary>Shows a message, which closes by itself once the player has joined an alliance.</summary>
    static void ShowMessage(string key) =>
        API.CommonUI.ShowMsgBox(API.Text.GetUIString(key), isValid: static () => API.Role.GuildName.Length == 0);
}

/// <summary>An alliance in the list from which players choose one to join.</summary>
public sealed record AllianceData : IRowAbout
{
    object IRowAbout.About => strGuildName;

    public string strGuildName = "";
    public string strCaptainName = "";
    public int nCurMember;
    public int nMaxMember;
    public int nGuildLevel;

    /// <summary>The prestige of all members.</summary>
    public int nInfluence;

    /// <summary>The id of the leader's old nation, 0 for none.</summary>
    public int nAncientCountry;

    /// <summary>1 if the player has asked to join, otherwise 0.</summary>
    public int nRequested;

    /// <summary>The lowest level at which players can ask to join.</summary>
    public int PlayerApplyLv;

    /// <summary>1 if the alliance accepts no offers of relations, otherwise 0.</summary>
    public int CloseDiplomacy;

    public int nLeaderLv;

    public static AllianceData From(ListedAlliance alliance) =>
        new()
        {
            strGuildName = alliance.Name,
            strCaptainName = alliance.Leader,
            nCurMember = alliance.Members,
            nMaxMember = alliance.MostMembers,
            nGuildLevel = alliance.Level,
            nInfluence = alliance.Power,
            nAncientCountry = alliance.OldNation,
            nRequested = alliance.IsRequested ? 1 : 0,
            PlayerApplyLv = alliance.LevelToJoin,
            CloseDiplomacy = alliance.IsClosed,
            nLeaderLv = alliance.LeaderLevel,
        };
}

/// <summary>
/// The receiver of the table of alliances. The server always sends it as a whole, so only additions are handled.
/// </summary>
public sealed class AllianceDataVirTable : ITable
{
    public const string Name = "Game.GuildRecNew";

    /// <summary>The number of values in each row, which is a <see cref="ListedAlliance"/>.</summary>
    public static readonly int Columns = MessageFormat.PropertiesOf(typeof(ListedAlliance)).Count();

    public delegate void DelegateVirTableFunction(int mode, List<AllianceData> rows);
    public DelegateVirTableFunction? m_callbacks;

    public void on_table_add(string tableName, VarStore args, int iRows, int Cols, int startIndex)
    {
        args.Position = startIndex;
        var rows = new List<AllianceData>();
        for (var i = 0; i < iRows; i++)
            rows.Add(AllianceData.From(args.Read<ListedAlliance>()));
        m_callbacks?.Invoke((int)RecordMode.ADD, rows);
    }

    public void on_table_add_single(string tableName, VarStore args, int iRow, int Rows, int Cols, int startIndex) { }

    public void on_table_change_single(
        string tableName,
        VarStore args,
        int iRow,
        int Col,
        int Rows,
        int Cols,
        int startIndex
    ) { }

    public void on_table_change(string tableName, VarStore args, int iRow, int Rows, int Cols, int startIndex) { }

    public void on_table_delete(string tableName, VarStore args, int iRow, int Rows, int Cols, int startIndex) { }

    public void on_table_clear(string tableName, VarStore args, int startIndex) { }
}
