using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The technologies that players research in the academy.</summary>
public sealed class ScieTechSerializer : Serializer<ScieTechInfo>, ITableFile
{
    public static string FileName => "ScieTech";

    Dictionary<int, ScieTechInfo>? byScieTechID;

    public int Count => mArrays?.Length ?? 0;

    public ScieTechInfo? GetScieTechInfo(int id) => mArrays.Find(ref byScieTechID, id, static row => row.ScieTechID);
}

[MemoryPackable]
public sealed partial class ScieTechInfo
{
    public int ScieTechID { get; set; }
    public string ScieTechName { get; set; } = "";
    public string ScieTechIcon { get; set; } = "";
    public int EraID { get; set; }
    public int Type { get; set; }
    public int Pos { get; set; }
    public int Weight { get; set; }
    public int Level { get; set; }
    public int BuildLevel { get; set; }
    public int Modify { get; set; }
}
