using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The routes through the city on which an army walks from the castle to a guard or challenge.</summary>
public sealed class InnerArmyLineSerializer : Serializer<InnerArmyLineInfo>, ICityStyleFile
{
    public static string FileName => "InnerArmyLine";

    Dictionary<int, InnerArmyLineInfo>? byID;

    public InnerArmyLineInfo? GetUnlockAreaLineInfo(int LineID) => mArrays.Find(ref byID, LineID, static row => row.ID);
}

/// <summary>A route through a city, on which armies walk to guards and challenges.</summary>
[MemoryPackable]
public sealed partial class InnerArmyLineInfo
{
    public int ID { get; set; }

    /// <summary>How many milliseconds an army needs from the castle to the end of the route.</summary>
    public int ForwardTime { get; set; }

    /// <summary>How many milliseconds an army needs from the end of the route back to the castle.</summary>
    public int BackTime { get; set; }

    /// <summary>Not in use. The path of the army's picture.</summary>
    public string ArmyModel { get; set; } = "";

    /// <summary>The corners of the route, from the castle to the goal.</summary>
    public List<Vector3> Paths { get; set; } = [];

    /// <summary>Not in use: the seconds that an army needs from each corner of the route to the next.</summary>
    public List<int> Times { get; set; } = [];
}
