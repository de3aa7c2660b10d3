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

/// <summary>One option in a conversation with a guest.</summary>
[MemoryPackable]
public sealed partial class InteractiveTypeInfo
{
    public string ID { get; set; } = "";

    /// <summary>The function of the option, as in INTERACT_OPTYPE.</summary>
    public int InterActOpType { get; set; }

    /// <summary>The number of the option, the same as its id.</summary>
    public int InteractiveType { get; set; }

    /// <summary>The price of the option, as a currency and an amount. Null if it is free.</summary>
    public II_ItemInfo? Consume { get; set; }
    public string Desc { get; set; } = "";
    public string Name { get; set; } = "";

    /// <summary>The least and the most trust that the player gains, written as least:most.</summary>
    public string FriendlyGiven { get; set; } = "";

    /// <summary>The ids of the options that follow: the stakes of a game, or the results of a stake.</summary>
    public string SubInteractList { get; set; } = "";

    /// <summary>The money that the player wins with this result of a game, written as currency:amount.</summary>
    public string RewardMoney { get; set; } = "";
}
