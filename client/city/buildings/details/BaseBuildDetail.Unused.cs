/*
 * Packs the column titles into a VarStore, in mTile order.
 */
namespace Ordovan.GameLogic.BuildDetailsLogic;

// Members that nothing calls yet.
public abstract partial class BaseBuildDetail
{
    public VarStore GetTileVar()
    {
        var headers = VarStore.CreateVarStore();
        // Includes Single columns, which GetTileList leaves out.
        foreach (var tile in mTile)
            headers.AddString(tile.TileName);
        return headers;
    }
}
