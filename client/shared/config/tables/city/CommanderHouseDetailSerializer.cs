using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The command hall of a main city by level: how many more soldiers and armies it allows.</summary>
public sealed class CommanderHouseDetailSerializer : Serializer<CommanderHouseDetailInfo>, ITableFile
{
    public static string FileName => "CommanderHouseDetail";

    // ---------- not in use

    public int Count => mArrays?.Length ?? 0;

    public CommanderHouseDetailInfo? GetCommanderHouseDetailInfo(int index) => mArrays.At(index);
}

/// <summary>One level of the command hall of a main city.</summary>
[MemoryPackable]
public sealed partial class CommanderHouseDetailInfo
{
    public int Level { get; set; }

    /// <summary>How many more soldiers each hero can lead.</summary>
    public string HeroLeadership { get; set; } = "";

    /// <summary>
    /// How many more armies the player can have. If a branch city has such a building too, only the higher number
    /// counts.
    /// </summary>
    public string Manpower { get; set; } = "";
}

/// <summary>The command hall of a branch city by level: how many more armies it allows.</summary>
public sealed class CommanderHouseDetailSubSerializer : Serializer<CommanderHouseDetailSubInfo>, ITableFile
{
    public static string FileName => "CommanderHouseDetailSub";

    // ---------- not in use

    public int Count => mArrays?.Length ?? 0;

    public CommanderHouseDetailSubInfo? GetCommanderHouseDetailSubInfo(int index) => mArrays.At(index);
}

/// <summary>One level of the command hall of a branch city.</summary>
[MemoryPackable]
public sealed partial class CommanderHouseDetailSubInfo
{
    public int Level { get; set; }

    /// <summary>
    /// How many more armies the player can have. If the main city has such a building too, only the higher number
    /// counts.
    /// </summary>
    public string Manpower { get; set; } = "";
}
