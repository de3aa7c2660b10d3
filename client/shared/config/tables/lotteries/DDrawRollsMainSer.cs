namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The prizes on the wheels of fortune, with the angle at which the arrow stops for each.</summary>
public sealed class DDrawRollsMainSer : XmlSerializer<DDrawRollsMainInfo>, ITableFile
{
    public static string FileName => GetXMLName("DrawRollsMain");

    protected override DDrawRollsMainInfo Read(XMLNode row) => new(row);

    public DDrawRollsMainInfo? GetByID(int id) => mArrays.First(id, static (row, key) => row.ID == key);

    // ---------- not in use

    public DDrawRollsMainInfo? GetByLotteryType(int lotterytype) =>
        mArrays.First(lotterytype, static (row, key) => row.LotteryType == key);

    public DDrawRollsMainInfo? GetByIndex(int index) => mArrays.First(index, static (row, key) => row.Index == key);

    public DDrawRollsMainInfo? GetByRewardType(int rewardtype) =>
        mArrays.First(rewardtype, static (row, key) => row.RewardType == key);

    public DDrawRollsMainInfo? GetByAngle(int angle) => mArrays.First(angle, static (row, key) => row.Angle == key);

    public DDrawRollsMainInfo? GetByNum(int num) => mArrays.First(num, static (row, key) => row.Num == key);

    public DDrawRollsMainInfo? GetByHero(string hero) => mArrays.First(hero, static (row, key) => row.Hero == key);

    public DDrawRollsMainInfo? GetByName(string name) => mArrays.First(name, static (row, key) => row.Name == key);

    public DDrawRollsMainInfo? GetByItems(string items) => mArrays.First(items, static (row, key) => row.Items == key);

    public DDrawRollsMainInfo? GetByIcon(string icon) => mArrays.First(icon, static (row, key) => row.Icon == key);
}

public sealed class DDrawRollsMainInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");
    public int LotteryType { get; } = Int(row, "@LotteryType");
    public int Index { get; } = Int(row, "@Index");
    public int RewardType { get; } = Int(row, "@RewardType");
    public int Angle { get; } = Int(row, "@Angle");
    public string Hero { get; } = Text(row, "@Hero");
    public string Name { get; } = Text(row, "@Name");
    public int Num { get; } = Int(row, "@Num");
    public string Items { get; } = Text(row, "@Items");
    public string Icon { get; } = Text(row, "@Icon");
}
