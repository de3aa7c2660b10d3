using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The grain mill by level: how much it increases the crop yield, in percent.</summary>
public sealed class CropFacDetailSerializer : Serializer<CropFacDetailInfo>, ITableFile
{
    public static string FileName => "CropFacDetail";

    // ---------- not in use

    public int Count => mArrays?.Length ?? 0;

    public CropFacDetailInfo? GetCropFacDetailInfo(int index) => mArrays.At(index);
}

/// <summary>One level of the grain mill.</summary>
[MemoryPackable]
public sealed partial class CropFacDetailInfo
{
    public int Level { get; set; }

    /// <summary>How many percent more crop the city yields.</summary>
    public string CropSpeedAdd { get; set; } = "";
}
