using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The tax office of a main city by level, with the copper that a tax collection gives.</summary>
public sealed class TaxationDetailSerializer : Serializer<TaxationDetailInfo>, ITableFile
{
    public static string FileName => "TaxationDetail";

    // ---------- not in use

    public int Count => mArrays?.Length ?? 0;

    public TaxationDetailInfo? GetTaxationDetailInfo(int index) => mArrays.At(index);
}

/// <summary>One level of the tax office of a main city.</summary>
[MemoryPackable]
public sealed partial class TaxationDetailInfo
{
    public int Level { get; set; }

    /// <summary>The copper of a tax collection, before bonuses and a random variation.</summary>
    public string TaxtionRatio { get; set; } = "";
}

/// <summary>The tax office of a branch city by level, with the copper that a tax collection gives.</summary>
public sealed class TaxationDetailSubSerializer : Serializer<TaxationDetailSubInfo>, ITableFile
{
    public static string FileName => "TaxationDetailSub";

    // ---------- not in use

    public int Count => mArrays?.Length ?? 0;

    public TaxationDetailSubInfo? GetTaxationDetailInfo(int index) => mArrays.At(index);
}

/// <summary>One level of the tax office of a branch city.</summary>
[MemoryPackable]
public sealed partial class TaxationDetailSubInfo
{
    public int Level { get; set; }

    /// <summary>The copper of a tax collection, before bonuses and a random variation.</summary>
    public string TaxtionRatio { get; set; } = "";
}
