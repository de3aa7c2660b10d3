using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The storehouse of a main city by level: how much of each resource it holds.</summary>
public sealed class StorageDetailSerializer : Serializer<StorageDetailInfo>, ITableFile
{
    public static string FileName => "StorageDetail";

    // ---------- not in use

    public int Count => mArrays?.Length ?? 0;

    public StorageDetailInfo? GetStorageDetailInfo(int index) => mArrays.At(index);
}

/// <summary>One level of the storehouse of a main city.</summary>
[MemoryPackable]
public sealed partial class StorageDetailInfo
{
    public int Level { get; set; }

    /// <summary>How much crop the building can store.</summary>
    public string MaxCrop { get; set; } = "";

    /// <summary>How much wood the building can store.</summary>
    public string MaxWood { get; set; } = "";

    /// <summary>How much metal the building can store.</summary>
    public string MaxMetal { get; set; } = "";

    /// <summary>How much stone the building can store.</summary>
    public string MaxStone { get; set; } = "";
}

/// <summary>The storehouse of a branch city by level: how much of each resource it holds.</summary>
public sealed class StorageDetailSubSerializer : Serializer<StorageDetailSubInfo>, ITableFile
{
    public static string FileName => "StorageDetailSub";

    // ---------- not in use

    public int Count => mArrays?.Length ?? 0;

    public StorageDetailSubInfo? GetStorageDetailInfo(int index) => mArrays.At(index);
}

/// <summary>One level of the storehouse of a branch city.</summary>
[MemoryPackable]
public sealed partial class StorageDetailSubInfo
{
    public int Level { get; set; }

    /// <summary>How much crop the building can store.</summary>
    public string MaxCrop { get; set; } = "";

    /// <summary>How much wood the building can store.</summary>
    public string MaxWood { get; set; } = "";

    /// <summary>How much metal the building can store.</summary>
    public string MaxMetal { get; set; } = "";

    /// <summary>How much stone the building can store.</summary>
    public string MaxStone { get; set; } = "";
}
