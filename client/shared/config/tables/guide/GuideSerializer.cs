using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The tutorials for new players.</summary>
public sealed class GuideSerializer : Serializer<GuideInfo>, ITableFile
{
    public static string FileName => "Guide";

    Dictionary<int, GuideInfo>? byID;

    public GuideInfo? GetGuideInfoById(int Id) => mArrays.Find(ref byID, Id, static row => row.ID);
}

/// <summary>A tutorial with its steps.</summary>
[MemoryPackable]
public sealed partial class GuideInfo
{
    public int ID { get; set; }

    /// <summary>The steps of the tutorial, in their order.</summary>
    public GuidestepInfo[] Arrays { get; set; } = [];

    // ---------- not in use

    /// <summary>
    /// The state that the main task must have for the tutorial to start: 1 to do, 2 in progress, 3 reward available.
    /// </summary>
    public int Important { get; set; }

    /// <summary>The main task to which the tutorial belongs.</summary>
    public int Execute { get; set; }
}

/// <summary>
/// A step of a tutorial, as it stands in the table. The columns mean something else for each kind of step, so all other
/// code uses the classes below <see cref="GuideStep"/>, which explain them.
/// </summary>
[MemoryPackable]
public sealed partial class GuidestepInfo
{
    /// <summary>The number of the step, from 1.</summary>
    public int Index { get; set; }

    /// <summary>Whether the player can click nothing but the step's target.</summary>
    public bool Mask { get; set; }

    /// <summary>Whether the buttons of the main screen are hidden.</summary>
    public bool HideMainPanel { get; set; }

    /// <summary>The kind of the step, as a <see cref="GuideDataService.GuideType"/>.</summary>
    public int GuideType { get; set; }

    /// <summary>
    /// Depends on the kind of step: for example a dialogue, a plot of the city or the soldiers of an army.
    /// </summary>
    public string GuideValue { get; set; } = "";

    /// <summary>The window in which the step's target is. For marching armies, the battle that they fight.</summary>
    public string PanelName { get; set; } = "";

    /// <summary>
    /// The path of the target in its window. For an army: 1 if it is an enemy, or how many seconds it marches.
    /// </summary>
    public string ButtonPath { get; set; } = "";

    /// <summary>The corner of the step's target where the hand is shown, as a <see cref="GuideDirection"/>.</summary>
    public int GuideDirection { get; set; }

    /// <summary>
    /// The position of the frame around the step's target. For armies, the tile from the player's city.
    /// </summary>
    public Vector2 Pos { get; set; }

    /// <summary>
    /// The size of the frame around the step's target. For armies, a tile in the direction that they face.
    /// </summary>
    public Vector2 Size { get; set; }

    /// <summary>
    /// The text key of what players read beside the step's target. For armies, the look of their soldiers.
    /// </summary>
    public string Desc { get; set; } = "";

    /// <summary>The position of the button that ends the tutorial; 0,0 for its usual position.</summary>
    public Vector2 SkipPos { get; set; }

    /// <summary>
    /// How many seconds the target must be visible first. Always 0, because the table has no such column.
    /// </summary>
    public float DelayedTime { get; set; }
}
