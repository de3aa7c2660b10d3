using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>For each table that is split into several files: which file contains which keys.</summary>
public sealed class RelationSerializer : Serializer<RelationFile>, ITableFile
{
    public static string FileName => "Relation";

    Dictionary<string, RelationFile>? dictionary;

    public RelationFile[]? Relations => mArrays;

    public RelationFile? GetRelationFile(string FileName) =>
        mArrays.Find(ref dictionary, FileName, static row => row.BaseFileName);
}

[MemoryPackable]
public sealed partial class RelationFile
{
    public string BaseFileName { get; set; } = "";
    public RelationInfo[] List { get; set; } = [];

    /// <summary>Returns the file that contains the key, or an empty text if there is none.</summary>
    public string GetFileName(int keyWord) =>
        List.First(keyWord, static (part, key) => part.Start <= key && key <= part.End)?.FileName ?? "";
}

[MemoryPackable]
public sealed partial class RelationInfo
{
    public string FileName { get; set; } = "";
    public int Start { get; set; }
    public int End { get; set; }
}
