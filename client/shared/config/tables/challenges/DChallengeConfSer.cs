namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>
/// The challenges in the city, with the character who leads to each and the conditions under which it opens.
/// </summary>
public sealed class DChallengeConfSer : XmlSerializer<DChallengeConfInfo>, ITableFile
{
    public static string FileName => GetXMLName("ChallengeConf");

    List<DChallengeConfInfo>? mList;
    Dictionary<(int ChallengeType, int CityType), DChallengeConfInfo>? byChallengeTypeCityType;

    protected override DChallengeConfInfo Read(XMLNode row) => new(row);

    /// <summary>All rows. Each call returns the same list.</summary>
    public List<DChallengeConfInfo> GetList => mList ??= [.. mArrays ?? []];

    public DChallengeConfInfo? GetChallengeConfInfo(int ChallengeType, int CityType) =>
        mArrays.Find(ref byChallengeTypeCityType, (ChallengeType, CityType), static row =>
            (row.ChallengeType, row.CityType)
        );

    // ---------- not in use

    public DChallengeConfInfo? GetByID(int id) => mArrays.First(id, static (row, key) => row.ID == key);

    public DChallengeConfInfo? GetByChallengeType(int challengetype) =>
        mArrays.First(challengetype, static (row, key) => row.ChallengeType == key);

    public DChallengeConfInfo? GetByRealArmy(bool realarmy) =>
        mArrays.First(realarmy, static (row, key) => row.RealArmy == key);

    public DChallengeConfInfo? GetByCityType(int citytype) =>
        mArrays.First(citytype, static (row, key) => row.CityType == key);

    public DChallengeConfInfo? GetByDailyCount(int dailycount) =>
        mArrays.First(dailycount, static (row, key) => row.DailyCount == key);

    public DChallengeConfInfo? GetByNpcID(int npcid) => mArrays.First(npcid, static (row, key) => row.NpcID == key);

    public DChallengeConfInfo? GetByLineID(int lineid) => mArrays.First(lineid, static (row, key) => row.LineID == key);

    public DChallengeConfInfo? GetByUIChallengeName(string uichallengename) =>
        mArrays.First(uichallengename, static (row, key) => row.UIChallengeName == key);

    public DChallengeConfInfo? GetByCastleNotice(string castlenotice) =>
        mArrays.First(castlenotice, static (row, key) => row.CastleNotice == key);

    public DChallengeConfInfo? GetByTips(string tips) => mArrays.First(tips, static (row, key) => row.Tips == key);

    public DChallengeConfInfo? GetByOpenEra(int openera) =>
        mArrays.First(openera, static (row, key) => row.OpenEra == key);

    public DChallengeConfInfo? GetByEraNotice(string eranotice) =>
        mArrays.First(eranotice, static (row, key) => row.EraNotice == key);

    public DChallengeConfInfo? GetByOpenCastleLv(int opencastlelv) =>
        mArrays.First(opencastlelv, static (row, key) => row.OpenCastleLv == key);

    public DChallengeConfInfo? GetByOpenDateNotice(string opendatenotice) =>
        mArrays.First(opendatenotice, static (row, key) => row.OpenDateNotice == key);
}

public sealed class DChallengeConfInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");
    public int ChallengeType { get; } = Int(row, "@ChallengeType");
    public bool RealArmy { get; } = Bool(row, "@RealArmy");
    public int CityType { get; } = Int(row, "@CityType");
    public int DailyCount { get; } = Int(row, "@DailyCount");
    public int NpcID { get; } = Int(row, "@NpcID");
    public int LineID { get; } = Int(row, "@LineID");
    public string UIChallengeName { get; } = Text(row, "@UIChallengeName");
    public string CastleNotice { get; } = Text(row, "@CastleNotice");
    public string Tips { get; } = Text(row, "@Tips");
    public int OpenEra { get; } = Int(row, "@OpenEra");
    public string EraNotice { get; } = Text(row, "@EraNotice");
    public int OpenCastleLv { get; } = Int(row, "@OpenCastleLv");
    public string OpenDateNotice { get; } = Text(row, "@OpenDateNotice");
}
