namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>
/// The ruins that players fight over in each era. Some worlds have them in another order, in a file of their own.
/// </summary>
public sealed partial class DEraRegionSer : XmlSerializer<DEraRegionInfo>, ITableFile
{
    public static string FileName => RuinsPlaces.TableFor(API.Role.OrdovanStatus);

    Dictionary<int, DEraRegionInfo>? byEra;

    protected override DEraRegionInfo Read(XMLNode row) => new(row);

    public DEraRegionInfo? GetEraRegionInfoByEra(int AgeId) =>
        mArrays.FindLast(ref byEra, AgeId, static row => row.Era);

    /// <summary>Returns a new list of all rows.</summary>
    public List<DEraRegionInfo> GetEraRegionInfo() => [.. mArrays ?? []];
}

/// <summary>The ruins that players fight over from one era on.</summary>
public sealed class DEraRegionInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");

    /// <summary>The era from which on players can fight for the ruins.</summary>
    public int Era { get; } = Int(row, "@Era");

    /// <summary>The provinces in the column <see cref="Region"/>.</summary>
    public List<int> Provinces { get; } = ParseInt32List(Text(row, "@Region"), ',');

    /// <summary>The highest level of heroes in this era.</summary>
    public string Level { get; } = Text(row, "@Level");
    public string Name { get; } = Text(row, "@Name");
    public string Icon { get; } = Text(row, "@Icon");

    /// <summary>The x coordinate of the tile in the middle of the ruins.</summary>
    public int CenterX { get; } = Int(row, "@CenterX");

    /// <summary>The y coordinate of the tile in the middle of the ruins.</summary>
    public int CenterY { get; } = Int(row, "@CenterY");

    // ---------- not in use

    /// <summary>The provinces of all ruins that are open by then, the newest first, with commas between them.</summary>
    public string Region { get; } = Text(row, "@Region");
}
