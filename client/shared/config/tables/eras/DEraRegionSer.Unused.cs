/*
 * Finds ruins by the value of a single column, comparing rows in mArrays without the byEra
 * dictionary.
 */
namespace Ordovan.GameLogic.Xml.Serializer;

// Members that nothing calls yet.
public sealed partial class DEraRegionSer
{
    /// <summary>
    /// If rows share an era, this can return another one than GetEraRegionInfoByEra, which uses
    /// FindLast.
    /// </summary>
    public DEraRegionInfo? GetByEra(int era) => mArrays.First(era, static (row, key) => row.Era == key);

    public DEraRegionInfo? GetByID(int id) => mArrays.First(id, static (row, key) => row.ID == key);

    public DEraRegionInfo? GetByCenterX(int centerx) => mArrays.First(centerx, static (row, key) => row.CenterX == key);

    public DEraRegionInfo? GetByCenterY(int centery) => mArrays.First(centery, static (row, key) => row.CenterY == key);

    /// <summary>
    /// Compares the whole column: a Region of "3,7" is found by "3,7", not by "3". Provinces holds
    /// the separate numbers.
    /// </summary>
    public DEraRegionInfo? GetByRegion(string region) => mArrays.First(region, static (row, key) => row.Region == key);

    public DEraRegionInfo? GetByLevel(string level) => mArrays.First(level, static (row, key) => row.Level == key);

    public DEraRegionInfo? GetByName(string name) => mArrays.First(name, static (row, key) => row.Name == key);

    public DEraRegionInfo? GetByIcon(string icon) => mArrays.First(icon, static (row, key) => row.Icon == key);
}
