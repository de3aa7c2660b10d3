using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The rights that an office in an alliance can have, one bit each.</summary>
public sealed class PriorityConfSerializer : Serializer<PriorityConfInfo>, ITableFile
{
    public static string FileName => "PriorityConf";

    /// <summary>All rights that an office can have.</summary>
    public PriorityConfInfo[]? Prioritis => mArrays;

    /// <summary>Returns whether a set of rights contains this one.</summary>
    /// <param name="nPriority">The rights, one bit each.</param>
    public static bool HasPriority(int nPriority, int priorityID) =>
        OfficeRights.Has(nPriority, (EAllianceRight)priorityID);

    /// <summary>Returns the text keys of the names of all rights in a set.</summary>
    /// <param name="nPriority">The rights, one bit each.</param>
    public List<string> PriorityNamesByInt(int nPriority) =>
        mArrays.All(nPriority, static (row, rights) => HasPriority(rights, row.PriorityID)).ConvertAll(row => row.Desc);
}

/// <summary>A right that an office in an alliance can have.</summary>
[MemoryPackable]
public sealed partial class PriorityConfInfo
{
    public int ID { get; set; }

    /// <summary>The number of the right's bit, from 0.</summary>
    public int PriorityID { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public int LvLimit { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public int PriorityType { get; set; }

    /// <summary>The text key of the right's name.</summary>
    public string Desc { get; set; } = "";
}
