using static Ordovan.GameLogic.Service.AllianceService;

namespace Ordovan.GameLogic.Service;

/// <summary>The window for players without an alliance, in which they join or found one.</summary>
public sealed class CreatAlliancePanelService : WindowService<CreatAlliancePanel>
{
    const int Sub = 2;
    const int First = 3;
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
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_GUILD, OnAllianceHandler);
        Listen(EventDefine.CapitalRecord_Change, _ => Shown?.ShowFee());
        Follow(RolePropertyManager.PRESTIGE, RefreshList);
        // Reload the list every few seconds, because the server doesn't announce new alliances and members.
        Helper.Timer.CreateRepeatTimer(RefreshTimer, RefreshSeconds, _ => RefreshList());
        AtEnd(static () => Helper.Timer.DestroyTimer(RefreshTimer));
        Request(() =>
        {
            // Register the table again after a reconnect, which drops it.
            API.Recived.AddTable(AllianceDataVirTable.Name, AllianceData.Values);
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
        panel.On(CreatAlliancePanel.CLICK_CREAT, static data =>
            Helper.Net.Send(
                AllianceOrders.CS_GUILD_CREATE,
                new WideText(data.GetWideStr(0)),
                new WideText(data.GetWideStr(1))
            )
        );
        panel.On(CreatAlliancePanel.CLICK_SEARCH_ALLIANCE, static data =>
            Helper.Net.Send(AllianceOrders.CS_GUILD_SEARCH, new WideText(data.GetWideStr(0)))
        );
        panel.On(CreatAlliancePanel.CLICK_QUERY_ALLIANCEINFO, Query);
    }

    void OnAllianceHandler(VarStore args)
    {
        var done = args.GetInt(First) != 0;
        switch ((AllianceAnswers)args.GetInt(Sub))
        {
            // On success the player's new alliance name opens the alliance window.
            case AllianceAnswers.SC_GUILD_CREATE_RESULT:
                if (done)
                    API.Sound.PlayUIAudio("UI_Achive_Complete");
                else
                    Say("UIAlliance_NameTaken");
                break;
            case AllianceAnswers.SC_GUILD_SEARCH_RESULT:
                Shown?.ShowSearchResult(AllianceData.Read(args, First + 1, args.GetInt(First), levelBy: 1));
                break;
            case AllianceAnswers.SC_GUILD_APPLY_RESULT:
                if (done)
                    Shown?.UpdateAllianceData(args.GetWideStr(First + 1), true);
                Say(done ? "AlliancePanel4" : "AlliancePanel5");
                break;
            case AllianceAnswers.SC_GUILD_CANCEL_APPLY:
                // Either way the application is gone: a refused cancellation means that the alliance had already
                // declined it.
                Shown?.UpdateAllianceData(args.GetWideStr(First + 1), false);
                break;
        }

        // The message closes by itself once the player has joined an alliance.
        static void Say(string key) =>
            API.CommonUI.ShowMsgBox(API.Text.GetUIString(key), stands: static () => API.Role.GuildName.Length == 0);
    }
}

/// <summary>An alliance in the list.</summary>
public sealed record AllianceData : IRowAbout
{
    public const int Values = 13;

    object IRowAbout.About => strGuildName;

    public string strGuildName = "";
    public string strCaptainName = "";
    public int nCurMember;
    public int nMaxMember;
    public int nGuildLevel;
    public int nInfluence;
    public int nAncientCountry;
    public int nRequested;
    public int PlayerApplyLv;
    public int CloseDiplomacy;
    public int nLeaderLv;

    public static List<AllianceData> Read(VarStore args, int at, int rows, int levelBy = 0)
    {
        var list = new List<AllianceData>();
        for (; rows > 0 && at + Values <= args.GetCount(); rows--, at += Values)
            list.Add(
                new()
                {
                    strGuildName = args.GetWideStr(at + 1),
                    strCaptainName = args.GetWideStr(at + 2),
                    nCurMember = args.GetInt(at + 3),
                    nGuildLevel = args.GetInt(at + 4) + levelBy,
                    nInfluence = args.GetInt(at + 5),
                    nAncientCountry = args.GetInt(at + 7),
                    nRequested = args.GetInt(at + 8),
                    nMaxMember = args.GetInt(at + 9),
                    PlayerApplyLv = args.GetInt(at + 10),
                    CloseDiplomacy = args.GetInt(at + 11),
                    nLeaderLv = args.GetInt(at + 12),
                }
            );
        return list;
    }
}

/// <summary>
/// The receiver of the table of alliances. The server always sends it as a whole, so only additions are handled.
/// </summary>
public sealed class AllianceDataVirTable : ITable
{
    public const string Name = "Game.GuildRecNew";

    public delegate void DelegateVirTableFunction(int mode, List<AllianceData> rows);
    public DelegateVirTableFunction? m_callbacks;

    public void on_table_add(string tableName, VarStore args, int iRows, int Cols, int startIndex) =>
        m_callbacks?.Invoke((int)RecordMode.ADD, AllianceData.Read(args, startIndex, iRows));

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
