namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service of the window in which the player names a place to bookmark it. The window stays open until the bookmark
/// is in the list, so that the typed name isn't lost if the server refuses.
/// </summary>
public sealed class CollectPosSubPanelService : WindowService<CollectPosSubPanel>
{
    /// <summary>The place that the player wants to bookmark.</summary>
    /// <param name="Name">What is at the place: a text key, several keys joined by
    /// <see cref="ChatDataTool.CombinedBuildName"/>, or a name that a player has chosen.</param>
    /// <param name="Level">Empty if the place has no level.</param>
    /// <param name="Owner">The name of the player or alliance that holds the place, or empty.</param>
    public sealed record Arguments(int X, int Y, string Name, string Level, string Owner = "");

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
            Spending.Send(panel.SaveButton, () => bookmarks.Data.Count, () => CollectPosService.Save(bookmark));
        });
}
