namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The repairs that players can start in the settings.</summary>
public sealed class DAutoRepairSer : XmlSerializer<DAutoRepairInfo>, ITableFile
{
    public static string FileName => GetXMLName("AutoRepair");

    protected override DAutoRepairInfo Read(XMLNode row) => new(row);

    /// <summary>Returns the repairs that are available in this type of world.</summary>
    public List<DAutoRepairInfo>? GetData(int currentWorldType) =>
        mArrays == null ? null : mArrays.All(currentWorldType, static (row, world) => row.WorldType <= world);

    // ---------- not in use

    public DAutoRepairInfo? GetByID(int id) => mArrays.First(id, static (row, key) => row.ID == key);

    public DAutoRepairInfo? GetByName(string name) => mArrays.First(name, static (row, key) => row.Name == key);

    public DAutoRepairInfo? GetByContent(string content) =>
        mArrays.First(content, static (row, key) => row.Content == key);
}

/// <summary>A repair that players can start in the settings.</summary>
public sealed class DAutoRepairInfo(XMLNode row) : DInfoBase
{
    /// <summary>The subject of the repair: 0 the stored map, 1 all armies, 2 the place of the city.</summary>
    public int ID { get; } = Int(row, "@ID");
    public string Name { get; } = Text(row, "@Name");

    /// <summary>The text key of the repair's description.</summary>
    public string Content { get; } = Text(row, "@Content");

    /// <summary>The text key on the button that starts the repair.</summary>
    public string SureBtnContent { get; } = Text(row, "@SureBtnContent");

    /// <summary>The first world type in which players can start the repair.</summary>
    public int WorldType { get; } = Int(row, "@WorldType");
}
