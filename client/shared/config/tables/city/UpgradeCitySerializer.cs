namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The levels of a city on the map, with what the player gains at each.</summary>
public sealed class UpgradeCitySerializer : XmlSerializer<UpgradeCityInfo>, ITableFile
{
    public static string FileName => "UpgradeCity";

    Dictionary<int, UpgradeCityInfo>? byID;

    protected override UpgradeCityInfo Read(XMLNode row) => new(row);

    public UpgradeCityInfo? GetUpgradeCityInfoByID(int level) => mArrays.Find(ref byID, level, static row => row.ID);
}

public sealed class UpgradeCityInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");
    public int NextCastleLevel { get; } = Int(row, "@NextCastleLevel");
    public int NeedTime { get; } = Int(row, "@NeedTime");
    public string ResStr { get; } = Text(row, "@ResStr");
    public int Walls { get; } = Int(row, "@Walls");
    public string CurrentDes { get; } = Text(row, "@CurrentDes");
    public string NextDes { get; } = Text(row, "@NextDes");

    public ConfigResource Res { get; } = GetItemInfo<ConfigResource>(Text(row, "@ResStr")) ?? new();
}
