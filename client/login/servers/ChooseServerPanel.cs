namespace Ordovan.GameLogic.UI;

/// <summary>
/// The window with the kinds of servers on the left, some with several pages, and the chosen servers on the right.
/// </summary>
[Layout("ChooseServerPanel")]
public sealed partial class ChooseServerPanel : IPanel
{
    /// <summary>How many server numbers a page covers.</summary>
    public const int PAGE_COUNT = 15;

    [Child("UI/CloseBtn")]
    CButton mCloseBtn = null!;

    [Child("UI/Menu")]
    LoopVerticalScrollRect mMenu = null!;

    [Child("UI/ServerScrollView")]
    LoopVerticalScrollRect mServerGrid = null!;

    [Child("UI/Empty")]
    CText mEmpty = null!;

    ServerGroups mServerDatas = null!;
    List<MenuType> mMenuData = [];

    public override void OnStart()
    {
        base.OnStart();
        mCloseBtn.Clicked.Add(OnClickCloseBtn);
        mServerGrid.SetCellClass<ChooseServerLoopScrollItem>();
        mServerGrid.On<ServerInfo>(ChooseServerLoopScrollItem.ChooseServerPanel_ServerItem, OnSelectoticServerGridItem);
        mMenu.SetCellClass<MenuLoopScrollItem>();
        mMenu.On<int, int>(MenuLoopScrollItem.MenuLoopMenuItemClickEvent, MenuItemClickEvent);
        mMenu.On<int>(MenuLoopScrollItem.MenuLoopScrollItemClickEvent, MenuLoopScrollItemClickEvent);
        InitMenu();
    }

    void InitMenu()
    {
        mServerDatas = new(ServerStateManager.GetInstance().serverList.Values);
        mMenuData =
        [
            new() { mMenuLevel = MenuLevel.Level0, Title = API.Text.GetUIString("uilogin_PastLogin") },
            new() { mMenuLevel = MenuLevel.Level1, Title = API.Text.GetUIString("uilogin_RecommendLogin") },
        ];
        foreach (var title in mServerDatas.Titles)
            if (ListPages(mServerDatas[title]) is { Count: > 0 } pages)
                mMenuData.Add(
                    new()
                    {
                        mMenuLevel = MenuLevel.Level2,
                        Title = title,
                        Datas = pages,
                    }
                );
        // Select the first entry that contains servers. A new player hasn't visited any.
        if (GetVisited().Count > 0)
            mMenu.SelectedIndex = 0;
        else if (GetRecommended().Count > 0)
            mMenu.SelectedIndex = 1;
        else
            mMenu.SelectedIndex = Math.Min(2, mMenuData.Count - 1);
        mMenu.Fill(mMenuData);
    }

    /// <summary>Returns the pages, with the highest numbers first, because these servers are the newest.</summary>
    static List<ServerItem> ListPages(IReadOnlyList<ServerInfo> servers)
    {
        var pages = new List<ServerItem>();
        foreach (var server in servers)
        {
            if (server.No < 1)
                continue;
            var page = (server.No - 1) / PAGE_COUNT;
            if (pages.Exists(existingPage => existingPage.Page == page))
                continue;
            pages.Add(
                new()
                {
                    Page = page,
                    // "Realms {0} to {1}"
                    Text = API.Text.GetUIString("UI340003", page * PAGE_COUNT + 1, (page + 1) * PAGE_COUNT),
                }
            );
        }
        pages.Sort(static (a, b) => b.Page.CompareTo(a.Page));
        return pages;
    }

    /// <summary>Selects another menu entry. Its cell then expands and requests its first page.</summary>
    void MenuLoopScrollItemClickEvent(int entryIndex)
    {
        if (entryIndex == mMenu.SelectedIndex)
            return;
        mMenu.SelectedIndex = entryIndex;
        mMenu.RefreshCells();
    }

    /// <summary>Shows the servers on a page of a menu entry.</summary>
    void MenuItemClickEvent(int entryIndex, int pageIndex)
    {
        if (mMenuData.ElementAtOrDefault(entryIndex) is not { } entry)
            return;
        switch (entry.mMenuLevel)
        {
            case MenuLevel.Level0:
                ShowServers(GetVisited());
                break;
            case MenuLevel.Level1:
                ShowServers(GetRecommended());
                break;
            case MenuLevel.Level2:
                if (entry.Datas.ElementAtOrDefault(pageIndex) is { } page)
                    ShowServers(GetServersOnPage(entry.Title, page.Page));
                break;
        }
    }

    void ShowServers(List<ServerInfo> servers)
    {
        mEmpty.Owner.SetActive(servers.Count == 0);
        mServerGrid.ClearCells();
        mServerGrid.Fill(servers);
    }

    /// <summary>
    /// Returns the visited servers, latest first. If a server's name has changed, it is a different server now.
    /// </summary>
    List<ServerInfo> GetVisited()
    {
        var login = LoginDataManager.Instance;
        var visitedServers = new List<ServerInfo>();
        foreach (var id in login.LastSvrIDList)
        foreach (var group in mServerDatas.All)
        {
            var server = group.Find(server =>
                server.ID == id && (!login.LastSvrIDDic.TryGetValue(id, out var name) || name == server.Name)
            );
            if (server is not null && !visitedServers.Contains(server))
                visitedServers.Add(server);
        }
        return visitedServers;
    }

    /// <summary>
    /// Returns the new servers, starting with the last one in the list, and then the recommended ones.
    /// </summary>
    List<ServerInfo> GetRecommended()
    {
        var servers = new List<ServerInfo>();
        foreach (var group in mServerDatas.All)
        foreach (var server in group)
        {
            if (servers.Contains(server))
                continue;
            if (server.NewService == ServerStyle.NewServer)
                servers.Insert(0, server);
            else if (server.Recommend == ServerStyle.Recommend)
                servers.Add(server);
        }
        return servers;
    }

    /// <summary>Returns the servers on a page. Those without a number are on the first page.</summary>
    List<ServerInfo> GetServersOnPage(string title, int page)
    {
        var serversOnPage = new List<ServerInfo>();
        foreach (var server in mServerDatas[title])
            if (server.No > page * PAGE_COUNT && server.No <= (page + 1) * PAGE_COUNT || page == 0 && server.No == 0)
                serversOnPage.Add(server);
        serversOnPage.Reverse();
        return serversOnPage;
    }

    /// <summary>Reports the chosen server. This window closes first, because a listener may open another one.</summary>
    void OnSelectoticServerGridItem(ServerInfo server)
    {
        API.UIService.Close<ChooseServerPanelService>();
        API.Event.Send(EventDefine.Choose_Server, VarStores.Of(server));
    }

    static void OnClickCloseBtn() => API.UIService.Close<ChooseServerPanelService>();
}
