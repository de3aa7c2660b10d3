namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The eras that the world goes through.</summary>
public sealed class WorldTrendSer : XmlSerializer<WorldTrendInfoExt>, ITableFile
{
    public static string FileName => GetXMLName("WorldTrend");

    DictionaryEx<int, WorldTrendInfoExt>? dictionary;

    protected override WorldTrendInfoExt Read(XMLNode row) => new(row);

    public DictionaryEx<int, WorldTrendInfoExt> GetDic() => mArrays.Ordered(ref dictionary, static row => row.EraIndex);

    public WorldTrendInfoExt? GetWorldTrendInfo(int id) => GetDic().GetValueOrDefault(id);

    public string GetTrendName(int id) => GetWorldTrendInfo(id)?.AgeName ?? "";

    // ---------- not in use

    public int GetPlayerLvLimitByTrend(int era) =>
        EraLimits.Level(era, (mArrays ?? []).Select(static row => (row.EraIndex, row.PlayerLevelLimitAdd)));

    public int GetHeroLvLimitByTrend(int era) => GetPlayerLvLimitByTrend(era);
}

public sealed class WorldTrendInfoExt(XMLNode row) : DInfoBase
{
    public int EraIndex { get; } = Int(row, "@EraIndex");
    public int Param1 { get; } = Int(row, "@Param1");
    public string AgeName { get; } = Text(row, "@AgeName");
    public string AgIcon { get; } = Text(row, "@AgIcon");
    public string ConditionTime { get; } = Text(row, "@ConditionTime");
    public string ConditionNums { get; } = Text(row, "@ConditionNums");
    public string Result { get; } = Text(row, "@Result");
    public int Param2 { get; } = Int(row, "@Param2");
    public long MinTime { get; } = Long(row, "@MinTime");
    public long MaxTime { get; } = Long(row, "@MaxTime");
    public string ConditionTitle { get; } = Text(row, "@ConditionTitle");
    public string ResultTile { get; } = Text(row, "@ResultTitle");
    public int GuildLevel { get; } = Int(row, "@GuildLevel");
    public string AllianceActivity { get; } = Text(row, "@AllianceActivity");
    public int PlayerLevelLimitAdd { get; } = Int(row, "@PlayerLevelLimitAdd");
}
