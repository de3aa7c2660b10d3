/*
 * Requests a tile's effect through the coordinate overload; a null tile leaves lastQueryPos
 * unchanged.
 */
namespace Ordovan.GameLogic.Service;

// Members that nothing uses.

public sealed partial class TileBuffDataSvr
{
    public void QueryTileBuff(TileInfo? tileInfo)
    {
        if (tileInfo is not null)
            QueryTileBuff(tileInfo.ServerX, tileInfo.ServerY, tileInfo.CityType);
    }
}
