using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The options that players have in a conversation with a guest of the pub.</summary>
public sealed class InteractiveTypeSerializer : Serializer<InteractiveTypeInfo>, ITableFile
{
    public static string FileName => "InteractiveType";

    Dictionary<int, InteractiveTypeInfo>? byInteractiveType;

    public InteractiveTypeInfo? GetInterActTypeByType(int InteractiveType)
    {
        var info = mArrays.Find(ref byInteractiveType, InteractiveType, static row => row.InteractiveType);
        if (info == null)
            LogHelper.LogError(
                "InteractiveTypeSerializer::GetInterActTypeByType not found InteractiveType = ",
                InteractiveType
            );
        return info;
    }
}

[MemoryPackable]
public sealed partial class InteractiveTypeInfo
{
    public string ID { get; set; } = "";
    public int InterActOpType { get; set; }
    public int InteractiveType { get; set; }
    public II_ItemInfo? Consume { get; set; }
    public string Desc { get; set; } = "";
    public string Name { get; set; } = "";
    public string FriendlyGiven { get; set; } = "";
    public string SubInteractList { get; set; } = "";
    public string RewardMoney { get; set; } = "";
}
