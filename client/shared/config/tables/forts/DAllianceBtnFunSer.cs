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

/// <summary>The buttons of one kind of alliance building.</summary>
public sealed class DAllianceButtonFun(XMLNode row) : DInfoBase
{
    /// <summary>The kind of building, a number of the enum CityType.</summary>
    public int CityType { get; } = Int(row, "@CityType");

    /// <summary>The buttons for members in the first era, beside a finished building.</summary>
    public List<int> FPeaceGuildBtnFun { get; } = AllInts(Text(row, "@FinshedPeaceGuildBtnFun"), ';');

    /// <summary>The buttons for members beside a finished building, after the first era.</summary>
    public List<int> FGuildBtnFun { get; } = AllInts(Text(row, "@FinshedGuildBtnFun"), ';');

    /// <summary>The buttons for members during construction, after the first era.</summary>
    public List<int> UGuildBtnFun { get; } = AllInts(Text(row, "@UnfinshedGuildBtnFun"), ';');

    /// <summary>The buttons for members during construction in the first era.</summary>
    public List<int> UPeaceGuildBtnFun { get; } = AllInts(Text(row, "@UnfinshedPeaceGuildBtnFun"), ';');

    /// <summary>
    /// More buttons beside a finished building in the first era, for members who manage the alliance's buildings.
    /// </summary>
    public List<int> FPeaceManageGuildBtnFun { get; } = AllInts(Text(row, "@FinshedPeaceManageGuildBtnFun"), ';');

    /// <summary>
    /// More buttons beside a finished building after the first era, for members who manage the alliance's buildings.
    /// </summary>
    public List<int> FManageGuildBtnFun { get; } = AllInts(Text(row, "@FinshedManageGuildBtnFun"), ';');

    /// <summary>
    /// More buttons during construction after the first era, for members who manage the alliance's buildings. Always
    /// empty, because the table has no such column.
    /// </summary>
    public List<int> UManageGuildBtnFun { get; } = AllInts(Text(row, "@UnfinshedManageGuildBtnFun"), ';');

    /// <summary>More buttons for members who have the right to demolish the building.</summary>
    public List<int> DestroyGuildBtnFun { get; } = AllInts(Text(row, "@DestroyGuildBtnFun"), ';');

    /// <summary>The buttons for players who aren't members of the alliance.</summary>
    public List<int> EnemyBtnFun { get; } = AllInts(Text(row, "@EnemyBtnFun"), ';');
}
