using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The resource tiles that are treasures, and whether they are guarded.</summary>
public sealed class DynamicResTypeSerializer : Serializer<DynamicResTypeInfo>, ITableFile
{
    public static string FileName => "DynamicResType";

    /// <summary>Returns whether this kind of land is a treasure.</summary>
    public bool bTreasureBox(int id) =>
        mArrays.First(id, static (row, box) => row.TypeBegin <= box && box <= row.TypeEnd) != null;
}

/// <summary>Kinds of treasures on the map.</summary>
[MemoryPackable]
public sealed partial class DynamicResTypeInfo
{
    public int ID { get; set; }

    /// <summary>The first of these kinds of treasures, as ResType in the table ResourcesBlock.</summary>
    public int TypeBegin { get; set; }

    /// <summary>The last of these kinds of treasures, as ResType in the table ResourcesBlock.</summary>
    public int TypeEnd { get; set; }

    // ---------- not in use

    /// <summary>Whether an army guards these treasures.</summary>
    public bool HaveDefender { get; set; }
}
