namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The eras that the world goes through.</summary>
public sealed class WorldTrendSer : XmlSerializer<WorldTrendInfoExt>, ITableFile
{
    public static string FileName => GetXMLName("WorldTrend");

    DictionaryEx<int, WorldTrendInfoExt>? dictionary;

    protected override WorldTrendInfoExt Read(XMLNode row) => new(row);

    public DictionaryEx<int, WorldTrendInfoExt> GetDic() => mArrays.Ordered(ref dictionary, static row => row.EraIndex);

    public WorldTrendInfoExt? GetWorldTrendInfo(int id) => GetDic().GetValueOrDefault(id);

    /// <summary>Returns the text key of an era's name.</summary>
    public string GetTrendName(int id) => GetWorldTrendInfo(id)?.AgeName ?? "";

    // ---------- not in use

    public int GetPlayerLvLimitByTrend(int era) =>
        EraLimits.Level(era, (mArrays ?? []).Select(static row => (row.EraIndex, row.PlayerLevelLimitAdd)));

    public int GetHeroLvLimitByTrend(int era) => GetPlayerLvLimitByTrend(era);
}

/// <summary>An era of the world.</summary>
public sealed class WorldTrendInfoExt(XMLNode row) : DInfoBase
{
    /// <summary>The number of the era, from 0.</summary>
    public int EraIndex { get; } = Int(row, "@EraIndex");

    /// <summary>The text key of the era's name.</summary>
    public string AgeName { get; } = Text(row, "@AgeName");

    /// <summary>The icon of the era.</summary>
    public string AgIcon { get; } = Text(row, "@AgIcon");

    /// <summary>
    /// The text key of the line that shows how many cities, or alliances of the era's rank, there are; empty for none.
    /// </summary>
    public string ConditionNums { get; } = Text(row, "@ConditionNums");

    /// <summary>The text key of what changes in the era.</summary>
    public string Result { get; } = Text(row, "@Result");

    /// <summary>The text key of the heading above the time when the next era begins.</summary>
    public string ConditionTitle { get; } = Text(row, "@ConditionTitle");

    /// <summary>The text key of the heading above what changes in the era.</summary>
    public string ResultTile { get; } = Text(row, "@ResultTitle");

    /// <summary>The rank of the alliances whose number the window shows for this era, such as 2 for duchies.</summary>
    public int GuildLevel { get; } = Int(row, "@GuildLevel");

    /// <summary>The contests of the era, as ids in the table AllianceActivityMain with commas between them.</summary>
    public string AllianceActivity { get; } = Text(row, "@AllianceActivity");

    // ---------- not in use

    /// <summary>How many seconds the era lasts. Only the last era goes on after that time.</summary>
    public long MaxTime { get; } = Long(row, "@MaxTime");

    /// <summary>By how much the era raises the highest level of heroes.</summary>
    public int PlayerLevelLimitAdd { get; } = Int(row, "@PlayerLevelLimitAdd");

    // ---------- not in use: the table has no such columns

    public int Param1 { get; } = Int(row, "@Param1");
    public string ConditionTime { get; } = Text(row, "@ConditionTime");
    public int Param2 { get; } = Int(row, "@Param2");
    public long MinTime { get; } = Long(row, "@MinTime");
}
