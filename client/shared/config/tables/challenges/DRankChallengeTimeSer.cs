namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The times at which a season of the ranked challenge begins and ends.</summary>
public sealed class DRankChallengeTimeSer : XmlSerializer<DRankChallengeTimeInfo>, ITableFile
{
    public static string FileName => GetXMLName("RankChallengeTime");

    protected override DRankChallengeTimeInfo Read(XMLNode row) => new(row);

    public DRankChallengeTimeInfo? GetByID(int id) => mArrays.First(id, static (row, key) => row.ID == key);

    // ---------- not in use

    public DRankChallengeTimeInfo? GetByStartTime(string starttime) =>
        mArrays.First(starttime, static (row, key) => row.StartTime == key);

    public DRankChallengeTimeInfo? GetByEndTime(string endtime) =>
        mArrays.First(endtime, static (row, key) => row.EndTime == key);
}

/// <summary>The times at which the seasons of the ranked challenge begin and end.</summary>
public sealed class DRankChallengeTimeInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");

    /// <summary>The time on Monday at which the season ends, as players read it.</summary>
    public string EndTime { get; } = Text(row, "@EndTime");

    // ---------- not in use

    /// <summary>The time at which the season begins.</summary>
    public string StartTime { get; } = Text(row, "@StartTime");
}
