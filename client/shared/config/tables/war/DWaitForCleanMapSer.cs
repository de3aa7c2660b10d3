/*
 * Gives the row for a black type by testing the rows one after another, without a dictionary as in
 * the tables with ids, so the first of several matching rows wins and a type without a row gives
 * null.
 */
namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The texts that players see while their world waits for a new map.</summary>
public sealed class DWaitForCleanMapSer : XmlSerializer<DWaitForCleanMapInfo>, ITableFile
{
    public static string FileName => GetXMLName("WaitForCleanMap");

    protected override DWaitForCleanMapInfo Read(XMLNode row) => new(row);

    public DWaitForCleanMapInfo? GetByBlackType(int blacktype) =>
        mArrays.First(blacktype, static (row, key) => row.BlackType == key);

    // ---------- not in use

    public DWaitForCleanMapInfo? GetByDesc(string desc) => mArrays.First(desc, static (row, key) => row.Desc == key);
}

public sealed class DWaitForCleanMapInfo(XMLNode row) : DInfoBase
{
    public int BlackType { get; } = Int(row, "@BlackType");
    public string Desc { get; } = Text(row, "@Desc");
    /// <summary>
    /// Split at commas, so "3,7" becomes the two entries "3" and "7", which stay strings.
    /// </summary>
    public List<string> NextActivityID { get; } = ParseStringList(Text(row, "@NextActivityID"), ',');
    public string BgImg { get; } = Text(row, "@BgImg");
}
