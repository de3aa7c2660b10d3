/*
 * Looks up a trade house by map tile or by the exact value of one column, searching the rows anew
 * on each call. Only the tile search logs a miss.
 */
namespace Ordovan.GameLogic.Xml.Serializer;

// Members that nothing calls yet.
public sealed partial class DTradeHouseBaseDataSer
{
    /// <summary>
    /// Inclusive and applied to each axis, so the area is a square of 51 by 51 tiles.
    /// </summary>
    const int MaxNearDistance = 25;

    /// <summary>Returns a trade house within 25 tiles of a place, in each direction.</summary>
    public DTradeHouseBaseDataInfo? GetByPos(int posx, int posy)
    {
        // Returns before the log, so the error below means that a loaded table had no match.
        if (mArrays == null)
            return null;
        // Distances aren't compared, so the result needn't be the nearest house. For a house at
        // 100, 100, the tile 125, 75 matches, but 126, 100 doesn't.
        var house = mArrays.First((posx, posy), static (row, tile) =>
            Math.Abs(row.PosX - tile.posx) <= MaxNearDistance && Math.Abs(row.PosZ - tile.posy) <= MaxNearDistance
        );
        if (house == null)
            LogHelper.LogError("Cant Find TradeHouse, X: ", posx, "   Y:", posy);
        return house;
    }

    public DTradeHouseBaseDataInfo? GetByCityType(int citytype) =>
        mArrays.First(citytype, static (row, key) => row.CityType == key);

    public DTradeHouseBaseDataInfo? GetByCount(int count) =>
        mArrays.First(count, static (row, key) => row.Count == key);

    public DTradeHouseBaseDataInfo? GetByBasePrice(int baseprice) =>
        mArrays.First(baseprice, static (row, key) => row.BasePrice == key);

    public DTradeHouseBaseDataInfo? GetByDropID(int dropid) =>
        mArrays.First(dropid, static (row, key) => row.DropID == key);

    public DTradeHouseBaseDataInfo? GetByNickNameID(string nicknameid) =>
        mArrays.First(nicknameid, static (row, key) => row.NickNameID == key);

    public DTradeHouseBaseDataInfo? GetByItemID(string itemid) =>
        mArrays.First(itemid, static (row, key) => row.ItemID == key);
}
