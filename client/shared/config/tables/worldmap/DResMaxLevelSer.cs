namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The hero level up to which each drill ground on the map gives experience.</summary>
public sealed partial class DResMaxLevelSer : XmlSerializer<DResMaxLevelInfo>, ITableFile
{
    public static string FileName => GetXMLName("ResMaxLevel");

    Dictionary<(int ResType, int ResLevel), DResMaxLevelInfo>? byResTypeResLevel;

    protected override DResMaxLevelInfo Read(XMLNode row) => new(row);

    public DResMaxLevelInfo? GetByResTypeAndResLv(int restype, int resLv) =>
        mArrays.Find(ref byResTypeResLevel, (restype, resLv), static row => (row.ResType, row.ResLevel));
}

/// <summary>The hero level up to which drill grounds of one kind and level give experience.</summary>
public sealed class DResMaxLevelInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");

    /// <summary>The kind of drill ground, as ResType in the table ResourcesBlock.</summary>
    public int ResType { get; } = Int(row, "@ResType");

    /// <summary>The level of the drill ground.</summary>
    public int ResLevel { get; } = Int(row, "@ResLevel");

    /// <summary>The hero level up to which the drill ground gives experience.</summary>
    public int MaxLevel { get; } = Int(row, "@MaxLevel");

    // ---------- not in use: the table has no such columns

    public string Remarks2 { get; } = Text(row, "@Remarks2");
}
