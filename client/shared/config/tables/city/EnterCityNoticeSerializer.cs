using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

public sealed class EnterCityNoticeSerializer : Serializer<EnterCityNoticeInfo>, ITableFile
{
    public static string FileName => "EnterCityNotice";

    public int Count => mArrays?.Length ?? 0;

    public string GetShowInfo(int index) => mArrays.At(index)?.ShowNotice ?? "";
}

[MemoryPackable]
public sealed partial class EnterCityNoticeInfo
{
    public string ShowNotice { get; set; } = "";
}
