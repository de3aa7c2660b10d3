namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The buttons of a player's building on the world map. They depend on who looks at it.</summary>
public sealed class DPersonalBtnFunSer : XmlSerializer<DPersonalBtnFunInfo>, ITableFile
{
    public static string FileName => "PersonalBuildButtonFun";

    Dictionary<int, DPersonalBtnFunInfo>? byCityType;

    protected override DPersonalBtnFunInfo Read(XMLNode row) => new(row);

    public DPersonalBtnFunInfo? GetByCityType(int cityType) =>
        mArrays.Find(ref byCityType, cityType, static row => row.CityType);

    // ---------- not in use

    public DPersonalBtnFunInfo[]? GetData() => mArrays;
}

public sealed class DPersonalBtnFunInfo(XMLNode row) : DInfoBase
{
    public int CityType { get; } = Int(row, "@CityType");
    public List<int> FSelfBtnFun { get; } = AllInts(Text(row, "@FinshedSelfBtnFun"), ';');
    public List<int> FGuildBtnFun { get; } = AllInts(Text(row, "@FinshedGuildBtnFun"), ';');
    public List<int> USelfBtnFun { get; } = AllInts(Text(row, "@UnfinshedSelfBtnFun"), ';');
    public List<int> UGuildBtnFun { get; } = AllInts(Text(row, "@UnfinshedGuildBtnFun"), ';');
    public List<int> EnemyBtnFun { get; } = AllInts(Text(row, "@EnemyBtnFun"), ';');
    public List<int> NeutralBtnFun { get; } = AllInts(Text(row, "@NeutralBtnFun"), ';');
}
