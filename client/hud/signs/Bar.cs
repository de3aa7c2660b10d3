using System.Runtime.InteropServices;

namespace Ordovan.GameLogic.UI;

/// <summary>Set in a layout on what the main screen always shows: signs over the scene keep clear of it.</summary>
public sealed class Bar : CanvasPart
{
    static readonly List<Bar> all = [];

    static Bar() => StaticState.OnReset(all.Clear);

    /// <summary>All that show now.</summary>
    public static ReadOnlySpan<Bar> All => CollectionsMarshal.AsSpan(all);

    /// <summary>How many have come so far.</summary>
    public static int Come { get; private set; }

    /// <summary>It hides by itself where the player's commands need its place.</summary>
    [Saved] public bool givesWay { get; set; }

    /// <summary>Its place on the screen.</summary>
    public Rect Area => SceneSign.AreaOf(Box, Canvas?.Eye);

    protected override void WhenEnabled()
    {
        all.Add(this);
        Come++;
    }

    protected override void WhenDisabled() => all.Remove(this);
}
