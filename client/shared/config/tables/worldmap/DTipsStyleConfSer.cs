namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The lines that everybody sees on the card of an alliance building on the map.</summary>
public sealed class DTipsStyleConfSer : XmlSerializer<DTipsStyleConfInfo>, ITableFile
{
    public static string FileName => GetXMLName("TipsStyleConf");

    protected override DTipsStyleConfInfo Read(XMLNode row) => new(row);

    public DTipsStyleConfInfo? GetByCityType(int citytype) =>
        mArrays.First(citytype, static (row, key) => row.CityType == key);

    // ---------- not in use

    public DTipsStyleConfInfo? GetByDes(string des) => mArrays.First(des, static (row, key) => row.Des == key);

    public DTipsStyleConfInfo? GetByShowDesc(int showdesc) =>
        mArrays.First(showdesc, static (row, key) => row.ShowDesc == key);

    public DTipsStyleConfInfo? GetByShowDefend(int showdefend) =>
        mArrays.First(showdefend, static (row, key) => row.ShowDefend == key);

    public DTipsStyleConfInfo? GetByShowTileBuff(int showtilebuff) =>
        mArrays.First(showtilebuff, static (row, key) => row.ShowTileBuff == key);
}

public sealed class DTipsStyleConfInfo(XMLNode row) : DInfoBase
{
    public string Des { get; } = Text(row, "@Des");
    public int CityType { get; } = Int(row, "@CityType");
    public int ShowDesc { get; } = Int(row, "@ShowDesc");
    public int ShowDefend { get; } = Int(row, "@ShowDefend");
    public int ShowTileBuff { get; } = Int(row, "@ShowTileBuff");
}
