using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The tips that players see when they enter their city, one per day.</summary>
public sealed class EnterCityNoticeSerializer : Serializer<EnterCityNoticeInfo>, ITableFile
{
    public static string FileName => "EnterCityNotice";

    public int Count => mArrays?.Length ?? 0;

    /// <summary>Returns the text key of a tip, or an empty text if there is no such row.</summary>
    public string GetShowInfo(int index) => mArrays.At(index)?.ShowNotice ?? "";
}

/// <summary>A tip that players see when they enter their city for the first time on a day.</summary>
[MemoryPackable]
public sealed partial class EnterCityNoticeInfo
{
    /// <summary>The text key of the tip.</summary>
    public string ShowNotice { get; set; } = "";
}
