namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service of the window with the player's bookmarks. They can be shown on the map, shared or deleted.
/// </summary>
public sealed partial class CollectPosPanelService : WindowService<CollectPosPanel>
{
    readonly CollectPosRecord bookmarks = new();

    /// <summary>
    /// The player or alliance that holds each bookmarked place, in the order of the record. Empty for free land.
    /// </summary>
    List<string> holders = [];

    protected override void OnStart(VarStore? varStore)
    {
        Receive<BookmarkHolders>(BookmarkAnswers.SC_SUB_MSG_REGION_OWNER, OnHolders);
        Keep(bookmarks, () =>
        {
            RequestHolders();
            ShowBookmarks();
        });
        Request(RequestHolders);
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

    static void RequestHolders() => Helper.Net.Send(BookmarkOrders.CS_SUB_MSG_REGION_OWNER);

    void OnHolders(BookmarkHolders answer)
    {
        holders = answer.Names;
        ShowBookmarks();
    }

    void ShowBookmarks()
    {
        for (var i = 0; i < bookmarks.Data.Count; i++)
            bookmarks.Data[i].strBelong = holders.ElementAtOrDefault(i) ?? "";
        Shown?.ShowBookmarks(bookmarks.Data);
    }
}
