namespace VexaEngine.UI.Extends;

/// <summary>
/// Makes a window lower while its lists are short. They hang between its upper and its lower edge; the one that needs most decides, so that
/// it stays as it is when the player turns to another of them.
/// </summary>
public sealed class ShortWindow : Component
{
    /// <summary>An empty list says so, below a sign.</summary>
    const float Empty = 220;

    /// <summary>Shorter than this no list gets.</summary>
    [Saved] public float least { get; set; }

    readonly List<LoopVerticalScrollRect> lists = [];
    float whole;

    protected override void WhenStarted()
    {
        Owner.ListBelow(lists, inactiveToo: true);
        whole = Box.Size.Y;
    }

    protected override void WhenLate()
    {
        var spare = float.MaxValue;
        foreach (var list in lists) spare = Math.Min(spare, list.Box.Rect.Height - (list.totalCount == 0 ? Empty : Math.Max(least, list.WholeHeight)));
        var height = Math.Min(whole, Box.Size.Y - spare);
        if (height != Box.Size.Y) Box.Size = Box.Size with { Y = height };
    }

    CanvasRect Box => (CanvasRect)Transform;
}
