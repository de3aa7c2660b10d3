using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>
/// Not in use: only the server reads this table. The copper that a tax collection gives, by the level of the tax
/// office.
/// </summary>
public sealed class TaxationSerializer : Serializer<TaxationInfo>, ITableFile
{
    public static string FileName => "Taxation";

    public int Count => mArrays?.Length ?? 0;

    DictionaryEx<int, TaxationInfo>? dictionary;
    Dictionary<int, TaxationInfo>? byBuildLevel;

    public TaxationInfo? GetTaxationInfo(int BuildLevel) =>
        mArrays.Find(ref byBuildLevel, BuildLevel, static row => row.BuildLevel);

    public float GetMinVaule(int BuildLevel) => GetTaxationInfo(BuildLevel)?.GetMinVaule() ?? 0;

    public int GetBaseVaule(int BuildLevel) => GetTaxationInfo(BuildLevel)?.TaxationCount ?? 0;

    public TaxationInfo? GetCTaxationInfoByIndex(int index) =>
        mArrays.Ordered(ref dictionary, static row => row.BuildLevel).GetValue(index);
}

[MemoryPackable]
public sealed partial class TaxationInfo
{
    /// <summary>The level of the tax office.</summary>
    public int BuildLevel { get; set; }

    /// <summary>The copper of a tax collection, before bonuses and chance.</summary>
    public int TaxationCount { get; set; }

    /// <summary>The lowest and the highest factor by which chance changes the copper of a tax collection.</summary>
    public FF_ItemInfo? TaxationRatio { get; set; }

    public float GetMinVaule() => (TaxationRatio?.ItemName ?? 1) * TaxationCount;
}
