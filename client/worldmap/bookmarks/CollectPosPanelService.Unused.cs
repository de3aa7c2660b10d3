/*
 * Offers other names for the holders, their request and the handler of the answer; BelongList
 * returns the current list itself, which the next answer replaces.
 */
namespace Ordovan.GameLogic.Service;

public sealed partial class CollectPosPanelService
{
    public List<string> BelongList => holders;

    static void OnQueryWorldBelong() => RequestHolders();

    void OnReciveWorldRegion(BookmarkHolders answer) => OnHolders(answer);
}
