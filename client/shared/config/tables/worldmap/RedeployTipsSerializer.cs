using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The lines of text on the card of a map tile.</summary>
public sealed class RedeployTipsSerializer : Serializer<RedeployTipsInfo>, ITableFile
{
    public static string FileName => "RedeployTips";

    Dictionary<int, RedeployTipsInfo>? byID;

    public RedeployTipsInfo? GetRedeployTipsInfo(int id) => mArrays.Find(ref byID, id, static row => row.ID);
}

/// <summary>A line on the card of a tile.</summary>
[MemoryPackable]
public sealed partial class RedeployTipsInfo
{
    public int ID { get; set; }

    /// <summary>The text key of the line's name.</summary>
    public string Name { get; set; } = "";

    /// <summary>Not in use: the table has no such column.</summary>
    public int FirstSize { get; set; }

    /// <summary>The colour of the line's name: red, green and blue, from 0 to 255.</summary>
    public Vector3 FirstColor { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public int SecondSize { get; set; }

    /// <summary>The colour of the value behind the line's name.</summary>
    public Vector3 SecondColor { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public int LongSize { get; set; }

    /// <summary>The colour of a line without a name.</summary>
    public Vector3 LongColor { get; set; }
    public string Icon { get; set; } = "";

    /// <summary>Not in use: the table has no such column.</summary>
    public bool AllowAutoFeed { get; set; }
}
