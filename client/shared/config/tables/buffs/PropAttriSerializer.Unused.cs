using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>Not in use. The names of the attributes that talents improve.</summary>
public sealed class PropAttriSerializer : Serializer<PropAttriInfo>, ITableFile
{
    public static string FileName => "PropAttri";

    // ---------- not in use

    Dictionary<string, PropAttriInfo>? byPropName;

    public int GetTalentTypeByPropName(string propName) =>
        mArrays.FindLast(ref byPropName, propName, static row => row.PropName)?.TalentType ?? 0;
}

[MemoryPackable]
public sealed partial class PropAttriInfo
{
    public int ID { get; set; }

    /// <summary>The name of the attribute.</summary>
    public string PropName { get; set; } = "";

    /// <summary>The kind of talent that improves the attribute.</summary>
    public int TalentType { get; set; }
}
