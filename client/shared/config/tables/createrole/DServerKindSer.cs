namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>
/// The groups into which the server list is divided. A server belongs to each group whose tag is part of its name.
/// </summary>
public sealed partial class DServerKindSer : XmlSerializer<DServerKindInfo>, ITableFile
{
    public static string FileName => GetXMLName("ServerKind");

    protected override DServerKindInfo Read(XMLNode row) => new(row);

    public List<DServerKindInfo>? GetListByChannel(int channel) =>
        mArrays == null ? null : mArrays.All(channel, static (row, key) => row.Channel == key);

    public List<DServerKindInfo>? GetList() => mArrays == null ? null : [.. mArrays];
}

/// <summary>A group of the server list.</summary>
public sealed class DServerKindInfo(XMLNode row) : DInfoBase
{
    public string ID { get; } = Text(row, "@ID");
    public string Name { get; } = Text(row, "@Name");

    /// <summary>
    /// The texts of which a server's name must contain one to belong to the group, with semicolons between them.
    /// </summary>
    public string Tag { get; } = Text(row, "@Tag");

    /// <summary>
    /// 0 for groups in all languages. Groups with other numbers only exist in Chinese. The table has no such column.
    /// </summary>
    public int Channel { get; } = Int(row, "@Channel");
}
