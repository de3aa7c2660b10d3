namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service of the window in which the player names a place to bookmark it. The window stays open until the bookmark
/// is in the list, so that the typed name isn't lost if the server refuses.
/// </summary>
public sealed class CollectPosSubPanelService : WindowService<CollectPosSubPanel>
{
    /// <summary>The place that the player wants to bookmark.</summary>
    public sealed record Arguments(SharedPlace Place);

    readonly CollectPosRecord bookmarks = new();
    NewBookmark? sentBookmark;

    protected override void OnStart(VarStore? varStore) => Keep(bookmarks, () =>
        {
            if (sentBookmark is not null && bookmarks.Collected(sentBookmark.X, sentBookmark.Y))
                API.UIService.Close(this);
        });

    protected override void OnPanel(CollectPosSubPanel panel) =>
        panel.On<NewBookmark>(CollectPosSubPanel.CLICK_COLLECT, bookmark =>
        {
            sentBookmark = bookmark;
            SingleRequest.Send(panel.SaveButton, () => bookmarks.Data.Count, () => CollectPosService.Save(bookmark));
        });
}
