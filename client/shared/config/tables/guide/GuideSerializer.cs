using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The steps of the guide for new players.</summary>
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

    /// <summary>
    /// The state that the main task must have for the guide to start: 1 to do, 2 in progress, 3 reward available.
    /// </summary>
    public int Important { get; set; }

    /// <summary>The main task to which the guide belongs.</summary>
    public int Execute { get; set; }
}

/// <summary>
/// A step of a tutorial, as it stands in the table. The columns mean something else for each kind of step, so all other
/// code uses the classes below <see cref="GuideStep"/>, which explain them.
/// </summary>
[MemoryPackable]
public sealed partial class GuidestepInfo
{
    public int Index { get; set; }
    public bool Mask { get; set; }
    public bool HideMainPanel { get; set; }

    /// <summary>The kind of the step, as a <see cref="GuideDataService.GuideType"/>.</summary>
    public int GuideType { get; set; }
    public string GuideValue { get; set; } = "";
    public string PanelName { get; set; } = "";
    public string ButtonPath { get; set; } = "";

    /// <summary>The corner of the target where the hand is shown, as a <see cref="GuideDirection"/>.</summary>
    public int GuideDirection { get; set; }
    public Vector2 Pos { get; set; }
    public Vector2 Size { get; set; }
    public string Desc { get; set; } = "";
    public Vector2 SkipPos { get; set; }
    public float DelayedTime { get; set; }
}
