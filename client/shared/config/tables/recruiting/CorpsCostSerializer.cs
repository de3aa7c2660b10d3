using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The price in resources of one recruit, by soldier type.</summary>
public sealed class CorpsCostSerializer : Serializer<CorpsCostInfo>, ITableFile
{
    public static string FileName => "CorpsCost";

    Dictionary<int, CorpsCostInfo>? bySoldierLvType;

    /// <summary>Returns the price of one recruit.</summary>
    /// <param name="mType">101 to 103 for reserves, otherwise a soldier type with its level.</param>
    public CorpsCostInfo? GetCorpsCostInfo(int mType) =>
        mArrays.Find(ref bySoldierLvType, mType, static row => row.SoldierLvType);
}

/// <summary>The price of one recruit.</summary>
[MemoryPackable]
public sealed partial class CorpsCostInfo
{
    /// <summary>The recruits: 101 to 103 for reserves, otherwise a soldier type with its level.</summary>
    public int SoldierLvType { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public float CostTime { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public string Remark { get; set; } = "";

    /// <summary>The price of one recruit in resources.</summary>
    public ConfigResource CostRes { get; set; } = new();

    /// <summary>The class of the soldiers: 1 infantry, 2 cavalry, 3 archers.</summary>
    public int SoldierType { get; set; }
}
