using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The price in resources of one recruit, by soldier type.</summary>
public sealed class CorpsCostSerializer : Serializer<CorpsCostInfo>, ITableFile
{
    public static string FileName => "CorpsCost";

    Dictionary<int, CorpsCostInfo>? bySoldierLvType;

    public CorpsCostInfo? GetCorpsCostInfo(int mType) =>
        mArrays.Find(ref bySoldierLvType, mType, static row => row.SoldierLvType);
}

[MemoryPackable]
public sealed partial class CorpsCostInfo
{
    public int SoldierLvType { get; set; }
    public float CostTime { get; set; }
    public string Remark { get; set; } = "";
    public ConfigResource CostRes { get; set; } = new();
    public int SoldierType { get; set; }
}
