using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>Not in use. The properties and records that bonuses refer to by number.</summary>
public sealed class PropRecordListSerializer : Serializer<PropRecordListInfo>, ITableFile
{
    public static string FileName => "PropRecordList";
}

/// <summary>Not in use. A property or record that bonuses refer to by number.</summary>
[MemoryPackable]
public sealed partial class PropRecordListInfo
{
    public int ID { get; set; }

    /// <summary>Not in use.</summary>
    public string PropOrRecord { get; set; } = "";

    /// <summary>Not in use.</summary>
    public string PropOrRecordName { get; set; } = "";

    /// <summary>Not in use.</summary>
    public int ValueOrPercent { get; set; }
}
