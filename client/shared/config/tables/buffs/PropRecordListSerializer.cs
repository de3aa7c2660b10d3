using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>Not in use. The properties and records that bonuses refer to by number.</summary>
public sealed class PropRecordListSerializer : Serializer<PropRecordListInfo>, ITableFile
{
    public static string FileName => "PropRecordList";
}

[MemoryPackable]
public sealed partial class PropRecordListInfo
{
    public int ID { get; set; }
    public string PropOrRecord { get; set; } = "";
    public string PropOrRecordName { get; set; } = "";
    public int ValueOrPercent { get; set; }
}
