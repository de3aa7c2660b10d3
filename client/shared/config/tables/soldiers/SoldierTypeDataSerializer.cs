/*
 * Defines the rows of the SoldierTypeData table; the serializer adds only the file name and no
 * lookup by key.
 */
using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>Not in use. The sizes and speeds of soldiers in battle.</summary>
public sealed class SoldierTypeDataSerializer : Serializer<SoldierTypeDataInfo>, ITableFile
{
    public static string FileName => "SoldierTypeData";
}

[MemoryPackable]
public sealed partial class SoldierTypeDataInfo
{
    /// <summary>
    /// MemoryPack stores these properties in the order of declaration, without names, so reordering
    /// them makes data that is already written unreadable.
    /// </summary>
    public int ID { get; set; }
    public int SoliderType { get; set; }
    public float Radius { get; set; }
    public float IntervalDisX { get; set; }
    public float IntervalDisZ { get; set; }
    public float ActorNumsMul { get; set; }
    public float Height { get; set; }
    public float MaxAcceleration { get; set; }
    public float CollisionQueryRange { get; set; }
    public float PathOptimizationRange { get; set; }
    public float FreeDistance { get; set; }
    public float MarchTime { get; set; }
    /// <summary>
    /// Starts as an empty text, so a newly created row holds no null here.
    /// </summary>
    public string BattleModel { get; set; } = "";
}
