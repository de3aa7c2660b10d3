namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The levels of a city on the map, with what the player gains at each.</summary>
public sealed class UpgradeCitySerializer : XmlSerializer<UpgradeCityInfo>, ITableFile
{
    public static string FileName => "UpgradeCity";

    Dictionary<int, UpgradeCityInfo>? byID;

    protected override UpgradeCityInfo Read(XMLNode row) => new(row);

    public UpgradeCityInfo? GetUpgradeCityInfoByID(int level) => mArrays.Find(ref byID, level, static row => row.ID);
}

/// <summary>A level of a city on the map.</summary>
public sealed class UpgradeCityInfo(XMLNode row) : DInfoBase
{
    /// <summary>The level of the city.</summary>
    public int ID { get; } = Int(row, "@ID");

    /// <summary>The level of the castle that the upgrade to the next level requires.</summary>
    public int NextCastleLevel { get; } = Int(row, "@NextCastleLevel");

    /// <summary>The bonus to the strength of the city's walls, in percent.</summary>
    public int Walls { get; } = Int(row, "@Walls");

    /// <summary>The text key of what the city gains at this level.</summary>
    public string CurrentDes { get; } = Text(row, "@CurrentDes");

    /// <summary>The text key of what the city gains at the next level; empty at the highest level.</summary>
    public string NextDes { get; } = Text(row, "@NextDes");

    public bool IsHighest => NextDes.Length == 0;

    /// <summary>The resources that the upgrade to the next level costs.</summary>
    public ConfigResource Res { get; } = GetItemInfo<ConfigResource>(Text(row, "@ResStr")) ?? new();

    // ---------- not in use

    /// <summary>The text of <see cref="Res"/>.</summary>
    public string ResStr { get; } = Text(row, "@ResStr");

    /// <summary>How many seconds the upgrade to the next level takes.</summary>
    public int NeedTime { get; } = Int(row, "@NeedTime");
}
