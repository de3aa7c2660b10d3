namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The lines that everybody sees on the card of an alliance building on the map.</summary>
public sealed partial class DTipsStyleConfSer : XmlSerializer<DTipsStyleConfInfo>, ITableFile
{
    public static string FileName => GetXMLName("TipsStyleConf");

    protected override DTipsStyleConfInfo Read(XMLNode row) => new(row);

    public DTipsStyleConfInfo? GetByCityType(int citytype) =>
        mArrays.First(citytype, static (row, key) => row.CityType == key);
}

/// <summary>The lines on the card of one kind of alliance building.</summary>
public sealed class DTipsStyleConfInfo(XMLNode row) : DInfoBase
{
    /// <summary>The kind of alliance building, a number of the enum CityType.</summary>
    public int CityType { get; } = Int(row, "@CityType");

    /// <summary>1 if the building's card on the map shows what the building is for.</summary>
    public int ShowDesc { get; } = Int(row, "@ShowDesc");

    /// <summary>1 if the building's card on the map shows its walls.</summary>
    public int ShowDefend { get; } = Int(row, "@ShowDefend");

    /// <summary>1 if the building's card on the map shows the effect that is active in it.</summary>
    public int ShowTileBuff { get; } = Int(row, "@ShowTileBuff");

    // ---------- not in use

    /// <summary>The name of the building, for people who edit the table.</summary>
    public string Des { get; } = Text(row, "@Des");
}
