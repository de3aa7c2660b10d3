/*
 * Finds a single row of unlocked goods by the exact value of one column, or null if none matches.
 */
namespace Ordovan.GameLogic.Xml.Serializer;

// Members that nothing calls yet.
public sealed partial class DShopWaresUnlockSer
{
    public DShopWaresUnlockInfo? GetByID(string id) => mArrays.First(id, static (row, key) => row.ID == key);

    public DShopWaresUnlockInfo? GetByWonderCount(int wondercount) =>
        mArrays.First(wondercount, static (row, key) => row.WonderCount == key);

    public DShopWaresUnlockInfo? GetByAddPlainShopCount(int addplainshopcount) =>
        mArrays.First(addplainshopcount, static (row, key) => row.AddPlainShopCount == key);

    /// <summary>
    /// Compares the whole comma-separated text, so "5" doesn't match a row with "5,6".
    /// </summary>
    public DShopWaresUnlockInfo? GetByAwardID(string awardid) =>
        mArrays.First(awardid, static (row, key) => row.AwardID == key);

    /// <summary>
    /// Unlike GetShopWaresUnlockInfoList, this doesn't fall back to an earlier world type.
    /// </summary>
    public DShopWaresUnlockInfo? GetByWorldType(int worldtype) =>
        mArrays.First(worldtype, static (row, key) => row.WorldType == key);
}
