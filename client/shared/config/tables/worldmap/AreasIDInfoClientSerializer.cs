using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>Not in use. The names of areas on the map without a city.</summary>
public sealed partial class AreasIDInfoClientSerializer : Serializer<AreasidinfoclientInfo>, ITableFile
{
    public static string FileName => "AreasIDInfoClient";
}

[MemoryPackable]
public sealed partial class AreasidinfoclientInfo
{
    /// <summary>The area; -1 for all areas without a row of their own.</summary>
    public short AreasID { get; set; }
    public int CityLevel { get; set; }

    /// <summary>The text key of the name.</summary>
    public string UIString { get; set; } = "";
}
