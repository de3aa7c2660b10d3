using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

public sealed class GuideSerializer : Serializer<GuideInfo>, ITableFile
{
    public static string FileName => "Guide";

    Dictionary<int, GuideInfo>? byID;

    public GuideInfo? GetGuideInfoById(int Id) => mArrays.Find(ref byID, Id, static row => row.ID);
}

[MemoryPackable]
public sealed partial class GuideInfo
{
    public int ID { get; set; }
    public GuidestepInfo[] Arrays { get; set; } = [];
    public int Important { get; set; }
    public int Execute { get; set; }
}

[MemoryPackable]
public sealed partial class GuidestepInfo
{
    public int Index { get; set; }
    public bool Mask { get; set; }
    public bool HideMainPanel { get; set; }
    public int GuideType { get; set; }
    public string GuideValue { get; set; } = "";
    public string PanelName { get; set; } = "";
    public string ButtonPath { get; set; } = "";
    public int GuideDirection { get; set; }
    public Vector2 Pos { get; set; }
    public Vector2 Size { get; set; }
    public string Desc { get; set; } = "";
    public Vector2 SkipPos { get; set; }

    /// <summary>The delay in seconds.</summary>
    public float DelayedTime { get; set; }
}
