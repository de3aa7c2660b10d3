namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service of the window with the player's bookmarks. They can be shown on the map, shared or deleted.
/// </summary>
public sealed class CollectPosPanelService : WindowService<CollectPosPanel>
{
    readonly CollectPosRecord bookmarks = new();

    /// <summary>
    /// The player or alliance that holds each bookmarked place, in the order of the record. Empty for free land.
    /// </summary>
    public List<string> BelongList { get; } = [];

    protected override void OnStart(VarStore? varStore)
    {
        Receive<BookmarkHolders>(BookmarkAnswers.SC_SUB_MSG_REGION_OWNER, OnReciveWorldRegion);
        Keep(bookmarks, () =>
        {
            OnQueryWorldBelong();
            ShowBookmarks();
        });
        Request(OnQueryWorldBelong);
    }

    protected override void OnPanel(CollectPosPanel panel)
    {
        panel.On<CollectPos>(CollectPosPanel.CLICK_GOTO, static bookmark =>
            API.GoToTools.GoToTile(bookmark.nPosX, bookmark.nPosY, touch: true)
        );
        panel.On<CollectPos>(CollectPosPanel.CLICK_SHARE, static bookmark =>
            SharePosSubPanelService.ShareBookmark(bookmark.nPosX, bookmark.nPosY, bookmark.strName)
        );
        panel.On<CollectPos>(CollectPosPanel.CLICK_DELETE, static bookmark =>
            CollectPosService.Remove(bookmark.nPosX, bookmark.nPosY)
        );
    }

    protected override void OnShown(CollectPosPanel panel) => ShowBookmarks();

    static void OnQueryWorldBelong() => Helper.Net.Send(BookmarkOrders.CS_SUB_MSG_REGION_OWNER);

    /// <summary>Shows who holds the bookmarked places.</summary>
    void OnReciveWorldRegion(BookmarkHolders holders)
    {
        BelongList.Clear();
        BelongList.AddRange(holders.Names);
        ShowBookmarks();
    }

    void ShowBookmarks()
    {
        for (var i = 0; i < bookmarks.Data.Count; i++)
            bookmarks.Data[i].strBelong = BelongList.ElementAtOrDefault(i) ?? "";
        Shown?.ShowBookmarks(bookmarks.Data);
    }
}
