using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The routes through the city on which an army walks from the castle to a guard.</summary>
public sealed class InnerArmyLineSerializer : Serializer<InnerArmyLineInfo>, ICityStyleFile
{
    public static string FileName => "InnerArmyLine";

    Dictionary<int, InnerArmyLineInfo>? byID;

    public InnerArmyLineInfo? GetUnlockAreaLineInfo(int LineID) => mArrays.Find(ref byID, LineID, static row => row.ID);
}

[MemoryPackable]
public sealed partial class InnerArmyLineInfo
{
    public int ID { get; set; }
    public int ForwardTime { get; set; }
    public int BackTime { get; set; }
    public string ArmyModel { get; set; } = "";
    public List<Vector3> Paths { get; set; } = [];
    public List<int> Times { get; set; } = [];
}
