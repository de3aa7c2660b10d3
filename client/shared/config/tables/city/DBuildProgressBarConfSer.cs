/*
 * Describes the progress bar table: FileName gives the XML name, and Read makes one
 * DBuildProgressBarConfInfo per row, which parses the row's attributes as it is constructed.
 */
namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>Not in use. The looks of progress bars over buildings.</summary>
public sealed partial class DBuildProgressBarConfSer : XmlSerializer<DBuildProgressBarConfInfo>, ITableFile
{
    public static string FileName => GetXMLName("BuildProgressBarConf");

    protected override DBuildProgressBarConfInfo Read(XMLNode row) => new(row);
}

/// <summary>
/// Only the initializers use the row, so the object keeps the parsed values and not the XML node.
/// </summary>
public sealed class DBuildProgressBarConfInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");
    public string Name { get; } = Text(row, "@Name");
    public Vector3 Pos { get; } = Vec3(row, "@Pos");
    public string Des { get; } = Text(row, "@Des");
    public string Icon { get; } = Text(row, "@Icon");
    public string PrefabPath { get; } = Text(row, "@PrefabPath");
    public Color Color { get; } = Tint(row, "@Color");
}
