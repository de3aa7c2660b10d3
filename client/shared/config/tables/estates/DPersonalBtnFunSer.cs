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

/// <summary>The buttons of one kind of building on the world map.</summary>
public sealed class DPersonalBtnFunInfo(XMLNode row) : DInfoBase
{
    /// <summary>The kind of building, a number of the enum CityType.</summary>
    public int CityType { get; } = Int(row, "@CityType");

    /// <summary>The buttons for the owner of a finished building, as ids in the table RedeployButton.</summary>
    public List<int> FSelfBtnFun { get; } = AllInts(Text(row, "@FinshedSelfBtnFun"), ';');

    /// <summary>The buttons for members of the owner's alliance beside a finished building.</summary>
    public List<int> FGuildBtnFun { get; } = AllInts(Text(row, "@FinshedGuildBtnFun"), ';');

    /// <summary>The buttons for the owner during construction.</summary>
    public List<int> USelfBtnFun { get; } = AllInts(Text(row, "@UnfinshedSelfBtnFun"), ';');

    /// <summary>The buttons for members of the owner's alliance during construction.</summary>
    public List<int> UGuildBtnFun { get; } = AllInts(Text(row, "@UnfinshedGuildBtnFun"), ';');

    /// <summary>The buttons for players who belong neither to the owner's alliance nor to a friendly one.</summary>
    public List<int> EnemyBtnFun { get; } = AllInts(Text(row, "@EnemyBtnFun"), ';');

    /// <summary>The buttons of the building for members of friendly alliances.</summary>
    public List<int> NeutralBtnFun { get; } = AllInts(Text(row, "@NeutralBtnFun"), ';');
}
