using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The market by level: the number of goods that it offers.</summary>
public sealed class TradeDetailSerializer : Serializer<TradeDetailInfo>, ITableFile
{
    public static string FileName => "TradeDetail";

    // ---------- not in use

    public int Count => mArrays?.Length ?? 0;

    public TradeDetailInfo? GetTradeDetailInfo(int index) => mArrays.At(index);
}

/// <summary>One level of the market.</summary>
[MemoryPackable]
public sealed partial class TradeDetailInfo
{
    public int Level { get; set; }

    /// <summary>How many goods the market offers at once.</summary>
    public string GroupCount { get; set; } = "";
}
