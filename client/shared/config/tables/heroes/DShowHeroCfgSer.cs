namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The world type from which on a hero appears.</summary>
public sealed class DShowHeroCfgSer : XmlSerializer<DShowHeroCfgInfo>, ITableFile
{
    public static string FileName => "ShowHeroConfig";

    Dictionary<string, DShowHeroCfgInfo>? byID;

    protected override DShowHeroCfgInfo Read(XMLNode row) => new(row);

    public DShowHeroCfgInfo? GetByID(string? id) => mArrays.Find(ref byID, id, static row => row.ID);

    /// <summary>Returns the heroes who don't appear yet in worlds of this type.</summary>
    public List<string> GetHeroGreaterThanWorldType(int worldType) =>
        mArrays.All(worldType, static (row, world) => row.ShowWorldType > world).ConvertAll(row => row.ID);

    // ---------- not in use

    public List<DShowHeroCfgInfo> GetHeroByWorldType(int worldType) =>
        mArrays.All(worldType, static (row, world) => row.ShowWorldType <= world);
}

/// <summary>The world type from which on one hero appears.</summary>
public sealed class DShowHeroCfgInfo(XMLNode row) : DInfoBase
{
    /// <summary>The hero's id.</summary>
    public string ID { get; } = Text(row, "@ID");

    /// <summary>The type of world from which on the hero appears. It depends on the era.</summary>
    public int ShowWorldType { get; } = Int(row, "@ShowWorldType");
}
