using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The resource tiles that are treasures, and whether they are guarded.</summary>
public sealed class DynamicResTypeSerializer : Serializer<DynamicResTypeInfo>, ITableFile
{
    public static string FileName => "DynamicResType";

    public bool bTreasureBox(int id) =>
        mArrays.First(id, static (row, box) => row.TypeBegin <= box && box <= row.TypeEnd) != null;
}

[MemoryPackable]
public sealed partial class DynamicResTypeInfo
{
    public int ID { get; set; }
    public int TypeBegin { get; set; }
    public int TypeEnd { get; set; }
    public bool HaveDefender { get; set; }
}
