using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>Not in use. The sizes and speeds of soldiers in battle.</summary>
public sealed class SoldierTypeDataSerializer : Serializer<SoldierTypeDataInfo>, ITableFile
{
    public static string FileName => "SoldierTypeData";
}

/// <summary>The model of the soldiers of one type, and the gaps between them.</summary>
[MemoryPackable]
public sealed partial class SoldierTypeDataInfo
{
    public int ID { get; set; }

    /// <summary>The id of the soldiers, whatever their level.</summary>
    public int SoliderType { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public float Radius { get; set; }

    /// <summary>The gap between columns of soldiers.</summary>
    public float IntervalDisX { get; set; }

    /// <summary>The gap between ranks of soldiers.</summary>
    public float IntervalDisZ { get; set; }

    /// <summary>The room for each soldier in previews.</summary>
    public float ActorNumsMul { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public float Height { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public float MaxAcceleration { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public float CollisionQueryRange { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public float PathOptimizationRange { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public float FreeDistance { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public float MarchTime { get; set; }

    /// <summary>The name of the soldiers' model.</summary>
    public string BattleModel { get; set; } = "";
}
