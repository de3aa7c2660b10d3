/*
 * Finds one forge recipe by the exact value of a single column. GetByID goes through the
 * dictionary in byID, while the other lookups give First a comparison to apply to the rows. To get
 * all recipes that use an item, whichever slot it is in, GetComWay is needed.
 */
namespace Ordovan.GameLogic.Xml.Serializer;

// Members that nothing calls yet.
public sealed partial class DEquItemCompriseSer
{
    /// <summary>
    /// Null until the first lookup; GetByID passes it by ref so that Find can fill it.
    /// </summary>
    Dictionary<int, DEquItemCompriseInfo>? byID;

    public DEquItemCompriseInfo? GetByID(int id) => mArrays.Find(ref byID, id, static row => row.ID);

    public DEquItemCompriseInfo? GetByGetItem(string getitem) =>
        mArrays.First(getitem, static (row, key) => row.GetItem == key);

    /// <summary>
    /// Compares the first slot only: a recipe with the item in Item2 isn't a match.
    /// </summary>
    public DEquItemCompriseInfo? GetByItem1(string item1) =>
        mArrays.First(item1, static (row, key) => row.Item1 == key);

    public DEquItemCompriseInfo? GetByItem2(string item2) =>
        mArrays.First(item2, static (row, key) => row.Item2 == key);

    public DEquItemCompriseInfo? GetByItem3(string item3) =>
        mArrays.First(item3, static (row, key) => row.Item3 == key);

    public DEquItemCompriseInfo? GetByItem4(string item4) =>
        mArrays.First(item4, static (row, key) => row.Item4 == key);

    public DEquItemCompriseInfo? GetByItem5(string item5) =>
        mArrays.First(item5, static (row, key) => row.Item5 == key);

    public DEquItemCompriseInfo? GetByNum1(int num1) => mArrays.First(num1, static (row, key) => row.Num1 == key);

    public DEquItemCompriseInfo? GetByNum2(int num2) => mArrays.First(num2, static (row, key) => row.Num2 == key);

    /// <summary>
    /// With Num3 at 0 in all rows, 0 matches any recipe and 2 matches none.
    /// </summary>
    public DEquItemCompriseInfo? GetByNum3(int num3) => mArrays.First(num3, static (row, key) => row.Num3 == key);

    public DEquItemCompriseInfo? GetByNum4(int num4) => mArrays.First(num4, static (row, key) => row.Num4 == key);

    public DEquItemCompriseInfo? GetByNum5(int num5) => mArrays.First(num5, static (row, key) => row.Num5 == key);

    /// <summary>
    /// The price must be equal: 500 doesn't find a recipe that costs 400.
    /// </summary>
    public DEquItemCompriseInfo? GetByCopper(int copper) =>
        mArrays.First(copper, static (row, key) => row.Copper == key);

    public DEquItemCompriseInfo? GetBySilver(int silver) =>
        mArrays.First(silver, static (row, key) => row.Silver == key);
}
