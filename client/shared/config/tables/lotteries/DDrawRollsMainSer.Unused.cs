/*
 * Finds a wheel's field by a column other than its id. The key is handed to First as an argument,
 * so the static comparisons capture nothing.
 */
namespace Ordovan.GameLogic.Xml.Serializer;

// Members that nothing calls yet.
public sealed partial class DDrawRollsMainSer
{
    /// <summary>
    /// Returns a single field, although the fields of one wheel share this number.
    /// </summary>
    public DDrawRollsMainInfo? GetByLotteryType(int lotterytype) =>
        mArrays.First(lotterytype, static (row, key) => row.LotteryType == key);

    public DDrawRollsMainInfo? GetByIndex(int index) => mArrays.First(index, static (row, key) => row.Index == key);

    public DDrawRollsMainInfo? GetByRewardType(int rewardtype) =>
        mArrays.First(rewardtype, static (row, key) => row.RewardType == key);

    public DDrawRollsMainInfo? GetByAngle(int angle) => mArrays.First(angle, static (row, key) => row.Angle == key);

    public DDrawRollsMainInfo? GetByNum(int num) => mArrays.First(num, static (row, key) => row.Num == key);

    public DDrawRollsMainInfo? GetByHero(string hero) => mArrays.First(hero, static (row, key) => row.Hero == key);

    public DDrawRollsMainInfo? GetByName(string name) => mArrays.First(name, static (row, key) => row.Name == key);

    /// <summary>
    /// Compares the whole text of the column: a field with the items "12,15" is found by "12,15",
    /// but not by "12".
    /// </summary>
    public DDrawRollsMainInfo? GetByItems(string items) => mArrays.First(items, static (row, key) => row.Items == key);

    public DDrawRollsMainInfo? GetByIcon(string icon) => mArrays.First(icon, static (row, key) => row.Icon == key);
}
