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

/// <summary>A technology that players can research.</summary>
[MemoryPackable]
public sealed partial class ScieTechInfo
{
    public int ScieTechID { get; set; }

    /// <summary>The text key of the technology's name.</summary>
    public string ScieTechName { get; set; } = "";
    public string ScieTechIcon { get; set; } = "";

    /// <summary>The era that the research requires.</summary>
    public int EraID { get; set; }

    /// <summary>The branch of research: 1 farming and mining, 2 war, 3 the city.</summary>
    public int Type { get; set; }

    /// <summary>The technology's place in the order of research, among those of the same level.</summary>
    public int Pos { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public int Weight { get; set; }

    /// <summary>The level of the technology, which decides how long the research takes.</summary>
    public int Level { get; set; }

    /// <summary>The academy level that the research requires.</summary>
    public int BuildLevel { get; set; }

    /// <summary>The technology's bonus: a row of the table "CityPropPack".</summary>
    public int Modify { get; set; }
}
