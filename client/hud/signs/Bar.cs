using System.Runtime.InteropServices;

namespace Ordovan.GameLogic.UI;

/// <summary>
/// The component that marks a part of a layout, such as a button of the main screen. Signs above the scene are placed
/// so that they don't overlap such parts.
/// </summary>
public sealed class Bar : CanvasPart
{
    static readonly List<Bar> all = [];

    static Bar() => StaticState.OnReset(all.Clear);

    /// <summary>All parts with this mark that are visible now.</summary>
    public static ReadOnlySpan<Bar> All => CollectionsMarshal.AsSpan(all);

    /// <summary>
    /// How many parts with this mark have been shown so far. A change means that signs may have to move.
    /// </summary>
    public static int ShownCount { get; private set; }

    /// <summary>Whether this part hides by itself when the commands for a tile need its place.</summary>
    [Saved]
    public bool givesWay { get; set; }

    /// <summary>The rectangle on the screen, in pixels.</summary>
    public Rect Area => SceneSign.AreaOf(Box, Canvas?.Camera);

    protected override void WhenEnabled()
    {
        all.Add(this);
        ShownCount++;
    }

    protected override void WhenDisabled() => all.Remove(this);
}
