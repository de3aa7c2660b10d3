namespace Ordovan.GameLogic.Service;

/// <summary>The player's bookmarks, for all windows that save, show or delete them.</summary>
public sealed partial class CollectPosService : RecordService<CollectPosRecord, CollectPos>
{
    protected override void OnStart(VarStore? varStore)
    {
        base.OnStart(varStore);
        Receive(BookmarkAnswers.SC_SUB_MSG_COLLECT_POS_SUC, static () =>
            API.CommonUI.ShowSystemText(API.Text.GetUIString("UIRegionMsg0")) // "Saved to your places."
        );
        Receive(BookmarkAnswers.SC_SUB_MSG_CANCEL_SUC, static () =>
            API.CommonUI.ShowSystemText(API.Text.GetUIString("UIRegionMsg1")) // "Removed from your places."
        );
    }

    /// <summary>Returns whether the player has bookmarked the place.</summary>
    public static bool IsSaved(int posX, int posY) =>
        API.DataService.Running<CollectPosService>()?.Record.Collected(posX, posY) == true;

    /// <summary>Returns the picture of the star on the card of a place.</summary>
    public static string GetStar(bool isSaved) => isSaved ? "UI_Main_Map_CancleFav" : "UI_Main_Map_Fav";

    /// <summary>
    /// Called when the player clicks the star on the card of a place. Deletes the bookmark or, if there is none, opens
    /// the window in which the player names a new one.
    /// </summary>
    public static void OnClickStar(SharedPlace place)
    {
        if (IsSaved(place.X, place.Y))
            Remove(place.X, place.Y);
        else
            API.UIService.Open<CollectPosSubPanelService>(new CollectPosSubPanelService.Arguments(place));
    }

    public static void Save(NewBookmark bookmark) => Helper.Net.Send(BookmarkOrders.CS_SUB_MSG_COLLECT_POS, bookmark);

    /// <summary>Asks the server to delete a bookmark.</summary>
    public static void Remove(int posX, int posY) =>
        Helper.Net.Send(
            BookmarkOrders.CS_SUB_MSG_CANCEL_COLLECT_POS,
            new UnwantedBookmark
            {
                Row = API.DataService.Running<CollectPosService>()?.Record.GetIndex(posX, posY) ?? 0,
                X = posX,
                Y = posY,
            }
        );
}
