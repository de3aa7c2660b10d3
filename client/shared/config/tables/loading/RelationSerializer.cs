using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>
/// For each table that is split into several files: which file contains which keys. No table is split yet.
/// </summary>
public sealed class RelationSerializer : Serializer<RelationFile>, ITableFile
{
    public static string FileName => "Relation";

    Dictionary<string, RelationFile>? dictionary;

    /// <summary>Returns the files into which a table is split, or null if it isn't split.</summary>
    public RelationFile? GetRelationFile(string FileName) =>
        mArrays.Find(ref dictionary, FileName, static row => row.BaseFileName);

    // ---------- not in use

    public RelationFile[]? Relations => mArrays;
}

/// <summary>A table that is split into several files.</summary>
[MemoryPackable]
public sealed partial class RelationFile
{
    /// <summary>The name of the table that was split.</summary>
    public string BaseFileName { get; set; } = "";

    /// <summary>The files into which the table is split, each with the keys that it contains.</summary>
    public RelationInfo[] List { get; set; } = [];

    /// <summary>Returns the file that contains the key, or an empty text if there is none.</summary>
    public string GetFileName(int keyWord) =>
        List.First(keyWord, static (part, key) => part.Start <= key && key <= part.End)?.FileName ?? "";
}

/// <summary>One of the files that a table is split into.</summary>
[MemoryPackable]
public sealed partial class RelationInfo
{
    public string FileName { get; set; } = "";

    /// <summary>The first key in the file.</summary>
    public int Start { get; set; }

    /// <summary>The last key in the file.</summary>
    public int End { get; set; }
}
