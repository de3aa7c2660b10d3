using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>Not in use. The names of areas on the map without a city.</summary>
public sealed class AreasIDInfoClientSerializer : Serializer<AreasidinfoclientInfo>, ITableFile
{
    public static string FileName => "AreasIDInfoClient";

    DictionaryEx<short, AreasidinfoclientInfo>? mAreasInfoDic;

    public DictionaryEx<short, AreasidinfoclientInfo> GetDic() =>
        mArrays.Ordered(ref mAreasInfoDic, static row => row.AreasID);

    /// <summary>Returns the row of an area. Areas without a row share the one with id -1.</summary>
    public AreasidinfoclientInfo? GetAreasClientInfo(short areasId) =>
        GetDic().GetValueOrDefault(areasId) ?? GetDic().GetValueOrDefault((short)-1);
}

[MemoryPackable]
public sealed partial class AreasidinfoclientInfo
{
    /// <summary>The area; -1 for all areas without a row of their own.</summary>
    public short AreasID { get; set; }
    public int CityLevel { get; set; }

    /// <summary>The text key of the area's name.</summary>
    public string UIString { get; set; } = "";
}
