namespace Ordovan.GameLogic.Service;

/// <summary>The places on the map that the player has saved.</summary>
public sealed class CollectPosService : RecordService<CollectPosRecord, CollectPos>
{
    public List<CollectPos> Datas => Rows;

    public bool Contains(int posX, int posY) => Kept.Collected(posX, posY);

    /// <summary>Returns the row of a place, or -1 when it isn't saved.</summary>
    public int GetIndex(int posX, int posY) => Kept.GetIndex(posX, posY);

    /// <summary>Asks the server to delete a saved place.</summary>
    public static void Remove(int posX, int posY) =>
        Helper.Net.Send(
            BookmarkOrders.CS_SUB_MSG_CANCEL_COLLECT_POS,
            API.DataService.Running<CollectPosService>()?.GetIndex(posX, posY) ?? 0,
            posX,
            posY
        );

    public const int CS_SUB_MSG_COLLECT_POS = 2;
}
