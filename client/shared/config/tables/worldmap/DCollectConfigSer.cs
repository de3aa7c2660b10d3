namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The work that armies can do on the map, such as collecting or training, with its duration.</summary>
public sealed class DCollectConfigSer : XmlSerializer<DCollectConfigInfo>, ITableFile
{
    public static string FileName => GetXMLName("CollectConfig");

    protected override DCollectConfigInfo Read(XMLNode row) => new(row);

    public enum Type
    {
        Collect = 1,
        Search = 2,
        Train = 3,
        Savalge = 4,
    }

    public DCollectConfigInfo? GetByType(int type) => mArrays.First(type, static (row, key) => row.Type == key);

    // ---------- not in use

    public DCollectConfigInfo? GetByID(int id) => mArrays.First(id, static (row, key) => row.ID == key);

    public DCollectConfigInfo? GetByMaxCount(int maxcount) =>
        mArrays.First(maxcount, static (row, key) => row.MaxCount == key);

    public DCollectConfigInfo? GetByTimeCost(int timecost) =>
        mArrays.First(timecost, static (row, key) => row.TimeCost == key);

    public DCollectConfigInfo? GetByExpAdd(int expadd) => mArrays.First(expadd, static (row, key) => row.ExpAdd == key);

    public DCollectConfigInfo? GetByResSoldierFactor(int ressoldierfactor) =>
        mArrays.First(ressoldierfactor, static (row, key) => row.ResSoldierFactor == key);

    public DCollectConfigInfo? GetByRewardID(int rewardid) =>
        mArrays.First(rewardid, static (row, key) => row.RewardID == key);

    public DCollectConfigInfo? GetByResMul(float resmul) =>
        mArrays.First(resmul, static (row, key) => row.ResMul == key);

    public DCollectConfigInfo? GetByMainID(string mainid) =>
        mArrays.First(mainid, static (row, key) => row.MainID == key);

    public DCollectConfigInfo? GetByExpBase(List<int> list) =>
        mArrays.First(list, static (row, own) => ReferenceEquals(row.ExpBase, own));
}

public sealed class DCollectConfigInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");
    public int Type { get; } = Int(row, "@Type");
    public int MaxCount { get; } = Int(row, "@MaxCount");
    public int TimeCost { get; } = Int(row, "@TimeCost");
    public List<int> ExpBase { get; } = ParseInt32List(Text(row, "@ExpBase"), ',');
    public int ExpAdd { get; } = Int(row, "@ExpAdd");
    public float ResMul { get; } = Float(row, "@ResMul");
    public int ResSoldierFactor { get; } = Int(row, "@ResSoldierFactor");
    public int RewardID { get; } = Int(row, "@RewardID");
    public string MainID { get; } = Text(row, "@MainID");
}
