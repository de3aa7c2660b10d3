namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The gifts for upgrading a building. Each row covers a range of levels.</summary>
public sealed partial class DBuildLevelRewardSer : XmlSerializer<DBuildLevelRewardInfo>, ITableFile
{
    public static string FileName => GetXMLName("BuildLevelReward");

    protected override DBuildLevelRewardInfo Read(XMLNode row) => new(row);

    public bool HasReward(int buildType, int buildLv) =>
        mArrays.First((buildType, buildLv), static (row, key) =>
            row.BuildType == key.buildType && row.StartLevel <= key.buildLv && key.buildLv <= row.EndLevel
        ) != null;
}

/// <summary>The gift for upgrading a building to a range of levels.</summary>
public sealed class DBuildLevelRewardInfo(XMLNode row) : DInfoBase
{
    /// <summary>The kind of building, a number of the enum BuildType.</summary>
    public int BuildType { get; } = Int(row, "@BuildType");

    /// <summary>The level from which on players can get the gift.</summary>
    public int StartLevel { get; } = Int(row, "@StartLevel");

    /// <summary>The last level of the range. Players get the gift only once for the whole range.</summary>
    public int EndLevel { get; } = Int(row, "@EndLevel");

    // ---------- not in use

    /// <summary>The gift, as an id in the table DropGroupConf.</summary>
    public int DropID { get; } = Int(row, "@DropID");
}
