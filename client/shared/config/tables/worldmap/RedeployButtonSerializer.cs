using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>
/// The command buttons on the card of a map tile. The ids are those of <see cref="TileCommand"/>.
/// </summary>
public sealed class RedeployButtonSerializer : Serializer<RedeployButtonInfo>, ITableFile
{
    public static string FileName => "RedeployButton";

    Dictionary<int, RedeployButtonInfo>? byID;

    public RedeployButtonInfo? GetButtonInfoById(int Id) => mArrays.Find(ref byID, Id, static row => row.ID);
}

/// <summary>A command on the card of a tile.</summary>
[MemoryPackable]
public sealed partial class RedeployButtonInfo
{
    public int ID { get; set; }
    public string Name { get; set; } = "";
    public string Icon { get; set; } = "";

    // ---------- not in use

    /// <summary>The name of the picture behind the command's icon.</summary>
    public string BgIcon { get; set; } = "";
}
