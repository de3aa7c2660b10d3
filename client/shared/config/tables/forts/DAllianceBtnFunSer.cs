namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The buttons of an alliance building. They depend on who looks at it.</summary>
public sealed class DAllianceBtnFunSer : XmlSerializer<DAllianceButtonFun>, ITableFile
{
    public static string FileName => "AllianceBuildButtonFun";

    Dictionary<int, DAllianceButtonFun>? byCityType;

    protected override DAllianceButtonFun Read(XMLNode row) => new(row);

    public DAllianceButtonFun? GetByCityType(int cityType) =>
        mArrays.Find(ref byCityType, cityType, static row => row.CityType);

    // ---------- not in use

    public DAllianceButtonFun[]? GetData() => mArrays;
}

public sealed class DAllianceButtonFun(XMLNode row) : DInfoBase
{
    public int CityType { get; } = Int(row, "@CityType");
    public List<int> FPeaceGuildBtnFun { get; } = AllInts(Text(row, "@FinshedPeaceGuildBtnFun"), ';');
    public List<int> FGuildBtnFun { get; } = AllInts(Text(row, "@FinshedGuildBtnFun"), ';');
    public List<int> UGuildBtnFun { get; } = AllInts(Text(row, "@UnfinshedGuildBtnFun"), ';');
    public List<int> UPeaceGuildBtnFun { get; } = AllInts(Text(row, "@UnfinshedPeaceGuildBtnFun"), ';');
    public List<int> FPeaceManageGuildBtnFun { get; } = AllInts(Text(row, "@FinshedPeaceManageGuildBtnFun"), ';');
    public List<int> FManageGuildBtnFun { get; } = AllInts(Text(row, "@FinshedManageGuildBtnFun"), ';');
    public List<int> UManageGuildBtnFun { get; } = AllInts(Text(row, "@UnfinshedManageGuildBtnFun"), ';');
    public List<int> DestroyGuildBtnFun { get; } = AllInts(Text(row, "@DestroyGuildBtnFun"), ';');
    public List<int> EnemyBtnFun { get; } = AllInts(Text(row, "@EnemyBtnFun"), ';');
}
