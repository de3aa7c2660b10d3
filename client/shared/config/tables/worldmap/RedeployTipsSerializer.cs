using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The lines of text on the card of a map tile.</summary>
public sealed class RedeployTipsSerializer : Serializer<RedeployTipsInfo>, ITableFile
{
    public static string FileName => "RedeployTips";

    Dictionary<int, RedeployTipsInfo>? byID;

    public RedeployTipsInfo? GetRedeployTipsInfo(int id) => mArrays.Find(ref byID, id, static row => row.ID);
}

[MemoryPackable]
public sealed partial class RedeployTipsInfo
{
    public int ID { get; set; }
    public string Name { get; set; } = "";
    public int FirstSize { get; set; }
    public Vector3 FirstColor { get; set; }
    public int SecondSize { get; set; }
    public Vector3 SecondColor { get; set; }
    public int LongSize { get; set; }
    public Vector3 LongColor { get; set; }
    public string Icon { get; set; } = "";
    public bool AllowAutoFeed { get; set; }
}
