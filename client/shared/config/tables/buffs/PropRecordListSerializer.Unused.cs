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

    /// <summary>Not in use: whether the row stands for a property or a record.</summary>
    public string PropOrRecord { get; set; } = "";

    /// <summary>Not in use: the name of the property or record.</summary>
    public string PropOrRecordName { get; set; } = "";

    /// <summary>Not in use: whether bonuses change it by a value or by a percentage.</summary>
    public int ValueOrPercent { get; set; }
}
