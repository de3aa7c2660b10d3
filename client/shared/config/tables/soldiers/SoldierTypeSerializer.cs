using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The soldier line with which each type of soldier begins.</summary>
public sealed class SoldierTypeSerializer : Serializer<SoldiertypeInfo>, ITableFile
{
    public static string FileName => "SoldierType";

    // ---------- not in use

    Dictionary<int, SoldiertypeInfo>? bySoldierType;

    public int GetSoldierSubType(int soldierType) =>
        mArrays.Find(ref bySoldierType, soldierType, static row => row.SoldierType)?.SoldierSubType ?? 0;
}

[MemoryPackable]
public sealed partial class SoldiertypeInfo
{
    public int ID { get; set; }

    /// <summary>The class of the soldiers: 1 infantry, 2 cavalry, 3 archers.</summary>
    public int SoldierType { get; set; }

    /// <summary>The soldier line that the class begins with.</summary>
    public int SoldierSubType { get; set; }
}
