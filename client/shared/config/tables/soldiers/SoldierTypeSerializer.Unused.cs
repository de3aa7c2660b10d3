using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>Not in use. The first soldiers of each class, such as infantry.</summary>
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

    /// <summary>The id of the first soldiers of this class.</summary>
    public int SoldierSubType { get; set; }
}
